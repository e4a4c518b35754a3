/*
 * Loads, saves and deletes one product for the given edition, whose variant picks the server
 * calls, while callbacks from the editor convert between record and form. useStoredRecord holds
 * the record and its form; after a save or a deletion the list page beneath, if there is one, is
 * told to update. Two side paths write into the same record: the unit watch and the supplier
 * picker.
 */
import { watch } from 'vue'
import { $api } from '@/api'
import type { Named } from '@/api/types/common'
import type { ColorCard, Product, ProductBody } from '@/api/types/product'
import { supplierPicker } from '@/common/contracts/partners'
import { editions, type Edition } from '@/common/edition'
import { dataOf, succeeded } from '@/common/request'
import { session } from '@/common/session'
import { useStoredRecord } from '@/common/useStoredRecord'
import type { Id } from '@/common/values'
import { useCategories, useUnits } from '@/lists'
import { showModal, toast, toastSuccess, withLoading } from '@/platform/dialogs'
import { offer, useOpener, usePage } from '@/platform/navigation'
import { productList } from '../contracts'

interface ProductRecordOptions<Form> {
  edition: Edition
  // For a page that has asked for these already.
  opened?: Product
  unitList?: ReturnType<typeof useUnits>
  blank: () => Form
  read: (record: Product) => Form
  problem: (form: Form) => string | false | undefined
  toBody: (form: Form) => ProductBody | ColorCard
  /** Gives a new product the company's first unit. */
  setStockUnit: (form: Form, unit: Named) => void
}

/**
 * The fields that the code below reads or sets on a form, whatever its edition.
 */
type Essentials = Partial<Pick<Product, 'id' | 'stockUnitId' | 'supplierId' | 'supplierName'>>

export function loadProduct(edition: Edition, id: Id) {
  const query = { companyId: session.companyId, id }
  return dataOf($api.product.remote(`get.${editions[edition].variant}`, query))
}

/** Loading, saving and deleting a product, with the lists that every editor offers. */
export function useProductRecord<Form extends Essentials>(options: ProductRecordOptions<Form>) {
  const { variant } = editions[options.edition]
  const { remote } = $api.product
  const page = usePage()
  const listBelow = useOpener(productList)
  let { opened } = options

  const { record, form } = useStoredRecord<Form>({
    id: page.query.id,
    blank: options.blank,
    async load(id) {
      // The page's own copy serves the first load only. Clearing it makes the reload after a save
      // fetch the record from the server.
      const stored = opened ?? (await loadProduct(options.edition, id))
      opened = undefined
      return options.read(stored)
    },
    problem: options.problem,
    add: (sent) => remote(`add.${variant}`, options.toBody(sent), true),
    update: (sent) => remote(`update.${variant}`, options.toBody(sent), true),
    async onSaved() {
      listBelow?.updateList()
      // The server has given new SKUs their ids; without them the next save would add them again.
      // The overlay keeps the user from making edits that the arriving record would replace.
      await withLoading('加载中...', () => form.reload({ quiet: true }))
      toast('操作成功')
    },
  })

  const remove = form.guard(async () => {
    const { id } = record.value
    // A product that was never saved has no id, and then not even the question is asked.
    if (!id || !(await showModal({ title: '是否删除这个商品' }))) return
    // A failed request keeps the page open and the list as it is.
    if (!succeeded(await remote(`oper.${variant}`, { ids: [id], status: 0 }, true))) return
    toastSuccess('操作成功')
    listBelow?.updateList()
    await page.closeAfter(1000)
  })

  const unitList = options.unitList ?? useUnits()
  // Runs at once too, because a list passed in by the page may already be filled.
  watch(
    unitList,
    (rows) => {
      const first = rows?.[0]
      // An existing product is recognised by the page's id, not by its record, which is still
      // blank while it loads and would otherwise be given the first unit.
      const needsUnit = !page.query.id && !record.value.stockUnitId
      if (first && needsUnit) options.setStockUnit(record.value, first)
    },
    { immediate: true },
  )

  offer(supplierPicker, {
    selectSupplier: ({ id, name }) =>
      Object.assign(record.value, { supplierId: id, supplierName: name }),
  })

  return { record, form, remove, unitList, fullList: useCategories() }
}
