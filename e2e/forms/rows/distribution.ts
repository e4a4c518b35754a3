/*
 * Describes the way of goods out of the warehouse: a picking note is written, its lines are picked
 * by hand or by scan, and the note is shipped. Only the first form creates a record; the others
 * work on notes and lines that the demo data must already hold in the right state.
 */
import type { PickingLine } from '@/api/saleDistribution'
import { choosePicture } from '../../support/devices'
import { chooseGoods, typeRolls } from '../../support/lines'
import { rows } from '../../support/lists'
import { addLine, chooseParty } from '../documentSteps'
import { HOSTILE, recordsOf, type Form } from '../form'

const PAGES = '/sub-stockenter/pages'

export default [
  {
    name: 'picking note',
    page: `${PAGES}/sub/saleDistributionDetail`,
    async fill(app) {
      await chooseParty(app, '客户')
      await addLine(app, '添加单项', async () => {
        await chooseGoods(app, '全棉府绸', '藏青')
        await typeRolls(app, 25.5, 30)
      })
      await app.field('备注').fill(HOSTILE)
    },
    button: '暂存',
    asks: true,
    save: '/saleDistribution/insertOrUpdate',
    collection: 'pickingNotes',
    stored: {
      detail: '/saleDistribution/detail',
      // Such a note is opened as it is, without the `unlock` step that `storedAt` would bring.
      editable: ({ status }) => status === 2,
      changes: { warehouseId: 'each line names its warehouse, and the header goes with "0"' },
    },
  },
  {
    name: 'line picked by hand',
    page: `${PAGES}/distributionItemList`,
    async fill(app) {
      await rows(app, '待配货').first().click()
      await app.at(`${PAGES}/distributionItemDetail`)
      await typeRolls(app, 12.5)
    },
    button: '确定',
    save: '/saleDistributionItem/distribution',
  },
  {
    name: 'line picked by scan',
    page: `${PAGES}/saleDistributionList2`,
    async fill(app) {
      const notes = await recordsOf(app, 'textile', 'pickingNotes')
      const lines = notes.flatMap(({ items }) => items as PickingLine[])
      const line = lines.find(({ distributionState }) => distributionState === 1)
      const lots = await recordsOf(app, 'textile', 'stockLots')
      // A scan has to name a roll of the line's own goods with something left on it.
      const rolls = lots.filter(({ skuId, num }) => skuId === line?.skuId && Number(num) > 0)
      await app.open(`${PAGES}/saleDistribution2`, { id: line?.id ?? '' })
      // One scan for each roll the line lists: two entries in `cloth` take two lots. `||` rather
      // than `??` makes an empty list count as one as well.
      for (const { id } of rolls.slice(0, line?.cloth?.length || 1)) {
        // The scan arrives as keystrokes, and the line break ends the code.
        await app.page.keyboard.type(`T|${id}\n`)
      }
    },
    button: '确认配货',
    save: '/saleDistributionItem/distribution',
  },
  {
    name: 'note shipped',
    page: `${PAGES}/shipmentsList`,
    async fill(app) {
      await app.tap('发货完成')
      await choosePicture(app, () => app.field('添加送货图片').click())
    },
    button: '确定',
    save: '/saleDistribution/state4Sent',
  },
] satisfies Form[]
