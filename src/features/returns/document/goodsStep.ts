/** The warehouse's step of a return: receiving from a customer, picking for a supplier. */
import type { ById } from '@/api/types/common'
import { sameValue } from '@/common/values'
import type { Answer } from '@/documents'
import {
  askWithBody,
  type ReturnLine,
  type ReturnPage,
  type ReturnRecord,
  type ReturnState,
} from '@/documents/returns'
import { toast } from '@/platform/dialogs'
import type { Rule } from './actionRules'

interface Move<Body> {
  text: string
  question: string
  done: string
  send(body: Body): Answer
  /** The `materialStatus` that it leads to, with its caption. */
  to: { materialStatus: number; materialStatus$: string }
}

export interface GoodsStep {
  start: Move<ReturnRecord>
  revoke: Move<ById>
}

/** Each move is offered in the state that the other leads to. */
export function stepRules({ start, revoke }: GoodsStep): Rule<'startStep' | 'revokeStep'>[] {
  const after = ({ to }: Pick<Move<never>, 'to'>, state: ReturnState) =>
    state.saved &&
    sameValue(state.form.materialStatus, to.materialStatus) &&
    state.may(['edit', 'add'])
  return [
    {
      text: start.text,
      run: 'startStep',
      more: true,
      when: (state) => !state.voided && after(revoke, state),
    },
    { text: revoke.text, run: 'revokeStep', more: true, when: (state) => after(start, state) },
  ]
}

export function stepCommands<Line extends ReturnLine>(
  page: ReturnPage<Line>,
  { start, revoke }: GoodsStep,
) {
  const { doc } = page

  async function move<Body>({ send, to, done }: Move<Body>, body: Body) {
    await doc.write(send(body))
    Object.assign(doc.form, to)
    toast(done)
  }

  return {
    startStep: () => askWithBody(page, start.question, (body) => move(start, body)),
    revokeStep: () => doc.ask(revoke.question, () => move(revoke, { id: doc.id })),
  }
}

/** What a copy must not take over: none of its goods have moved yet. */
export const NOT_MOVED = { materialStatus: 0, materialStatus$: '', hasInStock: 0, hasOutStock: 0 }
