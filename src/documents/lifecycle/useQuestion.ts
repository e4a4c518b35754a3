import { shallowReactive } from 'vue'
import { RequestError } from '@/common/request'

export type Action = () => unknown

/**
 * The page's one confirmation dialog with its waiting action. An action that fails leaves the dialog
 * open, so that confirming again repeats it.
 */
export function useQuestion(perform: (action: Action) => Promise<unknown>) {
  let waiting: Action | undefined

  const question = shallowReactive({
    show: false,
    title: '',
    text: '',

    ask(text: string, action: Action, title = '') {
      waiting = action
      Object.assign(question, { show: true, text, title })
    },

    /** For an action of two writes: once the first is done, confirming again repeats the rest only. */
    async continueWith(rest: Action) {
      const next = async () => {
        await rest()
        closeAfter(next)
      }
      waiting = next
      await next()
    },

    async confirmModal() {
      const action = waiting
      // The dialog can still be tapped while it fades out.
      if (!question.show || !action) return
      await perform(async () => {
        try {
          await action()
        } catch (error) {
          // The user has gone back from the action's own question.
          if (error instanceof RequestError && error.kind === 'withheld') question.show = false
          throw error
        }
        closeAfter(action)
      })
    },
  })

  /** An action that has asked a further question leaves the dialog to it. */
  function closeAfter(action: Action) {
    if (waiting === action) question.show = false
  }

  return question
}

export type Question = ReturnType<typeof useQuestion>
