/*
 * Takes one photo through the server's reading into the open sheet, which stays as it is when no
 * photo is chosen, the request fails or no number comes back.
 */
import { $api } from '@/api'
import type { ClothRoll } from '@/api/types/document'
import { askForPhotos } from '@/common/permissions'
import { succeeded } from '@/common/request/answers'
import { toast, withLoading } from '@/platform/dialogs'
import { addReadings, numbersIn } from './rewrite'
import type { RollSheet } from './useRollSheet'

/** Lets the server read the lengths on a photo of a packing list, and adds them as rolls. */
export async function readRollsFromPhoto<Roll extends ClothRoll>(sheet: RollSheet<Roll>) {
  const [filePath] = await askForPhotos()
  if (!filePath) return
  const answer = await withLoading('识别中，请稍等', () =>
    $api.ai.analyzeImg.post({ filePath, type: 'xima' }),
  )
  if (!succeeded(answer)) return

  const lengths = Array.isArray(answer.data) ? numbersIn(answer.data) : []
  if (lengths.length === 0) {
    return toast((!Array.isArray(answer.data) && answer.data) || '未识别到数字！')
  }
  const rolls = addReadings(sheet.entries(), lengths, {
    batchInput: sheet.batchInput(),
    blank: sheet.blank,
  })
  // `addReadings` has already merged equal lengths, so folding is turned off here. `load` renews
  // the tally but does not run `onQuantity`, hence the call after it.
  sheet.load(rolls, false)
  sheet.quantityChanged()
}
