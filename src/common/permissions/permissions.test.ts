/*
 * Checks the permission flow on a pretended Android phone, with dialogs, scanner, log and system
 * permissions mocked. Each test sets what the system and the user answer, calls the flow, then
 * compares the results, the dialogs shown and the requests made. The mocks are shared, so they are
 * reset before each test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { showModal, toast } from '@/platform/dialogs'
import { androidPermissions } from '@/platform/permissions'
import { readCode } from '@/platform/scanner'
import { askForScan, ensurePermission, requestPermissions } from './index'

vi.mock('@/platform/runtime', () => ({ platformName: 'android', isPhone: true }))
vi.mock('@/platform/dialogs')
vi.mock('@/platform/log')
vi.mock('@/platform/permissions')
vi.mock('@/platform/scanner')

const system = vi.mocked(androidPermissions)
const EXPLANATION = '为了方便您设置图片，需要申请存储和手机拍照权限。'
const REFUSAL = '您已拒绝权限，请在应用设置中手动打开后再试。'

type Reply = 'granted' | 'deniedPresent' | 'deniedAlways'

/** The user answers the system's questions in this order. */
function userReplies(...replies: Reply[]) {
  system.request.mockImplementation(async (names) => {
    const answers: Record<Reply, string[]> = { granted: [], deniedPresent: [], deniedAlways: [] }
    // Takes one reply per permission, not per request, and the queue runs on across requests. A
    // test must therefore give as many replies as there are permissions asked for.
    for (const name of names) answers[replies.shift()!].push(name)
    return answers
  })
}

const shown = () => vi.mocked(showModal).mock.calls.map(([{ content }]) => content)

beforeEach(() => {
  vi.resetAllMocks()
  // -1 means not granted. Any other value would count as held, and the flow would end before its
  // first dialog.
  system.check.mockResolvedValue(-1)
  vi.mocked(showModal).mockResolvedValue(true)
})

// The role has two permissions in a single request. One lasting refusal outweighs a grant (-1), a
// refusal for now gives 0.
it.each<[Reply[], number]>([
  [['granted', 'granted'], 1],
  [['granted', 'deniedPresent'], 0],
  [['granted', 'deniedAlways'], -1],
])('sums up the replies %j as %i', async (replies, data) => {
  userReplies(...replies)
  expect(await requestPermissions('contact')).toEqual({ code: 1, data })
})

it.each<[Reply[], boolean, string[]]>([
  [['granted', 'granted'], true, [EXPLANATION]],
  [['deniedPresent', 'granted'], false, [EXPLANATION]],
  [['granted', 'deniedAlways'], false, [EXPLANATION, REFUSAL]],
])('for a picture, the replies %j give %s', async (replies, allowed, dialogs) => {
  userReplies(...replies)
  expect(await ensurePermission('picture')).toBe(allowed)
  expect(shown()).toEqual(dialogs)
  // Storage and camera are separate requests, and the second is made even when the first was
  // refused.
  expect(system.request.mock.calls.flat(2)).toEqual([
    'android.permission.WRITE_EXTERNAL_STORAGE',
    'android.permission.CAMERA',
  ])
  // Two dialogs mean that the refusal was confirmed, which opens the settings once; one dialog
  // means no opening.
  expect(system.openSettings).toHaveBeenCalledTimes(dialogs.length - 1)
})

it('asks for nothing when the explanation for a product picture is declined', async () => {
  vi.mocked(showModal).mockResolvedValue(false)
  expect(await ensurePermission('productPicture')).toBe(false)
  expect(showModal).toHaveBeenCalledExactlyOnceWith({ title: '提示', content: EXPLANATION })
  expect(system.request).not.toHaveBeenCalled()
})

it('takes a failed check as a refusal, and does not act after a failed request', async () => {
  system.check.mockRejectedValue(new Error('gone'))
  system.request.mockRejectedValue({ code: 7, message: 'busy' })
  await expect(requestPermissions('camera')).rejects.toEqual({ code: 2, data: 'code:7,msg:busy!' })
  expect(await askForScan()).toBeUndefined()
  expect(shown()).toEqual(['为了确保扫码功能正常使用，需要申请手机相机权限。'])
  expect(readCode).not.toHaveBeenCalled()
})

it('scans at once when it may, and reports a failed scanner', async () => {
  // 0 differs from -1, so the permission counts as held and no dialog appears.
  system.check.mockResolvedValue(0)
  vi.mocked(readCode)
    .mockResolvedValueOnce({ text: 'T|15', type: 'QR_CODE' })
    .mockRejectedValueOnce(new Error('no camera'))
  expect([await askForScan(), await askForScan()]).toEqual(['T|15', undefined])
  expect(shown()).toEqual([])
  expect(toast).toHaveBeenCalledExactlyOnceWith('扫码失败')
})
