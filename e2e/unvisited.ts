/** After a run of all journeys, `npx node e2e/unvisited.ts` names the routes that none showed. */
import { globSync, readFileSync } from 'node:fs'
import { routes } from './support/routes.ts'

const visited = new Set(
  globSync('.cache/e2e-results/*/visited.txt').flatMap((file) =>
    readFileSync(file, 'utf8').split('\n'),
  ),
)
const unvisited = routes.filter((route) => !visited.has(route))

console.log([...unvisited, `${unvisited.length} of ${routes.length} routes unvisited`].join('\n'))
process.exitCode = unvisited.length > 0 ? 1 : 0
