/** Electronic contracts: one for each confirmed order that asks for a signature. */
import type { ById } from '@/api/types/common'
import { cycle, defineArea, paged, refuse, same, Status } from '../core/index.ts'
import type { Company, ListQuery } from '../core/index.ts'
import { pdfOf } from '../paper/pdf.ts'
import { saleOrders } from './saleOrders.ts'

/**
 * Stored on the order as `signatureStatus`. A value of 0 or none at all means the order has no
 * contract, because `contractsOf` keeps values above 0.
 */
const Signature = { waiting: 1, signed: 2, withdrawn: 3 }
const RECEIVED = 2

/**
 * Contracts are not stored: each call builds them anew from the confirmed orders, so a change has
 * to be written to the order. A missing `signatureStatus` becomes NaN, fails the comparison and
 * leaves the order out.
 */
const contractsOf = (company: Company) =>
  saleOrders
    .select(company, { status: Status.confirmed })
    .filter((order) => Number(order.signatureStatus) > 0)
    .map((order) => {
      const number = `HT${order.number?.slice(2)}`
      const isReceived = order.consignStatus === RECEIVED
      // The electronic details are spread first, so the fields named below win over them. The id
      // is the order's id with its first character replaced by 8 (1023 would give 8023), which
      // stays the same between calls and lets the withdrawal route find the row again.
      return {
        ...order.electronicContract,
        id: `8${order.id.slice(1)}`,
        number,
        customerName: order.customerName,
        sourceType: 1,
        sourceId: order.id,
        sourceNo: order.number,
        signType: order.signType,
        status: order.signatureStatus,
        consignStatus: order.consignStatus ?? 0,
        insertTime: order.createTime,
        contractAttach: isReceived ? `/api/contracts/${number}.pdf` : '',
      }
    })

/**
 * The terms are fixed text and the number is the one thing that varies, so the public route can
 * build the file without a session.
 */
const contractFile = (number: string) =>
  pdfOf({
    title: '购销合同',
    name: number,
    head: [`合同编号：${number}`],
    columns: { 条款: 10, 内容: 50 },
    rows: [
      ['货品', '品名、数量和金额以所附销售单为准。'],
      ['验收', '需方收货后七日内验收，逾期视为合格。'],
      ['结算', '按双方约定的结算方式付款。'],
    ],
    foot: ['本合同经需方电子签名确认，仅供演示。'],
  })

const HANDWRITING = `<svg xmlns="http://www.w3.org/2000/svg" width="320" height="144">
<path d="M0 0h320v144H0z" fill="#fff"/><path fill="none" stroke="#1b2230" stroke-width="4" stroke-linecap="round"
d="M30 48l52-8M36 76l42-6M58 42l-4 62M22 108l72-8M122 42c-10 30-12 50-6 60l22-18-10-30 34-8-12 58 30-34
c8 30 22 30 34-24-4 40 2 62 22 44s30-14 62-6"/></svg>`

/** The newest orders first. The signing itself happens at another service. */
const seeded = [
  { signatureStatus: Signature.waiting, signType: 2 },
  { signatureStatus: Signature.signed, signType: 1, consignStatus: 1 },
  { signatureStatus: Signature.signed, signType: 3, consignStatus: RECEIVED },
  { signatureStatus: Signature.withdrawn, signType: 1 },
  { signatureStatus: Signature.signed, signType: 2, consignStatus: 1 },
  { signatureStatus: Signature.signed, signType: 1, consignStatus: RECEIVED },
]

export default defineArea({
  routes: {
    'POST /electronicSignature/getElectronicContractPage': (query: ListQuery, { company }) =>
      paged(contractsOf(company), query, {
        keyword: ['number', 'sourceNo', 'customerName'],
        date: 'insertTime',
      }),

    'GET /electronicSignature/withdrawalOfSignature'({ id }: ById, { company }) {
      // The lines below use `contract` without another check, so they rely on `refuse` not
      // returning.
      const contract = contractsOf(company).find((row) => same(row.id, id)) ?? refuse('合同不存在')
      // Waiting (1) and withdrawn (3) contracts both stop here, so a second withdrawal of the same
      // contract is refused.
      if (contract.status !== Signature.signed) refuse('只有已签单的合同才能撤销')
      if (contract.consignStatus === RECEIVED) refuse('客户已收货，不能撤销')
      // The row found above is a fresh object, so the status goes to the order it came from. The
      // contract stays in the list afterwards, since 3 still passes the filter in `contractsOf`.
      saleOrders.get(company, contract.sourceId).signatureStatus = Signature.withdrawn
    },
  },

  publicRoutes: {
    'GET /contracts/:file': ({ file }: { file: string }) => contractFile(file.replace('.pdf', '')),
    'GET /signatures/sample': () =>
      new Response(HANDWRITING, { headers: { 'content-type': 'image/svg+xml' } }),
  },

  after: ['saleOrders'],
  seed({ company }) {
    // `toReversed` makes a copy, so the order of the array that `confirmed` returned is left
    // alone.
    const orders = saleOrders.confirmed(company).toReversed()
    for (const [index, state] of seeded.entries()) {
      // The six states go to positions 3, 5, 7, 9, 11 and 13, which leaves ordinary orders between
      // them.
      const order = cycle(orders, 3 + index * 2)
      const day = order.createTime.slice(0, 10)
      const isSigned = state.signatureStatus !== Signature.waiting
      // The state is written into the sale order itself, where `contractsOf` later reads the
      // signature and receipt fields.
      Object.assign(order, state)
      // A withdrawn contract counts as signed and keeps its signing time, as withdrawal is open to
      // signed contracts alone. Sign type 2 gets no handwriting image, and the receipt time is
      // filled just for received goods.
      order.electronicContract = {
        signingTime: isSigned ? `${day} 19:05:00` : '',
        receiveTime: state.consignStatus === RECEIVED ? `${day} 20:40:00` : '',
        handwriteImg: isSigned && state.signType !== 2 ? '/api/signatures/sample' : '',
      }
    }
  },

  rights: [
    {
      module: 'saleModule',
      group: 'eContract',
      name: '电子合同',
      actions: ['list', 'revoke'],
      sales: ['list'],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '电子合同',
      icon: 'sign',
      needs: 'eContract.list',
      order: 61,
      route: '/sub-order/pages/eContractList',
    },
  ],
})
