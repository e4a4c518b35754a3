/** Sales declarations. What has been converted follows from the picking notes and demands made. */
import type { CommissionChange, DemandRequest, DistributionRequest } from '@/api/declaration'
import type { PreOrderIds } from '@/api/salePreOrder'
import type { ById } from '@/api/types/common'
import type { Declaration, DeclarationItem } from '@/api/types/declaration'
import type { Id, Numeric } from '@/common/values'
import {
  Collection,
  cycle,
  daysAgo,
  defineArea,
  DocumentKind,
  groupBy,
  isId,
  minus,
  page,
} from '../core/index.ts'
import { refuse, same, Status, sum } from '../core/index.ts'
import type { Company, ListQuery, Session, Stored } from '../core/index.ts'
import { seededLine } from '../seeds/lines.ts'
import { completeGoods, viewGoods } from '../trade/goods.ts'
import { depositPostings } from '../trade/money.ts'
import { customers, pickupPersons } from './partners.ts'
import { pickingNotes } from './pickingNotes.ts'
import { employees, stores } from './staff.ts'
import { warehouses } from './warehouses.ts'

/**
 * Two marks that cannot be derived from notes or demands. closed affects only the conversion
 * status, while forced brings saleQuantity to 0 and leaves that status alone.
 */
interface Filed extends Declaration {
  /** The conversion into picking notes was completed by hand. */
  closed?: boolean
  /** Nothing counts as open any more. */
  forced?: boolean
}

/**
 * Each conversion adds rows of its own. A declaration line may therefore have several, and its
 * demanded quantity is their sum.
 */
const demands = new Collection<{ itemId: Id; purchaseCount: Numeric }>('purchaseDemands')

const demanded = (company: Company, line: DeclarationItem) =>
  sum(demands.where(company, { itemId: line.id }), (part) => part.purchaseCount)

/**
 * Works out the conversion progress from the picking notes and demands on each call instead of
 * storing it. sourceId links a note to its declaration, and sourceItemId links a note's item to
 * its line.
 */
function view(declaration: Stored<Filed>, company: Company) {
  const goods = viewGoods(declaration, company)
  const notes = pickingNotes.where(company, { sourceId: declaration.id })
  const picked = notes.flatMap((note) => note.items ?? [])
  // Only confirmed declarations that were not forced have an open quantity; for others
  // saleQuantity is 0.
  const isOpen = declaration.status === Status.confirmed && !declaration.forced

  // For a line of 100 with note items of 30 and 20, alreadyDistributionCount is 50 and
  // saleQuantity 50. It is placeCount that counts, the quantity ordered, so a line is converted as
  // soon as the note exists, before any cloth is picked.
  const items = ((goods.items ?? []) as DeclarationItem[]).map((line) => {
    const parts = picked.filter(({ sourceItemId }) => same(sourceItemId, line.id))
    const count = sum(parts, (part) => part.placeCount)
    return {
      ...line,
      productTypeName: line.productType$,
      alreadyDistributionCount: count,
      alreadyDistributionPieces: sum(parts, (part) => part.placePieces),
      saleQuantity: isOpen ? minus(line.totalCount, count) : 0,
    }
  })

  // Comparing with <= 0 lets a line that exceeds its quantity count as done. The closed mark
  // settles the matter without looking at the lines.
  const isPicked =
    declaration.closed ||
    items.every((line) => minus(line.totalCount, line.alreadyDistributionCount) <= 0)
  // 1 is not started, 2 partly and 3 fully converted. Having no notes is tested first, so closed
  // shows only once there is a note. The label is found at picking - 1.
  const picking = notes.length === 0 ? 1 : isPicked ? 3 : 2
  const isDemanded = items.every((line) => minus(line.totalCount, demanded(company, line)) <= 0)
  // The codes do not follow progress: 0 is nothing demanded, 1 all and 2 a part. A single line of
  // 100 with 40 demanded gives 2. Testing for some demand first also keeps a declaration without
  // lines at 0, where every() alone would be true.
  const isFinish = items.some((line) => demanded(company, line) > 0) ? (isDemanded ? 1 : 2) : 0
  return {
    ...goods,
    items,
    saleDistributionId: notes[0]?.id ?? '0',
    saleDistributionIds: notes.map(({ id }) => id),
    convertSaleDistributionStatus: picking,
    convertSaleDistributionStatus$: ['待转配货', '部分转配货', '已转配货'][picking - 1],
    isFinish,
    finishType: ['', '已转采购需求', '部分转采购需求'][isFinish],
  }
}

