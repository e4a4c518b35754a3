/*
 * Loads the records of the configuration page tab by tab and saves the one on view. The outline
 * fetches the pay types and the tab titles, while showTab fetches a tab's record on its first
 * visit and puts it in a map by module type. curConfig joins the two, and save does nothing until
 * both are there. A failed outline and failed tabs are tracked apart and merged only for the
 * current tab.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { $api } from '@/api'
import type { DictEntry } from '@/api/dict'
import type { CompanyConfig, ModuleType, ShowStatus } from '@/api/types/companyConfig'
import { useWriteGuard } from '@/common/async'
import { loadConfig, loadShowForm } from '@/common/companyConfig'
import { reportError } from '@/common/errors'
import { rowsOf, succeeded } from '@/common/request'
import { session } from '@/common/session'
import { useLoaded } from '@/common/useLoaded'
import { toast } from '@/platform/dialogs'
import { configBody, readConfig, tabsOf } from './configRecord'

/** The tabs of the configuration page. Each keeps its own record, unsaved edits included. */
export function useConfigTabs() {
  const { companyId } = session
  const curModule = ref<ModuleType>(1)
  // A reactive map hands out reactive records, so an edit made through curConfig lands in the
  // stored record and survives a change of tab.
  const companyConfigs = reactive(new Map<ModuleType, CompanyConfig>())
  const failedTabs = reactive(new Set<ModuleType>())
  const showForm = shallowRef<ShowStatus>({})
  const stmtDiyList = shallowRef<DictEntry[]>()
  const { busy: saving, guard } = useWriteGuard()

  const outline = useLoaded(async () => {
    // The page works without these two.
    loadShowForm().then((flags) => (showForm.value = flags), reportError)
    // Until this arrives the list is undefined rather than empty, and a save sends the record's
    // own accStmtDiys. An empty list would send none.
    rowsOf($api.dict.stmtDiy.get()).then((fields) => (stmtDiyList.value = fields), reportError)

    // Not awaited, so the first record loads alongside the two queries below; showTab handles a
    // failed load itself.
    void showTab(1)
    const [payTypes, modules] = await Promise.all([
      rowsOf($api.dict.payType.get({ isAll: true })),
      rowsOf($api.companyConfig.getFuncModules.get({ companyId })),
    ])
    return { payTypes, configTitles: tabsOf(modules) }
  })

  // A record is not shown before the pay types, without which it cannot be saved.
  const curConfig = computed(() => outline.data && companyConfigs.get(curModule.value))

  async function showTab(moduleType: ModuleType) {
    // The tab changes before its record is there, and curConfig stays undefined until it arrives.
    curModule.value = moduleType
    if (companyConfigs.has(moduleType)) return
    failedTabs.delete(moduleType)
    try {
      const answer = await loadConfig(moduleType)
      // A second answer for the tab must not wipe what was edited since the first.
      if (!companyConfigs.has(moduleType)) companyConfigs.set(moduleType, readConfig(answer ?? {}))
    } catch (error) {
      // Noted under the tab that was asked for, since another may be on view by now.
      failedTabs.add(moduleType)
      reportError(error)
    }
  }

  const save = guard(async () => {
    if (!curConfig.value || !outline.data) return
    // The body and the module type below are read in one step before anything is awaited, so
    // changing tabs during the request cannot send one tab's record under another's code.
    const body = configBody(curConfig.value, outline.data.payTypes, stmtDiyList.value)
    const request = $api.companyConfig.update.post({
      companyId,
      moduleType: curModule.value,
      ...body,
    })
    if (succeeded(await request)) toast('更新成功', 1000)
  })

  return {
    curModule,
    curConfig,
    showForm,
    stmtDiyList,
    saving,
    showTab,
    save,
    configTitles: computed(() => outline.data?.configTitles ?? []),
    payAllList: computed(() => outline.data?.payTypes ?? []),
    failed: computed(() => outline.status === 'failed' || failedTabs.has(curModule.value)),
    // Once the outline is there, only the record can be missing, so that alone is fetched again.
    retry: () => (outline.data ? showTab(curModule.value) : outline.reload()),
  }
}
