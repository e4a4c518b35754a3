export { bt_printer, type PrinterAnswer } from './printer'
export { loadRadio } from './radio'
export type { BluetoothDevice } from './types'
