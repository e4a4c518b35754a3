import { computed, type Ref } from 'vue'

/**
 * False until a popup is first shown. A form has a popup behind most rows, and mounting them all
 * would delay the page: give each `v-if="opened" transition-appear`.
 */
export const useOpenedOnce = (show: Ref<boolean>) =>
  computed<boolean>((opened) => opened || show.value)
