/*
 * Runs the statement of one side: its filter, paged lines, totals and the sign of the chosen
 * party's currency. The list starts by hand, because `useFinancePeriod` loads it once the opening
 * days are settled. Queries go out through `finish`, and lines come in through `prepare`. Ticks
 * applied in the popup are copied into `flags`, from which `finish` builds the query and, for a
 * side that stores them, updates the phone's storage.
 */
import { computed, reactive, watch } from 'vue'
import { $api } from '@/api'
import type { StatementLine } from '@/api/types/statement'
import { endOfDay, startOfDay } from '@/common/dates'
import type { ListQuery } from '@/common/request'
import { session } from '@/common/session'
import { signOf } from '@/common/texts'
import { sameValue, type Id } from '@/common/values'
import { choiceField, lookupField, periodFields, textField, useList, useSource } from '@/lists'
import { usePage } from '@/platform/navigation'
import { storage } from '@/platform/storage'
import { useFinancePeriod } from '../useFinancePeriod'
import { withDayHeadings } from './lines'
import type { FlagName, StatementSide } from './sides'

type Flags = Record<FlagName, boolean>

/**
 * The one value of a tick box: a ticked flag holds [1], an unticked one [].
 */
const TICKED = 1

/** An opener may give a day or a moment. */
const widen = (time: string | undefined, toMoment: (day: string) => string) =>
  time?.length === 10 ? toMoment(time) : time

export function useStatement(side: StatementSide) {
  const { companyId } = session
  const { query: opener } = usePage()
  // Without an id, the opener's name and dates are dropped as well, and the page starts on the
  // default days.
  const { id, name, start, end } = opener.id ? opener : ({} as typeof opener)
  // `list` is declared further down, so it is passed as a function that is called only after
  // mounting. Reading it here would throw.
  const { days, settled } = useFinancePeriod(() => list)

  const flagNames = Object.keys(side.flags) as FlagName[]
  // A missing value counts as ticked, while a stored false survives, since `??` replaces only null
  // and undefined.
  const restore = (flag: FlagName) => !side.storesFlags || Boolean(storage.get(flag) ?? true)
  const flags: Flags = reactive({
    isIncludeCash: restore('isIncludeCash'),
    isIncludeDeposit: restore('isIncludeDeposit'),
  })

  /** The popup starts on the flags that the phone remembers. Its "确定" would turn them on again. */
  const ticks = Object.fromEntries(flagNames.map((flag) => [flag, flags[flag] ? [TICKED] : []]))

  /** The popup's tick boxes never go out: the page's own flags do, one of them inverted. */
  function finish(query: ListQuery): ListQuery {
    if (side.storesFlags) for (const flag of flagNames) storage.set(flag, flags[flag])
    // The query is spread first so that the fields below override it. Unticked cash goes out as
    // `isExcludeCash: 1`.
    return {
      ...query,
      startTime: widen(query.startTime, startOfDay),
      endTime: widen(query.endTime, endOfDay),
      isIncludeCash: undefined,
      isExcludeCash: flags.isIncludeCash ? 0 : 1,
      isIncludeDeposit: side.flags.isIncludeDeposit && Number(flags.isIncludeDeposit),
    }
  }

  function prepare(lines: StatementLine[]): StatementLine[] {
    // On page 1 the rows still held may belong to the query before, and their last day must not
    // swallow the first heading.
    return withDayHeadings(lines, list.paging.pageNo === 1 ? [] : list.rows)
  }

  const list = useList({
    load: async (query) => (companyId ? side.lines.post(query) : undefined),
    start: 'manual',
    flag: side.listFlags,
    fields: { orderBy: [{ field: 'dateTime', rule: 2 }] },
    screen: () => [
      ...periodFields([start || days.value[0], end || days.value[1]]),
      choiceField('单类型', 'orderType', side.types),
      lookupField(side.party, ['customerId', 'customerName'], side.candidates.url, {
        value: id,
        value2: name,
      }),
      textField('备注', 'remark'),
      ...Object.entries(side.flags).map(([flag, caption]) =>
        choiceField(caption, flag, { [caption]: TICKED }, { type: 'multiple', value: ticks[flag] }),
      ),
    ],
    finish,
    prepare,
    totals: {
      // The totals are for the whole filter, so the paging is blanked.
      load: (query) => side.statistics.post({ ...query, pageNo: undefined, pageSize: undefined }),
      when: () => companyId,
    },
  })

  // Before the reload that follows the popup's "确定".
  watch(
    () => list.screen.state.applied,
    () => {
      // `flat` lets a single value and an array be tested alike, and an unset field counts as
      // unticked.
      for (const flag of flagNames) flags[flag] = [list.screen.values[flag]].flat().includes(TICKED)
    },
    { flush: 'sync' },
  )

  const party = computed(() => ({
    id: list.screen.values.customerId as Id | undefined,
    name: list.screen.values.customerName as string | undefined,
  }))

  const customers = useSource(
    () => $api.customer.dropdownList.post({ companyId, pageSize: -1 }),
    () => side.hasCurrencies && settled.value,
  )
  const sign = computed(() =>
    signOf(customers.value?.find((row) => sameValue(row.id, party.value.id))),
  )

  return { list, flags, party, sign, settled }
}
