import { shallowReactive } from 'vue'
import { flagNames, type FlagName } from './flagNames'

/** The list-refresh flags: a raised flag tells a list that its rows are stale. */
export function updateListModule() {
  const lowered = Object.fromEntries(flagNames.map((name) => [name, false]))
  const updateList = shallowReactive(lowered as Record<FlagName, boolean>)

  return {
    updateList,
    setStatusList({ name, state }: { name: FlagName; state: boolean }) {
      updateList[name] = state
    },
    setStoreList: (state: boolean) => void (updateList.storeList = state),
    setEmployeeList: (state: boolean) => void (updateList.employeeList = state),
  }
}
