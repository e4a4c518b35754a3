import type { Routes } from '@/platform/navigation'

const tables = import.meta.glob<Routes>('./features/**/routes.ts', {
  eager: true,
  import: 'default',
})

/** Every page of the app, by its path. */
export const routes: Routes = Object.assign({}, ...Object.values(tables))
