/** The one Bluetooth link of the app: the adapter, and the printer that the user chose last. */
import { bt_printer, loadRadio } from '@/platform/bluetooth'
import { toast } from '@/platform/dialogs'
import { logDebug } from '@/platform/log'

const HINT_DELAY_MS = 1000

export const bluetoothLink = {
  deviceId: '',

  async openBluetoothAdapter() {
    try {
      await (await loadRadio()).openAdapter()
    } catch (error) {
      setTimeout(() => toast('请打开蓝牙和定位功能'), HINT_DELAY_MS)
      throw error
    }
  },

  async closeBLEConnection() {
    await bt_printer.disconnect()
    logDebug('蓝牙连接已断开')
  },

  /** The adapter belongs to the system; all that the app can give back is its search. */
  closeBluetoothAdapter: () => stopDiscovery(),
}

export async function stopDiscovery() {
  await (await loadRadio()).stopDiscovery().catch(() => {})
}
