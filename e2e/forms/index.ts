/** The table of forms: the rows of every file in `rows/`. */
import { readdirSync } from 'node:fs'
import type { Form } from './form'

const files = readdirSync(new URL('rows', import.meta.url)).sort()
const tables: { default: Form[] }[] = await Promise.all(
  files.map((file) => import(`./rows/${file}`)),
)

export const forms = tables.flatMap((table) => table.default)
