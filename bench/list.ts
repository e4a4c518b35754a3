/** From the answer with a further page of a list to its rows painted. */
import type { PageResult } from '@/common/request'
import { on, ORDER_LIST } from './pages.ts'
import { copiesOf, enlarge, type Phone, type Phones } from './phone.ts'
import { longestTask, median, rest, time } from './stopwatch.ts'
import { ms, times, type Row } from './table.ts'

const TARGET_RATIO = 2
const TASK_MS = 100
const ROUNDS = 3
const LATE_PAGE = 50
const PAGE_SIZE = 20
const LIST = '/saleOrder/list'

/** Runs in the page. Finding the scroller by its role would itself be a long task in a long list. */
function scrollToEnd() {
  const main = document.querySelector('.page-host--top main')!
  main.scrollTo(0, main.scrollHeight)
}

/**
 * Opening the list brings page 1. Page 2 is timed, pages 3 to 49 are added at the machine's own
 * speed, and page 50 is timed with 980 rows already there.
 */
async function scrollThrough({ app, slowly }: Phone) {
  function addPage(pageNo: number) {
    // Matches the last row of the page, so the lap ends only when all 20 are there. It must not
    // match before the clock starts, or time throws.
    const lastRow = `.list-rows__page:nth-of-type(${pageNo}) > .record:nth-child(${PAGE_SIZE})`
    const until = on(ORDER_LIST, lastRow)
    return time(app, { from: LIST, until }, () => app.page.evaluate(scrollToEnd))
  }
  async function timePage(pageNo: number) {
    await rest(app)
    // longestTask returns the length of the task, so the lap is handed out through this variable.
    let lap = NaN
    const task = await slowly(() => longestTask(app, async () => (lap = await addPage(pageNo))))
    return { lap, task }
  }

  await app.open(ORDER_LIST)
  const early = await timePage(2)
  for (let pageNo = 3; pageNo < LATE_PAGE; pageNo++) await addPage(pageNo)
  const late = await timePage(LATE_PAGE)
  // Closes the long list, so that the next round opens one that starts at page 1 again.
  await app.back()
  return { early, late }
}

export const measureList = (phones: Phones) =>
  phones.use('textile', async (phone): Promise<Row[]> => {
    // Every answer is filled up to 20 rows, which the selector for the last row counts on. The
    // large total tells the list that more pages follow.
    await enlarge<PageResult<object>>(phone.app, LIST, ({ data = [] }) => ({
      data: copiesOf(data, PAGE_SIZE),
      total: 100_000,
    }))
    const rounds = []
    for (let round = 0; round < ROUNDS; round++) rounds.push(await scrollThrough(phone))

    const early = median(rounds.map((laps) => laps.early.lap))
    const late = median(rounds.map((laps) => laps.late.lap))
    const task = median(rounds.map((laps) => laps.late.task))
    return [
      {
        measure: `adding page ${LATE_PAGE} to a list`,
        target: `at most ${TARGET_RATIO}× page 2`,
        measured: `${ms(late)}; ${times(late / early)} of ${ms(early)}`,
        met: late / early <= TARGET_RATIO,
      },
      {
        measure: `longest task in adding page ${LATE_PAGE}`,
        target: `at most ${TASK_MS} ms`,
        measured: task > 0 ? ms(task) : 'under 50 ms',
        met: task <= TASK_MS,
      },
    ]
  })
