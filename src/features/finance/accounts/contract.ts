import { defineContract } from '@/platform/navigation'

/** The editor restarts the list below it. */
export const accountList = defineContract<{ restart(): unknown }>('accountList')
