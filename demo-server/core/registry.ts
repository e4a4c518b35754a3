import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import type { Area } from './area.ts'

/** Every area by file name, each after those that it names in `after`. */
export const areas = new Map<string, Area>()

export async function loadAreas() {
  const folder = join(import.meta.dirname, '../areas')
  const found = new Map<string, Area>()
  for (const file of readdirSync(folder).sort()) {
    if (!/^[\w-]+\.ts$/.test(file)) continue
    const module = (await import(join(folder, file))) as { default: Area }
    found.set(file.slice(0, -'.ts'.length), module.default)
  }

  function place(name: string, waiting: string[]) {
    const area = found.get(name)
    if (!area) throw new Error(`No area "${name}" (needed by "${waiting.at(-1)}")`)
    if (waiting.includes(name)) throw new Error(`Seeds wait for each other: ${waiting.join(', ')}`)
    if (areas.has(name)) return
    for (const earlier of area.after ?? []) place(earlier, [...waiting, name])
    areas.set(name, area)
  }
  // Any seed may rely on the employees, the stores and the configuration.
  for (const name of ['configuration', 'staff', ...found.keys()]) place(name, [])
}
