import { globSync, readFileSync } from 'node:fs'

/** The path of every page of the app. */
export const routes = globSync('src/features/**/routes.ts')
  .sort()
  .flatMap((file) => readFileSync(file, 'utf8').match(/(?<=^ {2}')\/[\w/-]+(?=':)/gm) ?? [])
