// Prints what it measures beside the targets of docs/performance.md: all of it, or the parts given.
//   npm run bench -- taps heap
import { availableParallelism, cpus, loadavg } from 'node:os'
import { BUDGET_KB, launchSize } from '../scripts/launchSize.mjs'
import { measureHeap } from './heap.ts'
import { measureKeys } from './keys.ts'
import { measureLatency } from './latency.ts'
import { measureList } from './list.ts'
import { buildApp, startPhones } from './phone.ts'
import { PHONE_SCORE } from './score.ts'
import { markdownOf, times, type Row } from './table.ts'
import { measureTaps } from './taps.ts'

/**
 * The keys are the names accepted on the command line, and their order is the order of measuring:
 * "heap taps" still runs taps first.
 */
const PARTS = {
  taps: measureTaps,
  latency: measureLatency,
  keys: measureKeys,
  list: measureList,
  heap: measureHeap,
}

const wanted = process.argv.slice(2)
/**
 * Checked before the build, so that a mistyped name fails at once.
 */
const unknown = wanted.find((name) => !(name in PARTS))
if (unknown) throw new Error(`"${unknown}" is none of: ${Object.keys(PARTS).join(', ')}`)

/**
 * The size is reported whichever parts are asked for. The build has to come before startPhones,
 * whose server serves its output.
 */
const { total } = launchSize(await buildApp())
const rows: Row[] = [
  {
    measure: 'scripts and styles up to the login page',
    target: `at most ${BUDGET_KB} KB gzipped`,
    measured: `${total.toFixed(1)} KB`,
    met: total <= BUDGET_KB,
  },
]

const phones = await startPhones()
try {
  for (const [name, measure] of Object.entries(PARTS)) {
    if (wanted.length > 0 && !wanted.includes(name)) continue
    // Progress goes to stderr, which leaves only the report on stdout.
    console.error(`Measuring ${name} …`)
    rows.push(...(await measure(phones)))
  }
} finally {
  // Runs even when a part throws, so the browser and the server do not stay behind. The error then
  // ends the run without a table.
  await phones.stop()
}

const machine = `${availableParallelism()} cores (${cpus()[0]?.model})`
const { version, score, slowdown } = phones
/**
 * A phone can only be slowed down, never sped up, so a machine that scores below 1000 gets "?"
 * instead of verdicts.
 */
const isFastEnough = score >= PHONE_SCORE
console.log(`\n${markdownOf(rows, isFastEnough)}\n`)
console.log(`Chromium ${version} on ${machine}, load average ${loadavg()[0]!.toFixed(1)}.`)
console.log(
  isFastEnough
    ? `Its score of ${Math.round(score)} is slowed down ${times(slowdown)} to a mid-range phone's ${PHONE_SCORE}.`
    : `Its score is ${Math.round(score)}, and a mid-range phone's ${PHONE_SCORE}: it is too slow for a verdict.`,
)
