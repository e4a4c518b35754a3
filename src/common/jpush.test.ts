import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { PushNotification } from '@/platform/push'

const { push, ...app } = vi.hoisted(() => ({
  push: {
    isNotificationEnabled: vi.fn(async () => ({ code: 1 })),
    openNotificationSettings: vi.fn(),
    initJPushService: vi.fn(),
    addNotificationListener: vi.fn(),
    getRegistrationID: vi.fn(async () => ({ registerID: 'phone-1' })),
    setAlias: vi.fn(async (_: { alias: string }) => {}),
    setBadge: vi.fn(),
  },
  navigateTo: vi.fn(),
  playSound: vi.fn(),
  showModal: vi.fn(async () => true),
  getFunction: vi.fn(),
}))
vi.mock('@/platform/push', () => ({ loadPush: async () => push }))
vi.mock('@/platform/navigation', () => ({ navigateTo: app.navigateTo }))
vi.mock('@/platform/sound', () => ({ playSound: app.playSound }))
vi.mock('@/platform/dialogs', () => ({ showModal: app.showModal, toast: vi.fn() }))
vi.mock('./rights', () => ({ getFunction: app.getFunction }))
vi.mock('./session', () => ({ session: { companyId: '9', companyObj: { employeeId: 4 } } }))

async function start(countAnswer: object = {}) {
  const requests = (await import('./testing')).fakeServer(() => countAnswer)
  const jpush = await import('./jpush')
  await jpush.init()
  const notify = (
    notificationEventType: PushNotification['notificationEventType'],
    msgType: unknown,
  ) =>
    push.addNotificationListener.mock.lastCall?.[0]({ notificationEventType, extras: { msgType } })
  return { ...jpush, requests, notify }
}

beforeEach(() => {
  vi.resetModules()
  vi.resetAllMocks()
})
afterEach(() => vi.useRealTimers())

it('starts once, and sets every alias but an empty one', async () => {
  const { setJPushAlias } = await start()
  for (const alias of [7, '', '1893456789012345678']) await setJPushAlias(alias)
  expect(push.setAlias.mock.calls.map(([{ alias }]) => alias)).toEqual(['7', '1893456789012345678'])
  expect(push.addNotificationListener).toHaveBeenCalledOnce()
  expect(localStorage.getItem('register_id')).toBe('"phone-1"')
  expect(app.showModal).not.toHaveBeenCalled()
})

it('sets the alias although the registration id cannot be read', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  push.getRegistrationID.mockRejectedValue(new Error('not registered'))
  await (await start()).setJPushAlias(7)
  expect(push.setAlias).toHaveBeenCalledOnce()
})

it('invites to the settings when notifications are off', async () => {
  push.isNotificationEnabled.mockResolvedValue({ code: 0 })
  await start()
  await vi.waitFor(() => expect(push.openNotificationSettings).toHaveBeenCalledOnce())
})

it.each([
  ['9', true, '/sub-approve/pages/taskList'],
  [9, false, '/sub-user/pages/userMsgList'],
  [19, true, '/sub-user/pages/userMsgList'],
])('a tapped message of type %j, with the task right %s, opens %s', async (type, may, page) => {
  app.getFunction.mockReturnValue(may)
  ;(await start()).notify('notificationOpened', type)
  expect(app.navigateTo).toHaveBeenCalledExactlyOnceWith(page)
})

it.each([
  [{ code: 0, data: '3' }, [[3]]],
  [{ code: 0, data: 'none' }, [[0]]],
  [{ code: 500, message: '失败' }, []],
])('an arriving message with the count %j sets the badge to %j', async (answer, badges) => {
  const { notify, requests } = await start(answer)
  vi.useFakeTimers()
  notify('notificationArrived', 9)
  await vi.runAllTimersAsync()
  expect(requests[0]?.data).toEqual({ tenantId: '9', assignee: '4' })
  expect(push.setBadge.mock.calls).toEqual(badges)
  expect(app.playSound).not.toHaveBeenCalled()
})

it('announces a picking note after 1.5 seconds', async () => {
  const { notify } = await start({ code: 0, data: 0 })
  vi.useFakeTimers()
  notify('notificationArrived', 19)
  await vi.advanceTimersByTimeAsync(1499)
  expect(app.playSound).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(decodeURIComponent(app.playSound.mock.lastCall?.[0])).toBe(
    '/api/speech?cuid=moravel&lan=ZH&ie=utf-8&ctp=1&pdt=301&vol=15&rate=32&per=0&tex=您有新的配货单',
  )
})
