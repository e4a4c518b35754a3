/** After a run of all journeys, `npx node e2e/unvisited.ts` names the routes that none showed. */
import { globSync, readFileSync } from 'node:fs'
import { routes } from './support/routes.ts'

const visited = new Set(
  globSync('.cache/e2e-results/*/visited.txt').flatMap((file) =>
    readFileSync(file, 'utf8').split('\n'),
  ),
)
const unvisited = routes.filter((route) => !visited.has(route))

if (unvisited.length > 0) {
  console.error(`No journey showed:\n${unvisited.join('\n')}`)
  process.exitCode = 1
}
