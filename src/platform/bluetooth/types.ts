export interface BluetoothDevice {
  deviceId: string
  name: string
}

export interface Characteristic {
  serviceId: string
  writeId: string
  /** Whether the device confirms each write; otherwise the sender must pace itself. */
  acknowledged: boolean
  write(bytes: Uint8Array<ArrayBuffer>): Promise<void>
}

export interface Connection {
  /** The most bytes that one write may carry. */
  chunkSize: number
  /** Every characteristic that can be written to. */
  writable: Characteristic[]
}

/** Bluetooth Low Energy. Every call rejects when it fails. */
export interface Radio {
  openAdapter(): Promise<void>
  startDiscovery(onFound: (device: BluetoothDevice) => void): Promise<void>
  stopDiscovery(): Promise<void>
  connect(deviceId: string, onLost: () => void): Promise<Connection>
  disconnect(deviceId: string): Promise<void>
}

/** The services that printers commonly offer, the likeliest first. */
export const PRINTER_SERVICES = [
  '000018f0-0000-1000-8000-00805f9b34fb',
  'e7810a71-73ae-499d-8c15-faa9aef0c3f2',
  '49535343-fe7d-4ae5-8fa9-9fafd205e455',
  '0000ff00-0000-1000-8000-00805f9b34fb',
  '0000ffe0-0000-1000-8000-00805f9b34fb',
  '0000fff0-0000-1000-8000-00805f9b34fb',
]

/** What fits into one packet on any device. */
export const SMALLEST_CHUNK = 20
