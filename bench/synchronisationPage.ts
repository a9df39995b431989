import { setSession, TaproSdk } from '@/client'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.web'
import { okAsync, type StaticEventContext } from '@/domain/kernel'
import { median } from './measurement'
import { runBareEngine } from './runBareEngine'

/** Runs in a page, with the client as the application starts it on a new handset. */
async function synchronise(user: StaticEventContext, accessToken: string, barrels: number) {
  TaproSdk.init({
    baseUrl: location.origin,
    version: 'bench',
    sqlDriver: createSqliteDriver(),
    keyValueStore: { read: () => okAsync({}), write: () => okAsync(), remove: () => okAsync() },
    onTokenRenewed() {},
    onSessionClosed() {},
    onBlockedWrite() {},
  })
  setSession(accessToken)
  TaproSdk.setEventContext(user)
  const { entities } = TaproSdk.storage
  await entities.ready()

  const endWatch = watchPauses()
  const first = await timeOfSync(barrels)
  const pause = endWatch()
  const idle: number[] = []
  while (idle.length < 15) idle.push(await timeOfSync(0))

  const rows = await entities.fetchMany('Barrel', user, {})._unwrapOrThrow()
  const bare = await runBareEngine(rows.map(({ serializedProps }) => serializedProps))
  return { first, pause, idle: median(idle), bare: bare.together }
}

async function timeOfSync(barrels: number): Promise<number> {
  const startedAt = performance.now()
  const { stats } = await TaproSdk.client.sync()._unwrapOrThrow()
  const time = performance.now() - startedAt
  if ((stats.Barrel ?? 0) !== barrels) throw new Error(`${stats.Barrel} barrels came in place of ${barrels}`)
  return time
}

/** Asks for a turn again and again. Gives the function that ends it and tells the longest wait: a tap waits as long. */
function watchPauses(): () => number {
  let longest = 0
  let lastTurn = performance.now()
  const takeTurn = () => {
    const now = performance.now()
    longest = Math.max(longest, now - lastTurn)
    lastTurn = now
  }
  const timer = setInterval(takeTurn)
  return () => {
    takeTurn()
    clearInterval(timer)
    return longest
  }
}

declare global {
  var synchroniseHere: typeof synchronise
}
globalThis.synchroniseHere = synchronise
