/*
 * Drives the Bluetooth popup through its buttons with a fake radio underneath, and checks what it
 * lists, sends and reports. The fake radio and the array of written chunks are shared by the tests
 * and prepared again before each one. The popup draws into the document body, so controls are
 * looked up there and not in the wrapper. The clock is faked, so a test has to move it before a
 * delayed step can happen.
 */
import { DOMWrapper, enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Characteristic, Radio } from '@/platform/bluetooth/types'
import { toast } from '@/platform/dialogs'
import BlueManageView from './BlueManageView.vue'

/**
 * `vi.mock` is moved above the imports, so the radio that its factory hands out must be hoisted as
 * well.
 */
const radio = vi.hoisted(() => ({
  openAdapter: vi.fn<Radio['openAdapter']>(async () => {}),
  startDiscovery: vi.fn<Radio['startDiscovery']>(),
  stopDiscovery: vi.fn(async () => {}),
  connect: vi.fn<Radio['connect']>(),
  disconnect: vi.fn(async () => {}),
}))
vi.mock('@/platform/bluetooth/radio', () => ({ loadRadio: async () => radio }))
vi.mock('@/platform/dialogs')
vi.mock('@/platform/log')

const body = new DOMWrapper(document.body)
let chunks: Uint8Array[] = []

const characteristic = (service: string, write: Characteristic['write']): Characteristic => ({
  serviceId: `0000${service}-0000-1000-8000-00805f9b34fb`,
  writeId: 'w',
  acknowledged: false,
  write,
})

const onSucceedPrint = vi.fn()

/**
 * Moves the clock by the 200 ms that pass between opening and searching, so the found devices are
 * listed when this returns.
 */
async function openPopup() {
  const popup = mount(BlueManageView, { props: { onSucceedPrint } })
  popup.vm.open()
  await vi.advanceTimersByTimeAsync(200)
  const tap = (text: string) =>
    body
      .findAll('button, [role=radio]')
      .find((control) => control.text() === text)!
      .trigger('click')
  return { popup, tap }
}

enableAutoUnmount(afterEach)
beforeEach(async () => {
  // Loaded while the timers are still real, so that a later import finds the module ready.
  await import('iconv-lite')
  vi.useFakeTimers()
  // This drops what a test has set on the mocks, so the defaults below must come after it.
  vi.resetAllMocks()
  chunks = []
  radio.startDiscovery.mockImplementation(async (found) => {
    // Two finds share an id and one has no name, so two of the four end up in the list.
    for (const name of ['标签机', '', '标签机', '耳机']) found({ deviceId: `id-${name}`, name })
  })
  // Writing to the first characteristic fails, so a print succeeds only if the second one is used.
  radio.connect.mockResolvedValue({
    chunkSize: 5,
    writable: [
      characteristic('1800', () => Promise.reject(new Error('That is the device’s name'))),
      characteristic('abcd', async (bytes) => void chunks.push(bytes)),
    ],
  })
})

it('lists each named device once, and keeps the check mark when opened again', async () => {
  const { popup, tap } = await openPopup()
  await tap('标签机')
  await tap('关闭')
  popup.vm.open()
  await vi.advanceTimersByTimeAsync(200)
  const rows = body
    .findAll('[role=radio]')
    .map((row) => [row.text(), row.attributes('aria-checked')])
  expect(rows).toEqual([
    ['标签机', 'true'],
    ['耳机', 'false'],
  ])
  expect(radio.stopDiscovery).toHaveBeenCalledOnce()
})

it('sends two labels one after the other, in chunks, as GB18030', async () => {
  // This makes 19 bytes in GB18030: eleven ASCII characters, two bytes each for 缸 and 号, and four
  // for 𠮷, so each label needs several chunks of at most 5.
  const label = 'TEXT "缸号 𠮷12"\n'
  const { popup, tap } = await openPopup()
  popup.vm.setType(2)
  popup.vm.setMarkText(label)
  // A tap waits for the next render only, so the second print is asked for without waiting for the
  // first.
  for (const text of ['标签机', '开始打印', '开始打印']) await tap(text)
  // The page is left before they are through.
  popup.unmount()
  await vi.waitFor(() => expect(onSucceedPrint).toHaveBeenCalledTimes(2), { timeout: 10_000 })
  expect(new TextDecoder('gb18030').decode(Buffer.concat(chunks))).toBe(label + label)
  expect(Math.max(...chunks.map(({ length }) => length))).toBe(5)
})

it('reports no print without a picture, without a printer, or after the printer is lost', async () => {
  const { popup, tap } = await openPopup()
  await tap('开始打印')
  expect(toast).toHaveBeenLastCalledWith('正在加载单据,请稍候')

  popup.vm.setType(2)
  await tap('开始打印')
  await tap('标签机')
  await vi.waitFor(() => expect(radio.connect).toHaveResolved())
  // Plays the loss of the printer by calling the callback that `connect` was given as its second
  // argument.
  radio.connect.mock.lastCall?.[1]()
  await tap('开始打印')
  await vi.waitFor(() => expect(toast).toHaveBeenCalledTimes(3))
  expect(
    vi
      .mocked(toast)
      .mock.calls.slice(1)
      .map(([text]) => text),
  ).toEqual(['数据发送失败', '数据发送失败'])
  expect(onSucceedPrint).not.toHaveBeenCalled()
})

it('says so when Bluetooth is off', async () => {
  radio.openAdapter.mockRejectedValue(new Error('off'))
  radio.startDiscovery.mockRejectedValue({ code: 10001, message: 'off' })
  await openPopup()
  // With the 200 ms from `openPopup` this completes the second after which the link gives its
  // hint; the failed search is reported before that.
  await vi.advanceTimersByTimeAsync(800)
  expect(vi.mocked(toast).mock.calls.flat()).toEqual([
    '搜索设备失败{"code":10001,"message":"off"}',
    '请打开蓝牙和定位功能',
  ])
})
