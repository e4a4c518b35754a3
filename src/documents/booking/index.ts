/** What bookings share: documents of a customer that send their whole form back. */
export { default as BookingHeader } from './BookingHeader.vue'
export * from './card'
export * from './defaults'
export * from './form'
export * from './useConversion'
