/*
 * Drives Bluetooth on a phone through the native plugin. Opening the adapter and starting a scan
 * share the same checks that Bluetooth, and on Android location, is switched on. Connecting yields
 * a chunk size and the writable characteristics, each with a write function already bound to its
 * device and service.
 */
import { BleClient } from '@capacitor-community/bluetooth-le'
import { androidPermissions } from '../permissions'
import { platformName } from '../runtime'
import { SMALLEST_CHUNK, type Characteristic, type Radio } from './types'

const PACKET_HEADER = 3
const LARGEST_CHUNK = 244

async function switchOn() {
  await BleClient.initialize()
  if (!(await BleClient.isEnabled())) throw new Error('蓝牙未打开')
  if (platformName === 'android' && !(await BleClient.isLocationEnabled())) {
    throw new Error('定位未打开')
  }
}

async function writableOf(deviceId: string): Promise<Characteristic[]> {
  return (await BleClient.getServices(deviceId)).flatMap(({ uuid: serviceId, characteristics }) =>
    characteristics
      .filter(({ properties }) => properties.write || properties.writeWithoutResponse)
      .map(({ uuid: writeId, properties }) => ({
        serviceId,
        writeId,
        acknowledged: properties.write,
        write(bytes) {
          const method = properties.write ? 'write' : 'writeWithoutResponse'
          // The offset and length matter: the bytes may be a view into a larger buffer, which
          // would otherwise be sent whole.
          const value = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength)
          return BleClient[method](deviceId, serviceId, writeId, value)
        },
      })),
  )
}

export const radio: Radio = {
  async openAdapter() {
    // Starting the plugin would make Android ask before the page has explained why.
    const location = 'android.permission.ACCESS_FINE_LOCATION'
    if (platformName === 'android' && (await androidPermissions.check(location)) === -1) {
      throw new Error('没有定位权限')
    }
    await switchOn()
  },

  async startDiscovery(onFound) {
    await switchOn()
    // Ends a scan that may still be running, so that a repeated search starts with its own
    // callback.
    await BleClient.stopLEScan()
    await BleClient.requestLEScan({}, ({ device, localName }) =>
      onFound({ deviceId: device.deviceId, name: device.name || localName || '' }),
    )
  },

  stopDiscovery: () => BleClient.stopLEScan(),

  async connect(deviceId, onLost) {
    await BleClient.connect(deviceId, onLost)
    // An unreadable packet size counts as 0, and 0 - 3 is raised to 20. A packet of 185 gives 182,
    // and one of 517 gives 514, cut to 244.
    const packet = await BleClient.getMtu(deviceId).catch(() => 0)
    return {
      chunkSize: Math.min(Math.max(packet - PACKET_HEADER, SMALLEST_CHUNK), LARGEST_CHUNK),
      writable: await writableOf(deviceId),
    }
  },

  disconnect: (deviceId) => BleClient.disconnect(deviceId),
}
