import { beforeEach, expect, it, vi } from 'vitest'
import type { InstallPack } from '@/api/user'
import type { DownloadProgress } from '@/platform/installer'

const phone = vi.hoisted(() => ({
  platformName: 'android',
  showModal: vi.fn(),
  toast: vi.fn(),
  waiting: { setText: vi.fn(), hide: vi.fn() },
  startDownload: vi.fn(),
  install: vi.fn(),
  quitApp: vi.fn(),
  restartApp: vi.fn(),
  openInBrowser: vi.fn(),
}))
vi.mock('@/platform/runtime', () => ({
  isPhone: false,
  get platformName() {
    return phone.platformName
  },
}))
vi.mock('@/platform/dialogs', () => ({ ...phone, showLoading: () => phone.waiting }))
vi.mock('@/platform/installer', () => phone)
vi.mock('@/platform/lifecycle', () => phone)
vi.mock('@/platform/launcher', () => phone)

const offering = (pack: Partial<InstallPack> = {}) => ({
  code: 0,
  data: { data: [{ version: '1.3.0', filename: 'https://example.com/a.apk', ...pack }] },
})

/** Runs the check against this answer; the user answers the dialogs in this order. */
async function check(answer: object, ...replies: boolean[]) {
  vi.resetModules()
  const requests = (await import('../testing')).fakeServer(() => answer)
  phone.showModal.mockImplementation(async () => replies.shift() ?? false)
  await (await import('./index')).getAppByVersion('1.2.9')
  return requests
}

const asked = () => phone.showModal.mock.calls.map(([{ content }]) => content)

beforeEach(() => {
  vi.resetAllMocks()
  localStorage.clear()
  phone.platformName = 'android'
  phone.openInBrowser.mockResolvedValue(undefined)
  phone.startDownload.mockImplementation(async (_, report: (step: DownloadProgress) => void) => {
    report({ state: 'connected' })
    report({ state: 'receiving', downloadedSize: 1_234_567, totalSize: 5_000_000 })
    return { finished: Promise.resolve({ install: phone.install }) }
  })
})

it.each([
  ['1.3.0', '1.2.9', true],
  ['1.10.0', '1.9.0', true],
  ['2', '1.9.9', true],
  ['1.3.0', '1.3.0', false],
  ['1.9.9', '2.0.0', false],
  ['1.2.1', '1.2', false],
  ['1.x.5', '1.2.0', false],
])('%s is newer than %s: %s', async (offered, installed, expected) => {
  expect((await import('./index')).isNewer(offered, installed)).toBe(expected)
})

it('stores the review flag, and reports a fault of the gateway', async () => {
  await check(offering({ version: '1.2.9', isReviewing: 1 }))
  expect(localStorage.getItem('isReviewing')).toBe('1')
  await check({ code: 0, data: { data: [] } })
  expect(localStorage.getItem('isReviewing')).toBe('""')
  await check({ status: 502, msg: '服务维护中' })
  expect(phone.toast.mock.calls).toEqual([['服务维护中', 3000]])
  expect(asked()).toEqual([])
})

it('notes a declined version and offers it again', async () => {
  await check(offering())
  await check(offering())
  expect(localStorage.getItem('skip_version')).toBe('"1.3.0"')
  expect(asked()).toEqual(['有新版本建议立即更新:1.3.0', '有新版本建议立即更新:1.3.0'])
  expect(phone.quitApp).not.toHaveBeenCalled()
})

it.each(['android', 'ios'])('quits on %s when a forced update is declined', async (platform) => {
  phone.platformName = platform
  await check(offering({ forceUpgrade: 1 }))
  expect(phone.showModal.mock.lastCall?.[0].cancelText).toBe('退出')
  expect(phone.quitApp).toHaveBeenCalledOnce()
})

it('sends an iPhone to the store', async () => {
  phone.platformName = 'ios'
  const [request] = await check(offering(), true)
  expect(request?.data).toEqual({ type: 2 })
  expect(phone.openInBrowser).toHaveBeenCalledOnce()
  expect(phone.startDownload).not.toHaveBeenCalled()
})

it('downloads, installs and restarts', async () => {
  await check(offering(), true, true)
  expect(phone.waiting.setText.mock.calls).toEqual([['已连接到服务器'], ['  正在下载24%  ']])
  expect(asked().at(-1)).toBe('应用资源更新完成！是否重启应用！')
  expect(phone.restartApp).toHaveBeenCalledOnce()
})

it('goes on when even a forced update is declined at the last question', async () => {
  await check(offering({ forceUpgrade: true }), true, false)
  expect(asked().at(-1)).toBe('新版本已经准备好，是否更新应用？')
  expect(phone.install).not.toHaveBeenCalled()
  expect(phone.quitApp).not.toHaveBeenCalled()
})

it.each([
  ['更新失败-03', () => Promise.reject(new Error('bad address'))],
  ['下载失败', async () => ({ finished: Promise.reject(new Error('404')) })],
])('says %s at once, and not that the version is ready', async (message, start) => {
  phone.startDownload.mockImplementation(start)
  await check(offering(), true, true)
  expect(phone.toast).toHaveBeenCalledWith(message)
  expect(phone.waiting.hide).toHaveBeenCalled()
  expect(asked()).toHaveLength(1)
})

it('does not restart when the system installer refuses the package', async () => {
  phone.install.mockRejectedValue({ code: '1', message: '签名不符' })
  await check(offering(), true, true)
  expect(asked().at(-1)).toBe('安装wgt文件失败[1]：签名不符')
  expect(phone.restartApp).not.toHaveBeenCalled()
})
