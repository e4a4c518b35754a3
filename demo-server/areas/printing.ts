/** Templates, cloud printers and their jobs. Any stored document can be rendered. */
import type { Equipment } from '@/api/equipment'
import type { PrintJob } from '@/api/template'
import { Collection, defineArea, page, refuse, same } from '../core/index.ts'
import type { ListQuery, Session } from '../core/index.ts'
import { documentHtml } from '../paper/documentHtml.ts'
import { printableOf, type PrintChoices } from '../paper/printable.ts'
import { excelTemplates, layoutOf, printTemplates, thumbnailOf } from '../paper/templates.ts'
import { detailsOf } from './company.ts'

const printers = new Collection<Equipment>('printers')

/**
 * The last step of both print routes. It checks that the chosen printer has the type the route
 * requires and answers with a message; no job is stored or sent to a device.
 */
function accept({ equipmentId }: PrintJob, { company }: Session, type: number) {
  const printer = printers.get(company, equipmentId)
  if (!same(printer.type, type)) refuse('打印机类型不符')
  return `已发送到${printer.name}`
}

export default defineArea({
  routes: {
    ...printers.routes({ list: '/equipment/list' }),
    'POST /template/list': (query: ListQuery, { company }) => ({
      ...page(printTemplates(query.type), query),
      printShowLastDebt: detailsOf(company).printShowLastDebt ?? 0,
    }),
    'POST /exportTemplate/list': (query: ListQuery) => page(excelTemplates(query.type), query),
    'POST /cloudPrint/getTemplateHtml': (
      body: PrintChoices & { templateId: string },
      { company },
    ) => documentHtml(company, layoutOf(body.templateId), body),
    'POST /cloudPrint/order': (job: PrintJob & PrintChoices, session) => {
      // Refuses a document that does not exist.
      printableOf(session.company, job)
      return accept(job, session, 9)
    },
    'POST /cloudPrint/bridgeDriver': (job: PrintJob, session) => {
      // The template literal turns a missing image into the text "undefined", so startsWith can
      // still be called and the request ends in a readable refusal instead of a type error.
      if (!`${job.imageBase64}`.startsWith('data:image/')) refuse('打印图片不能为空')
      return accept(job, session, 15)
    },
  },

  publicRoutes: {
    'GET /template/thumbnail/:layout': ({ layout }: { layout: string }) =>
      thumbnailOf(layoutOf(layout)),
  },

  // One printer of each type that the two print routes ask for, 9 for order and 15 for
  // bridgeDriver, so each route finds a printer that accept lets through.
  seed(session) {
    printers.add(session, { name: '前台针式打印机', type: 9 })
    printers.add(session, { name: '仓库热敏打印机', type: 15 })
  },
})
