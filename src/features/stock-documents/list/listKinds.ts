/** What each edition's two lists have of their own. */
import type { Ref } from 'vue'
import type { CompanyConfig, ModuleType } from '@/api/types/companyConfig'
import type { QuantityTotals } from '@/api/types/sales'
import type { StockDocument } from '@/api/types/stock-document'
import type { Edition } from '@/common/edition'
import { jargon } from '@/common/jargon'
import { piecesText } from '@/common/texts'
import {
  approvalCaptions,
  approvalRulesWithoutVoid,
  bagProductTypes,
  clothProductTypes,
  piecesFact,
  rowQuantityText,
  sumFact,
  totalQuantity,
  totalQuantityText,
  type Choices,
  type Fact,
  type FactLine,
  type StatusFields,
  type StatusRule,
} from '@/lists'
import { enumerations } from '@/local/enumerations'
import type { DirectionName } from '../directions'
import { QUANTITY_LABELS } from '../editions/textile'

/**
 * One edition's share of the entry list and the out list. Only `sources` is kept per direction;
 * the rest serves both lists, and `quantityOf` is told the direction.
 */
interface ListKind {
  sources: Record<DirectionName, Choices>
  productTypes: Choices
  /** Before those by the document's own date. */
  firstSorts?: Record<string, string>
  flowBadges: StatusRule<StatusFields>[]
  /** A new document needs the right `add`. */
  guardsAdding?: boolean
  /**
   * The configuration comes as a ref and is handed on as one; of the editions below, only `bh`
   * uses it here.
   */
  quantityOf(row: StockDocument, config: Ref<CompanyConfig>, direction: DirectionName): FactLine
  /** A list without totals reads no configuration. */
  totals?: {
    moduleType: ModuleType
    variant: 'url' | 'url_bh'
    /**
     * `sums` can be undefined, so the facts must be built without it too.
     */
    factsOf(sums: QuantityTotals | undefined, config: Ref<CompanyConfig>): Fact[]
  }
}

const ANY = { name: '不限', value: '' }

/**
 * Shared by `zd` as it stands and by `xb` and `bh` through a spread, so a change here reaches all
 * three unless they override the field. It has no totals, which leaves `zd` and `xb` without any.
 */
const looseGoods: ListKind = {
  sources: {
    entry: { 不限: '', 手动单: '-1', 采购单: '13', 销售退货单: '4' },
    out: { 不限: '', 手动单: '-1', 销售单: '1', 采购退货单: '16' },
  },
  productTypes: clothProductTypes,
  firstSorts: { '订单日期 ↑': 'orderTime#1', '订单日期 ↓': 'orderTime#2' },
  // A booked document counts as approved, whether or not it went through the flow.
  flowBadges: [
    { when: { status: 1 }, text: '审批通过', tone: 'success' },
    { when: { approveStatus: 3 }, text: '审批不通过', tone: 'danger' },
    {
      when: { approveStatus: [0, 2] },
      // The template makes the number a string key, so 0 and 2 share this rule but each gets its
      // own caption.
      text: (row) => approvalCaptions[`${row.approveStatus}`],
      tone: 'primary',
    },
  ],
  // A row without a count shows 0.
  quantityOf: (row) => totalQuantity(row.totalCount ?? 0),
}

/**
 * The `Record` type makes a new edition fail the type check until it has an entry here.
 */
export const listKinds: Record<Edition, ListKind> = {
  default: {
    sources: {
      entry: [ANY, ...enumerations.orderType_rk],
      out: [ANY, ...enumerations.orderType_ck],
    },
    productTypes: clothProductTypes,
    flowBadges: approvalRulesWithoutVoid,
    // Shows count and pieces as two facts, with the count labelled by direction; the other
    // editions show one.
    quantityOf: (row, _config, direction) => [
      { label: QUANTITY_LABELS[direction], value: row.totalCount ?? 0 },
      piecesFact(row.totalPieces),
    ],
    totals: {
      moduleType: 2,
      variant: 'url',
      // Without sums the pieces value stays undefined, as `piecesText` is not called.
      factsOf: (sums) => [
        sumFact('总数量：', sums, 'totalCountSum'),
        { label: `总${jargon('xima-pishu')}：`, value: sums && piecesText(sums.totalPiecesSum) },
      ],
    },
  },
  zd: looseGoods,
  xb: { ...looseGoods, productTypes: bagProductTypes },
  bh: {
    ...looseGoods,
    guardsAdding: true,
    // Count and pieces go into one text here, which `rowQuantityText` builds with the
    // configuration.
    quantityOf: (row, config) =>
      totalQuantity(rowQuantityText({ config }, row.totalCount, row.totalPieces)),
    totals: {
      moduleType: 3,
      variant: 'url_bh',
      // The same single text for the sums, left undefined while there are none.
      factsOf: (sums, config) => [
        totalQuantity(
          sums && totalQuantityText({ config }, sums.totalCountSum, sums.totalPiecesSum),
        ),
      ],
    },
  },
}