const declarations = new DocumentKind<Filed>('declarations', {
  title: '销售报单',
  prefix: 'BD',
  typeCode: 37,
  flowKey: 'saleDeclarationOrder',
  date: 'orderTime',
  totals: {
    grandTotalCount: 'totalCount',
    grandTotalPieces: 'totalPieces',
    grandTotalPrice: 'totalPrice',
  },
  // Either a known customer or a typed name is enough. The goods are completed only after this
  // check.
  beforeSave(declaration, session) {
    if (!isId(declaration.customerId) && !declaration.customerName) refuse('请选择客户')
    completeGoods(declaration, session)
  },
  view,
  postings: depositPostings,
})

/**
 * Guards the conversion paths: a declaration in any other status is refused. The view is spread
 * over the stored fields, so callers see the line quantities already converted.
 */
function confirmed(company: Company, id: unknown) {
  const declaration = declarations.get(company, id)
  if (declaration.status !== Status.confirmed) refuse('只有已保存的报单才能转单')
  return { ...declaration, ...view(declaration, company) }
}

const convertibleLines = (company: Company, id: Id) =>
  confirmed(company, id).items.map((line) => ({
    ...line,
    id,
    itemId: line.id,
    alreadyCount: line.alreadyDistributionCount,
    alreadyPieces: line.alreadyDistributionPieces,
    alreadyDemandCount: demanded(company, line),
  }))

/** Makes one open picking note for each declaration. Nothing is made unless every line can be. */
function toPickingNotes({ warehouseId, items }: DistributionRequest, session: Session) {
  // A part counts if either its count or its pieces is above zero. Missing values become NaN, fail
  // both comparisons and are dropped.
  const wanted = items.filter(({ count, pieces }) => Number(count) > 0 || Number(pieces) > 0)
  if (wanted.length === 0) refuse('没有可转的数量')

  // The parts of one declaration share an orderId, so the first part is enough to find it. This
  // step only builds the notes, and a refusal within it comes before any has been entered.
  const notes = groupBy(wanted, ({ orderId }) => orderId).map((parts) => {
    const declaration = confirmed(session.company, parts[0].orderId)
    const lines = parts.map(({ itemId, count, pieces }) => {
      const line = declaration.items.find(({ id }) => same(id, itemId)) ?? refuse('报单项不存在')
      // With 100 declared and 60 converted, 40 more gives 0 and passes, while 50 gives -10 and is
      // refused.
      if (minus(line.totalCount, line.alreadyDistributionCount, count) < 0)
        refuse('转单数量不能大于待转数量')
      // Copies named fields only, so the line's own id and its totals do not slip into the note's
      // item.
      const { productId, colorId, skuId, unitId, unitPrice, picture, attachId } = line
      const { customerRequire, boxRequire } = line
      const goods = {
        productId,
        colorId,
        skuId,
        unitId,
        unitPrice,
        picture,
        attachId,
        clothType: 1,
        customerRequire,
        boxRequire,
      }
      // The requested amounts become the ordered quantity; pieces may be missing and then count as
      // 0.
      const ordered = { placeCount: Number(count), placePieces: Number(pieces ?? 0) }
      // No cloth has been picked yet, so the roll list is empty and the actual totals are 0, apart
      // from the ordered quantity above.
      const unpicked = { cloth: [], totalCount: 0, totalPieces: 0 }
      // sourceItemId is what view() later matches to count this quantity as converted.
      return { ...goods, ...ordered, ...unpicked, warehouseId, sourceItemId: itemId }
    })
    // The declaration calls its employee salesman, whereas the note uses businessId and
    // businessName; the destructuring renames them.
    const {
      customerId,
      customerName,
      salesman: businessId,
      salesmanName: businessName,
      deliveryTime,
      noticeSend,
    } = declaration
    const header = { customerId, customerName, businessId, businessName, deliveryTime, noticeSend }
    // The note has a date of its own.
    const source = { ...declarations.source(declaration), orderTime: undefined }
    return { ...source, ...header, warehouseId, items: lines }
  })
  for (const note of notes) pickingNotes.enter(session, note)
}

/**
 * The request carries only a line id, so the lines of all declarations are searched. The line is
 * changed in place, without running the declaration's save steps.
 */
