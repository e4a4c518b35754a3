/*
 * Two checks of the user's approval rights, made afresh at each call.
 */
import { getFunction } from '@/common/rights'

export const mayAudit = () => getFunction('audit', 'flowModule', 'taskManager')

export const mayApply = () => getFunction('add', 'flowModule', 'flowApplication')
