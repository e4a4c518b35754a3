/*
 * Types the launch size measurement, which takes whatever Vite's `build` resolves to.
 */
import type { build } from 'vite'

export const BUDGET_KB: number

export function launchSize(built: Awaited<ReturnType<typeof build>>): {
  sizes: { fileName: string; kb: number }[]
  total: number
}
