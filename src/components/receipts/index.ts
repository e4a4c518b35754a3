export { default as ReceivePopup } from './ReceivePopup.vue'
export { default as ReceivesPopup } from './ReceivesPopup.vue'
export type { OpenDocument } from './rules'
