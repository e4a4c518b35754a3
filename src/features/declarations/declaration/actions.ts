/*
 * Decides which buttons a declaration page offers. Each rule pairs a condition on the page's state
 * with the name of a command in `commands.ts`, and the `DeclarationCommand` type ties the two
 * together. Rules taken from `usualActions` are used as they are or have their condition replaced
 * here.
 */
import type { Declaration, DeclarationItem } from '@/api/types/declaration'
import { Converted } from '@/common/contracts/transfer'
import { hasId, isOn, sameValue } from '@/common/values'
import { mayReopen, usualActions, type ActionRule } from '@/documents'
import { mayDemand } from '../shared'
import type { DeclarationCommand } from './commands'
import { picksInBatches, type DeclarationState } from './form'

const hasNotes = ({ form }: DeclarationState) => Boolean(form.saleDistributionIds?.length)

const pickingIs = ({ form }: DeclarationState, converted: number) =>
  sameValue(form.convertSaleDistributionStatus, converted)

const mayPick = (state: DeclarationState) => state.confirmed && state.may('turn')

/**
 * `lines` is a function so that each check reads the rows as they are then.
 */
export const declarationActions = (
  lines: () => readonly DeclarationItem[],
): ActionRule<DeclarationCommand, Declaration>[] => [
  { ...usualActions.submit, run: 'submit' },
  usualActions.withdraw,
  usualActions.decide,
  { ...usualActions.save, when: (state) => !state.readOnly && state.may('edit') },
  {
    ...usualActions.reopen,
    // A declaration that already has a distribution note cannot be reopened.
    when: (state) => mayReopen(state) && !hasId(state.form.saleDistributionId),
  },
  {
    text: '转配货单',
    run: 'toNotes',
    primary: true,
    // Picking in batches stays on offer until the status says fully converted, so a partly
    // converted one can go on. Otherwise the first note ends it.
    when: (state) =>
      mayPick(state) &&
      !(picksInBatches(state) ? pickingIs(state, Converted.fully) : hasNotes(state)),
  },
  {
    text: '完成转配货单',
    run: 'completeNotes',
    // Closes a batch conversion that has begun but is not full.
    when: (state) => mayPick(state) && picksInBatches(state) && pickingIs(state, Converted.partly),
  },

  { ...usualActions.remove, when: (state) => state.saved && state.may('del') && !state.approved },
  {
    text: '强制完成',
    run: 'forceCompletion',
    more: true,
    // One matching row is enough. Forced completion sets this quantity to 0 in each row.
    when: (state) =>
      state.confirmed && state.may('edit') && lines().some((line) => isOn(line.saleQuantity)),
  },
  {
    text: '查看配货单',
    run: 'viewNotes',
    more: true,
    when: (state) => state.confirmed && state.may('edit') && hasNotes(state),
  },
  {
    text: '转采购需求',
    run: 'toDemand',
    more: true,
    when: (state) => state.confirmed && sameValue(state.form.isFinish, 0) && mayDemand('turn'),
  },
  usualActions.history,
  usualActions.flowRecord,
]
