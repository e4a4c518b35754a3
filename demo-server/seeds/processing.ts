/*
 * Builds demo processing orders as plain records and returns them without saving any.
 * seededHeaders turns the session into three headers, and seededOrders widens each into three
 * kinds of order that share quantities, colour and cloth. The position of a header picks its
 * customer, status, rolls worked so far and wording. Customers have to be seeded first, since each
 * header takes a customer's id.
 */
import type { ProcessingOrder, ProcessingSkuItem } from '@/api/types/processing'
import type { Id } from '@/common/values'
import { units } from '../areas/catalogue.ts'
import { customers } from '../areas/partners.ts'
import { cycle, daysAgo, Status, sum, type Session } from '../core/index.ts'
import { swatches } from './products.ts'

/**
 * Days since each order was made, matched by place with STATUSES. Delivery falls 14 days after the
 * order, so 2, 9 and 21 put it 12 and 5 days ahead and 7 days past.
 */
const AGES = [2, 9, 21]
const STATUSES = [Status.open, Status.confirmed, Status.confirmed]

const toMinute = (age: number) => daysAgo(age).slice(0, 16)
const rollsOf = (counts: number[]) => counts.map((count) => ({ vat: '', count }))

/**
 * The colour has to be a key of swatches: there is no fallback, so another name would put the word
 * undefined in the path.
 */
export const swatchOf = (color: string) => `/api/swatches/${swatches[color]}`

/** The headers of three orders: one still open, one in work and one finished. */
export const seededHeaders = ({ company, user }: Session) =>
  AGES.map((age, index) => ({
    status: STATUSES[index],
    createTime: daysAgo(age),
    orderTime: toMinute(age),
    deliveryTime: toMinute(age - 14),
    customerId: cycle(customers.rows(company), index).id,
    salesman: user.id,
    merchandiser: user.id,
    deliveryType: 2,
    remark: '',
  }))

/** For each of three customers an order of every kind, and the first one's receiving notes. */
export function seededOrders(session: Session, workshopId: Id) {
  const unit = { unitId: units.ensure(session, { name: '米' }).id, unitName: '米' }

  return seededHeaders(session).flatMap(
    (seeded, index): (ProcessingOrder & { isFromTablet?: number })[] => {
      const finished = index === 2
      const header = {
        ...seeded,
        workshopId,
        warningTime: seeded.deliveryTime,
        processingStatus: finished ? 1 : 2,
        progressStatus: finished ? 1 : 0,
        isBatchInput: 0,
      }
      const color = cycle(['藏青', '酒红', '墨绿'], index)
      const clothName = cycle(['麂皮绒', '荔枝纹皮革', '四面弹'], index)
      // Two rolls per line: index 0 gives 100 + 120 = 220 in 2 pieces, index 2 gives 100 + 140 =
      // 240.
      const received = [100, 120 + index * 10]
      const totals = { totalCount: sum(received, Number), totalPieces: received.length }
      // What has been rolled up so far: nothing for the first order, one roll of 98.5 for the
      // second, and for the third the received rolls themselves, so its rolled count equals its
      // total.
      const rolled = [[], [98.5], received][index] ?? []
      const rollUp = {
        rollUpCloth: rollsOf(rolled),
        rollUpCount: sum(rolled, Number),
        rollUpPieces: rolled.length,
      }
      const art = { processType: index === 0 ? 1 : 2, priority: 1, workshops: [workshopId] }
      // The order of the spreads matters: more comes last, so a line can replace the shared unit
      // or totals. An art item's numList points to num, so the two must be changed together.
      const line = (num: string, productName: string, more: ProcessingSkuItem) => ({
        num,
        productName,
        productNumber: productName,
        ...unit,
        ...totals,
        ...more,
      })
      const cloth = rollsOf(received)
      const pattern = {
        ...art,
        artwareName: `${clothName}压花`,
        pictureList: [{ picture: swatchOf(color) }],
      }

      const lamination = {
        ...header,
        byArtId: 3,
        customerRequire: index === 1 ? '来布有色差，分缸贴合' : '',
        artItems: [
          {
            ...art,
            ...unit,
            ...rollUp,
            artwareName: `${clothName}针织底布`,
            artwareColorName: '无',
            craftName: '热熔胶贴合',
            unitPrice: 2.6,
            orderCount: totals.totalCount,
            produceCount: totals.totalCount,
            producePieces: totals.totalPieces,
            numList: ['J1', 'J2'],
          },
        ],
        skuItems: [
          line('J1', clothName, {
            isMain: 1,
            productType: 7,
            clothSource: 1,
            // The app keeps the ordered quantity here.
            rollUpCount: totals.totalCount,
            rollUpPieces: totals.totalPieces,
            rollUpCloth: rollUp.rollUpCloth,
          }),
          line('J2', '针织底布', {
            isMain: 0,
            productType: 3,
            productTypeName: '胚布',
            clothSource: 3,
            colorName: '米白',
          }),
        ],
      }
      const faceLayer = {
        ...header,
        byArtId: 2,
        showCloths: 1,
        customerRequire: '纹路居中，不得起皱',
        ...totals,
        artItems: [{ ...pattern, ...unit, produceCount: totals.totalCount, numList: ['J0', 'J1'] }],
        skuItems: [
          line('J0', clothName, { isMain: 1, colorName: color, cloth, ...rollUp }),
          line('J1', '针织底布', { isMain: 0, colorName: '米白', cloth }),
        ],
      }
      const general = {
        ...header,
        ...totals,
        showCloths: 1,
        artItems: [{ ...pattern, numList: ['J0'] }],
        skuItems: [
          line('J0', clothName, {
            colorName: color,
            vat: `A0${index + 1}`,
            unitPrice: 1.8,
            picture: swatchOf(color),
            cloth,
            ...rollUp,
          }),
        ],
      }
      // One note for each of the two kinds that set byArtId, without art or SKU items. Only the
      // first order has them, which makes 5 + 3 + 3 = 11 records.
      const notes = [3, 2].map((byArtId) => ({
        ...header,
        byArtId,
        isFromTablet: 2,
        customerRequire: '到货十二匹，待验布',
      }))
      // Notes come first, so that the orders stand above them.
      return [...(index === 0 ? notes : []), lamination, faceLayer, general]
    },
  )
}
