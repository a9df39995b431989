import { setSession, TaproSdk } from '@/client'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.web'
import { okAsync, type StaticEventContext } from '@/domain/kernel'
import { median } from './measurement'
import { runBareEngine } from './runBareEngine'

/** Runs in a page, with the client as the application starts it on a new handset. */
async function synchronise(user: StaticEventContext, accessToken: string) {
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
  const first = await timeOfSync()
  const pause = endWatch()
  const idle: number[] = []
  while (idle.length < 15) idle.push((await timeOfSync()).time)

  const texts: string[] = []
  for (const type of Object.keys(first.stats)) {
    const rows = await entities.fetchMany(type, user, {})._unwrapOrThrow()
    texts.push(...rows.map(({ serializedProps }) => serializedProps))
  }
  const bare = await runBareEngine(texts)
  return { first: first.time, pause, idle: median(idle), bare: bare.together }
}

async function timeOfSync() {
  const startedAt = performance.now()
  const { stats } = await TaproSdk.client.sync()._unwrapOrThrow()
  return { stats, time: performance.now() - startedAt }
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
