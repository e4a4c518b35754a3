/*
 * Holds the state of an export sheet for one side and keeps its template in step with the kind and
 * type. Starting another kind or changing the type sets those fields first, because the template
 * query is built from them. A PDF takes the built-in template at once, while a spreadsheet asks
 * the server. A template handed back through the offered contract also cancels a query still under
 * way.
 */
import { computed, reactive, ref } from 'vue'
import { $api } from '@/api'
import type { Template } from '@/api/template'
import { createTurns } from '@/common/async'
import { dataOf } from '@/common/request'
import { session } from '@/common/session'
import { withLoading } from '@/platform/dialogs'
import { navigateTo, offer } from '@/platform/navigation'
import type { Side } from '../side'
import { exportSides, NO_TEMPLATE, templateType } from './statementExport'
import type { ExportChoice, ExportKind, ExportType } from './statementExport'
import { BUILT_IN_TEMPLATE, templatePicker } from './templateChoice'

/** What is chosen in the export sheet. A template fits one kind and type, and goes with them. */
export function useExportChoice(side: Side) {
  const choice = reactive<ExportChoice>({
    side,
    kind: 'pdf',
    exportTypeE: '4',
    formatType: 'xlsx',
    template: BUILT_IN_TEMPLATE,
    period: ['', ''],
    remark: '',
  })
  const exportTemplateTotal = ref(0)
  const turns = createTurns()

  function selectTemplate(template: Template) {
    turns.cancel()
    choice.template = template
  }
  offer(templatePicker, { selectTemplate })

  /** A spreadsheet starts on the company's first template, with `meanwhile` until it is known. */
  async function resetTemplate(meanwhile: Template) {
    if (choice.kind === 'pdf') return selectTemplate(BUILT_IN_TEMPLATE)
    selectTemplate(meanwhile)
    // Until the answer is in, the total is 0, so a spreadsheet keeps its template choice on offer.
    exportTemplateTotal.value = 0
    // Taken after `selectTemplate`, which cancels turns and would void this one too.
    const isLatest = turns.take()
    const query = { companyId: session.companyId, type: templateType(choice), pageSize: 1 }
    const found = await dataOf($api.template.exportTemplateList.post(query))
    // A newer query, or a template picked meanwhile, wins over this answer.
    if (!isLatest()) return
    choice.template = found?.data?.[0] ?? meanwhile
    exportTemplateTotal.value = Number(found?.total ?? 0)
  }

  async function start(kind: ExportKind) {
    // Starting the same kind again keeps the picked template, unless the type has moved away from
    // '4'.
    if (kind === choice.kind && choice.exportTypeE === '4') return
    Object.assign(choice, { kind, exportTypeE: '4' })
    await resetTemplate(exportSides[side].firstExcelTemplate)
  }

  async function changeType(exportTypeE: ExportType) {
    choice.exportTypeE = exportTypeE
    if (choice.kind === 'pdf') selectTemplate(BUILT_IN_TEMPLATE)
    else await withLoading('切换中', () => resetTemplate(NO_TEMPLATE))
  }

  return {
    choice,
    start,
    changeType,
    hasTemplateChoice: computed(() => choice.kind === 'pdf' || exportTemplateTotal.value !== 1),
    chooseTemplate: () =>
      navigateTo('/sub-finance/chooseTemplate', {
        type: templateType(choice),
        exportType: choice.kind,
      }),
  }
}