function updateCommission({ id, commissionPrice }: CommissionChange, { company }: Session) {
  const lines = declarations.rows(company).flatMap(({ items = [] }) => items)
  Object.assign(lines.find((line) => same(line.id, id)) ?? refuse('报单项不存在'), {
    commissionPrice,
  })
}

const PAGES = '/sub-order/pages'

export default defineArea({
  routes: {
    ...declarations.routes({
      list: '/saleDeclaration/list',
      totals: '/saleDeclaration/TotalCount',
      detail: '/saleDeclaration/detail',
      save: '/saleDeclaration/insertOrUpdate',
      revoke: '/saleDeclaration/revoke',
      remove: '/saleDeclaration/del',
    }),
    'POST /saleDeclaration/item/simpleList': (query: ListQuery, { company }) =>
      page(
        declarations
          .lines(company, query)
          .map((row) => ({ ...row, saleDeclarationId: row.orderId })),
        query,
      ),
    'POST /saleDeclaration/approvalContent': ({ ids }: PreOrderIds, { company }) =>
      ids.flatMap((id) => convertibleLines(company, id)),
    'GET /saleDeclaration/demand': ({ id }: ById, { company }) => convertibleLines(company, id),
    'POST /saleDeclaration/toSaleDistributionInBatches': toPickingNotes,
    'POST /saleDeclaration/toDemand': ({ purchaseItems }: DemandRequest, session) => {
      for (const part of purchaseItems) demands.add(session, part)
    },
    'POST /saleDeclaration/updateBatchStatus': (body: { saleDeclarationId: Id }, session) =>
      declarations.mark(session, body.saleDeclarationId, { closed: true }, '完成转单'),
    'POST /saleDeclaration/forceCompletion': ({ id }: ById, session) =>
      declarations.mark(session, id, { forced: true }, '强制完成'),
    'POST /saleDeclaration/updateCommission': updateCommission,
  },

  after: ['pickingNotes'],
  // Only the textile edition gets declarations, the same edition that the rights and menu entries
  // name.
  seed(session) {
    const { company } = session
    if (company.edition !== 'textile') return
    for (const employee of employees.rows(company)) Object.assign(employee, { commissionRatio: 2 })

    for (const index of [0, 1, 2]) {
      const customerId = cycle(customers.rows(company), index).id
      const [merchant] = pickupPersons.where(company, { customerId })
      const items = [index, index + 3].map((position) => {
        const { cloth: _rolls, ...line } = seededLine(company, position, false)
        return { ...line, commissionPrice: 2, minUnitPrice: 0, boxRequire: '卷装，外套胶袋' }
      })
      // Order times fall 5, 4 and 3 days back. A negative daysAgo lies ahead, so deliveries are
      // due in 3, 4 and 5 days. The third stays open and cannot be converted yet.
      declarations.enter(session, {
        status: index === 2 ? Status.open : Status.confirmed,
        createTime: daysAgo(5 - index),
        orderTime: daysAgo(5 - index).slice(0, 16),
        deliveryTime: daysAgo(-3 - index).slice(0, 16),
        customerId,
        authMerchantId: merchant?.id ?? '',
        authMerchantName: merchant?.name ?? '',
        salesman: cycle(employees.rows(company), index).id,
        storeId: stores.rows(company)[0]?.id,
        warehouseId: warehouses.rows(company)[0]?.id,
        noticeSend: index === 1,
        receives: [],
        receivePrice: 0,
        items,
      })
    }
  },

  rights: [
    {
      module: 'saleModule',
      group: 'saleDeclaration',
      name: '销售报单',
      editions: ['textile'],
      actions: ['list', 'add', 'edit', 'del', 'turn'],
    },
    {
      module: 'purchaseModule',
      group: 'purDemandOrder',
      name: '采购需求',
      editions: ['textile'],
      actions: ['edit', 'turn'],
    },
  ],
  menus: [
    {
      module: 'saleModule',
      name: '销售报单',
      icon: 'description-o',
      route: { textile: `${PAGES}/declarationList` },
      needs: 'saleDeclaration.list',
      order: 26,
    },
    {
      module: 'saleModule',
      name: '报单明细',
      icon: 'notes-o',
      route: { textile: `${PAGES}/declarationItemList` },
      needs: 'saleDeclaration.list',
      order: 27,
    },
  ],
})
