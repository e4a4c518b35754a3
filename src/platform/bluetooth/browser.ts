/// <reference types="web-bluetooth" />
import { isCancellation } from '../failure'
import { PRINTER_SERVICES, SMALLEST_CHUNK, type Characteristic, type Radio } from './types'

/** A browser does not tell the packet size, but splits an acknowledged write by itself. */
const ACKNOWLEDGED_CHUNK = 180

/**
 * Devices picked so far, by id. Callers pass only an id, so connect rejects for a device that
 * startDiscovery has not put here since the page was loaded.
 */
const chosen = new Map<string, BluetoothDevice>()

async function openAdapter() {
  // Where the browser has no Web Bluetooth, the optional chain gives undefined and this fails just
  // as it does for a missing adapter.
  if (!(await navigator.bluetooth?.getAvailability())) throw new Error('蓝牙不可用')
}

async function writableOf(service: BluetoothRemoteGATTService): Promise<Characteristic[]> {
  return (await service.getCharacteristics())
    .filter(({ properties }) => properties.write || properties.writeWithoutResponse)
    .map((target) => ({
      serviceId: service.uuid,
      writeId: target.uuid,
      acknowledged: target.properties.write,
      write: (bytes) =>
        target.properties.write
          ? target.writeValueWithResponse(bytes)
          : target.writeValueWithoutResponse(bytes),
    }))
}

export const radio: Radio = {
  openAdapter,

  /** A page may not scan: the browser shows its own list, and we learn of the one device chosen. */
  async startDiscovery(onFound) {
    await openAdapter()
    try {
      // The browser grants access only to services named in the request, so a printer service left
      // out here would not show up after connecting.
      const filter = { acceptAllDevices: true, optionalServices: PRINTER_SERVICES }
      const device = await navigator.bluetooth.requestDevice(filter)
      chosen.set(device.id, device)
      onFound({ deviceId: device.id, name: device.name ?? '' })
    } catch (error) {
      // Closing the browser's list without a choice is no failure: discovery ends and onFound is
      // not called.
      if (!isCancellation(error)) throw error
    }
  },

  async stopDiscovery() {},

  async connect(deviceId, onLost) {
    const device = chosen.get(deviceId)
    if (!device?.gatt) throw new Error('Unknown device')
    const services = await (await device.gatt.connect()).getPrimaryServices()
    device.ongattserverdisconnected = onLost

    const writable = (await Promise.all(services.map(writableOf))).flat()
    // One chunk size serves the whole connection, so a single unacknowledged characteristic brings
    // it from 180 down to 20 bytes.
    const acknowledged = writable.every((target) => target.acknowledged)
    return { writable, chunkSize: acknowledged ? ACKNOWLEDGED_CHUNK : SMALLEST_CHUNK }
  },

  disconnect: async (deviceId) => chosen.get(deviceId)?.gatt?.disconnect(),
}
