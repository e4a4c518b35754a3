export type { Query, QueryInput } from './address'
export {
  closeOnBack,
  defineContract,
  offer,
  onBackPress,
  onShow,
  MissingOpenerError,
  requireOpener,
  useOpener,
  usePage,
  type Contract,
} from './page'
export {
  findRoute,
  goHome,
  handleBack,
  handleBackKey,
  navigateBack,
  navigateTo,
  openPage,
  preload,
  redirectTo,
  reLaunch,
  switchTab,
  topPageKey,
  type Route,
  type Routes,
} from './stack'
