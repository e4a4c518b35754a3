/*
 * Picks images through a temporary file input and saves through the shared browser helper. The
 * input lives from the call until the user chooses or cancels.
 */
import { saveAs } from '../files/browser'
import type { Photos } from './types'

export const browserPhotos: Photos = {
  choose(count, source) {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = 'image/*'
    input.multiple = count > 1
    input.hidden = true
    if (source === 'camera') input.capture = 'environment'
    document.body.append(input)

    return new Promise((resolve) => {
      const finish = () => {
        // On cancel there are no files, so the promise resolves to an empty list instead of
        // rejecting. Object URLs stay valid until revoked or the document goes away.
        resolve([...(input.files ?? [])].map((file) => URL.createObjectURL(file)))
        input.remove()
      }
      input.addEventListener('change', finish)
      input.addEventListener('cancel', finish)
      input.click()
    })
  },

  save: async (content, name) => saveAs(content, name),
}
