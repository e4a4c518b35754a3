import type { StatementLine } from '@/api/types/statement'
import { documentPage, editionOfStyle } from '@/common/documentRouter'
import { toast } from '@/platform/dialogs'
import { navigateTo } from '@/platform/navigation'
import type { StatementSide } from './sides'

/** Gives the first line of each day its heading. `earlier` are the lines of the pages before. */
export function withDayHeadings(lines: StatementLine[], earlier: StatementLine[]) {
  let shownDay = earlier.findLast((line) => line.orderDate$)?.orderDate$
  return lines.map((line) => {
    const day = line.orderTime?.slice(0, 10)
    if (!day || day === shownDay) return line
    shownDay = day
    return { ...line, orderDate$: day }
  })
}

/** Opens a line's document in the edition that it was made in. */
export async function openLineDocument(side: StatementSide, line: StatementLine) {
  const type = Number(line.orderType)
  if (!type) return
  const key = side.documents[type]
  const page = key && documentPage(key, editionOfStyle(line.styleType))
  if (page) await navigateTo(page, { id: line.orderId })
  if (!key && side.namesOtherKinds) {
    toast(`单据类型：${line.orderType$ ?? ''},单号：${line.orderNo ?? ''}`, 1000)
  }
}
