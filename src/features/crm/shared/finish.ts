import { toast } from '@/platform/dialogs'

/** Tells of a write that has succeeded, and reads its list again. True closes the dialog that asked. */
export function finish(message: string, list: { reload(): unknown }, duration?: number) {
  toast(message, duration)
  void list.reload()
  return true
}
