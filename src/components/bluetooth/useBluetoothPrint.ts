/*
 * Keeps the state of the Bluetooth print popup and ties it to the app's one printer link. Opening
 * starts a delayed search that fills the device list, choosing a device connects to it, and
 * printing sends a picture or a label text and calls `onPrinted` on success. The host page works
 * through `forHost`, and has to set the picture before a picture can be printed.
 */
import { onMounted, onUnmounted, reactive } from 'vue'
import { bt_printer, loadRadio, type BluetoothDevice } from '@/platform/bluetooth'
import { toast, toastBusy, toastSuccess, withLoading } from '@/platform/dialogs'
import { failureOf } from '@/platform/failure'
import { logDebug } from '@/platform/log'
import { bluetoothLink, stopDiscovery } from './bluetooth'

const IMAGE_MODE = 1
const LABEL_MODE = 2
const DISCOVERY_DELAY_MS = 200
const RESULT_MS = 2000
const PAPER = { width: 1450, height: 980, gap: 10, wrap: 2 }

export function useBluetoothPrint(onPrinted: () => void) {
  const state = reactive({
    show: false,
    title: '',
    deviceId: '',
    devicesList: [] as BluetoothDevice[],
    imagePath: '',
    markText: '',
    type: IMAGE_MODE,
    /** Shows the warning line. */
    issend: false,
  })
  let discoveryTimer: ReturnType<typeof setTimeout> | undefined

  // Runs for each find; nameless devices and ids already listed are dropped, so an id appears
  // once.
  function list(device: BluetoothDevice) {
    const isListed = state.devicesList.some(({ deviceId }) => deviceId === device.deviceId)
    if (device.name && !isListed) state.devicesList.push(device)
  }

  async function startBluetoothDeviceDiscovery() {
    try {
      await (await loadRadio()).startDiscovery(list)
    } catch (error) {
      toast(`搜索设备失败${JSON.stringify(failureOf(error))}`)
    }
  }

  function open({ title = '蓝牙列表' }: { title?: string } = {}) {
    Object.assign(state, { show: true, title, devicesList: [] })
    toastBusy('蓝牙搜索中')
    // Opening twice within the delay must start one search, not two.
    clearTimeout(discoveryTimer)
    discoveryTimer = setTimeout(startBluetoothDeviceDiscovery, DISCOVERY_DELAY_MS)
  }

  async function select_deviceId({ deviceId }: BluetoothDevice) {
    // The id is stored before the connection is tried and stays when that fails; `pickUpOnce`
    // later reads it from the link, not from the state.
    state.deviceId = bluetoothLink.deviceId = deviceId
    toastBusy('正在连接', { mask: true })
    if ((await bt_printer.connectBle(deviceId)).code === 0) toastSuccess('连接成功')
  }

  const pickUpOnce = () =>
    withLoading('正在发送打印数据,请勿关闭页面', () =>
      bt_printer.writeData({ mac: bluetoothLink.deviceId, path: state.imagePath, ...PAPER }),
    )

  const sendMarkData = () =>
    bt_printer.writeStringJson({ charset: 'GB18030', data: state.markText })

  async function print() {
    const isLabel = state.type === LABEL_MODE
    // Comes before `issend` is set, so a missing picture raises no warning line.
    if (!isLabel && !state.imagePath) return toast('正在加载单据,请稍候')

    state.issend = true
    const { code } = await (isLabel ? sendMarkData() : pickUpOnce())
    if (code !== 0) return toast('数据发送失败', RESULT_MS)
    toast('发送成功，请等待打印完成', RESULT_MS, { mask: true })
    onPrinted()
  }

  function closePopup() {
    Object.assign(state, { issend: true, show: false })
    clearTimeout(discoveryTimer)
    void stopDiscovery()
  }

  // The link has told the user by then, and the popup stays usable.
  onMounted(() => bluetoothLink.openBluetoothAdapter().catch(() => {}))

  onUnmounted(() => {
    // Otherwise a search could start after the page has been left.
    clearTimeout(discoveryTimer)
    logDebug('关闭蓝牙连接')
    void bluetoothLink.closeBLEConnection()
    void bluetoothLink.closeBluetoothAdapter()
  })

  const forHost = {
    open,
    // A type of 0 falls back to the picture just as a missing one does.
    setType: (type?: number) => void (state.type = type || IMAGE_MODE),
    setMarkText: (text?: string) => void (state.markText = text ?? ''),
    /** Takes a local address or a capture's data URL. */
    setImagePath: (path: string) => void (state.imagePath = path),
    disconnect: () => void bt_printer.disconnect(),
  }

  return { state, select_deviceId, print, closePopup, forHost }
}
