/** What a mobile network adds to the opening of a stored order. */
import { rows } from '../e2e/support/lists.ts'
import { on, ORDER, ORDER_LIST } from './pages.ts'
import type { Phone, Phones } from './phone.ts'
import { median, rest, timeTap } from './stopwatch.ts'
import { ms, type Row } from './table.ts'

const LATENCY_MS = 150
const ROUND_TRIPS = 1.3
const LAPS = 7

async function openStoredOrder(phone: Phone, latency: number) {
  const { app, devTools } = phone
  // -1 leaves the throughput unlimited, so that latency is all that differs between the laps.
  const line = { offline: false, latency, downloadThroughput: -1, uploadThroughput: -1 }
  await devTools.send('Network.emulateNetworkConditions', line)
  await rest(app)
  const lap = await timeTap(phone, rows(app).first().locator('h3'), on(ORDER, 'article'))
  // Lets the order finish loading and returns to the list, where the next lap looks for its first
  // row.
  await app.settled()
  await app.back()
  return lap
}

export const measureLatency = (phones: Phones) =>
  phones.use('textile', async (phone): Promise<Row[]> => {
    await phone.devTools.send('Network.enable')
    await phone.app.open(ORDER_LIST)
    // The page's code is on the phone, so it is fetched before the clock runs.
    await openStoredOrder(phone, 0)

    const near: number[] = []
    const far: number[] = []
    // Near and far take turns, so a slow spell of the machine falls on both.
    for (let lap = 0; lap < LAPS; lap++) {
      near.push(await openStoredOrder(phone, 0))
      far.push(await openStoredOrder(phone, LATENCY_MS))
    }
    // The difference in time becomes a number of round trips: 280 ms against 100 ms is 180 / 150 =
    // 1.2, within the target of 1.3.
    const roundTrips = (median(far) - median(near)) / LATENCY_MS
    return [
      {
        measure: `stored order at ${LATENCY_MS} ms latency`,
        target: `at most ${ROUND_TRIPS} round trips more`,
        measured: `${ms(median(far))}; ${roundTrips.toFixed(2)} more than ${ms(median(near))}`,
        met: roundTrips <= ROUND_TRIPS,
      },
    ]
  })
