/** What a test can do to its own world. */
import type { Settings } from './company.ts'
import { refuse } from './refusal.ts'
import type { PlannedFailure, World } from './world.ts'

interface Target {
  username: string
}

const companyOf = (world: World, username: string) =>
  (world.find(username) ?? refuse(`No account "${username}"`)).company

/**
 * Each key becomes a path, as in `/__test/fail-next`, and the world is the one that the caller's
 * cookie picks.
 */
export const controls: Record<string, (body: never, world: World) => unknown> = {
  'expire-tokens': (_, world) => world.tokens.clear(),
  'set-password': ({ username, password }: Target & { password: string }, world) =>
    world.setPassword(username, password),
  'fail-next': (failure: PlannedFailure, world) => void world.failures.push(failure),
  configure: (
    body: Target & Partial<Record<'config' | 'showStatus' | 'profile', Settings>>,
    world,
  ) => {
    // Only the keys sent are replaced, and a part left out changes nothing, because
    // `Object.assign` skips undefined.
    const company = companyOf(world, body.username)
    Object.assign(company.config, body.config)
    Object.assign(company.showStatus, body.showStatus)
    Object.assign(company.profile, body.profile)
  },
  // Gives the rows as stored, without the derived fields of `view`; a name with no table gives an
  // empty list.
  records: ({ username, collection }: Target & { collection: string }, world) =>
    companyOf(world, username).tables.get(collection) ?? [],
}
