import { observable } from '@/app/platform/observable'
import { BarrelLockFailed } from '@/client'
import { AsyncBarrelCollection, Barrel } from '@/domain/collection'
import { asyncResult, err, ok, Queue, ResultAsync, RuntimeError, recordTogether } from '@/domain/kernel'

/** What to do with a barrel that is read while it is listed. */
export const BarrelDoubleScanAction = { Keep: 'keep', Remove: 'remove', Change: 'change' } as const
export type BarrelDoubleScanAction = (typeof BarrelDoubleScanAction)[keyof typeof BarrelDoubleScanAction]

export type ScanListOptions = {
  /** Whether a barrel may join, as a rule a dry run of what is done with the list in the end. */
  accept: (barrel: Barrel) => ResultAsync<unknown>
  /** For now no barrel joins, and nobody is told. */
  isPaused?: boolean
  /** The server keeps the listed barrels from everybody else. */
  isOnline?: boolean
  /** Lists dry-run copies, so that the screen can try changes on them. */
  pretend?: boolean
  /** A new function makes a new list, so it must stay the same from one drawing to the next. */
  collectionFactory?: () => AsyncBarrelCollection
  addBarrelToCollection?: (barrels: AsyncBarrelCollection, barrel: Barrel) => ResultAsync<unknown>
  onAccepted?: (barrel: Barrel) => void
  onRejected?: (barrel: Barrel, error: Error) => Promise<unknown>
  /** Without it, a barrel that is read again leaves the list. */
  onDoubleScan?: (barrel: Barrel) => Promise<BarrelDoubleScanAction | undefined>
  onChanged?: (barrel: Barrel) => void
  onRemoved?: (barrel: Barrel) => Promise<unknown> | undefined
  onLockFailed?: (barrel: Barrel, error: BarrelLockFailed) => void
  /** With the barrel that could not join, if it is about one. */
  onError?: (error: Error, barrel?: Barrel) => void
}

export type ScanListSurroundings = ScanListOptions & {
  makeLockable: (barrels: AsyncBarrelCollection) => AsyncBarrelCollection
  reader: { start: () => void; stop: () => Promise<void> }
  report: (error: unknown) => void
  log: (message: string) => void
}

export type ScannedBarrel = {
  /** The barrel as it is recorded: the one that a command changes. */
  stored: Barrel
  /** The barrel as it is listed, with all that people tried on it. */
  listed: Barrel
}

/** What is done with the whole list in the end. It goes through `recordTogether`, so that all is recorded or nothing. */
export type ListStep<T> = (barrels: ScannedBarrel[]) => ResultAsync<T>

type ScanListState = {
  barrels?: AsyncBarrelCollection
  /** Raised by every change: the list itself stays the same object. */
  version: number
}

const loadStored = (listed: Barrel): ResultAsync<ScannedBarrel> =>
  Barrel.loadByFullId<Barrel>(listed.getFullId()).map(stored => ({ stored, listed }))

/**
 * The barrels that a person collects before one command is run on all of them. What the screen gave is read when it is
 * needed, since a lock or an answer may take longer than the drawing that asked for it.
 */
export const createScanList = (latest: () => ScanListSurroundings) => {
  const state = observable<ScanListState>({ version: 0 })
  const listed = () => state.get().barrels
  const show = (barrels: AsyncBarrelCollection | undefined) => state.set({ barrels, version: state.get().version + 1 })
  const redraw = () => show(listed())

  /** Changes with every start and stop: what began before belongs to a list that is gone. */
  let visit = 0
  let stopping: Promise<unknown> = Promise.resolve()
  let adding: Promise<unknown> = Promise.resolve()
  /**
   * A barrel from a tag and one that is picked by hand take turns: what the first one settles, such as the grade, counts
   * for the second.
   */
  let offers = new Queue()
  /** The answer of the command that has taken the barrels. None may join them unrecorded. */
  let handover: ResultAsync<unknown> | undefined

  const fail = (error: Error, barrel?: Barrel) => {
    latest().report(error)
    latest().onError?.(error, barrel)
  }

  const replace = (carriedOver: readonly Barrel[] = []) => {
    void listed()?.finalize()
    const { collectionFactory, isOnline, makeLockable } = latest()
    const barrels = collectionFactory?.() ?? new AsyncBarrelCollection()
    if (carriedOver.length > 0) barrels.importFromArrayUnsafe(carriedOver)
    show(isOnline ? makeLockable(barrels) : barrels)
  }

  const beginVisit = (): number => {
    handover = undefined
    // A question of the last visit may never be answered.
    offers = new Queue()
    return ++visit
  }

  const start = async (): Promise<void> => {
    latest().log('start')
    const mine = beginVisit()
    await stopping
    if (mine !== visit) return
    replace()
    latest().reader.start()
  }

  const stop = (): Promise<unknown> => {
    latest().log('stop')
    beginVisit()
    const barrels = listed()
    show(undefined)
    const stopped = latest().reader.stop().catch(latest().report)
    stopping = Promise.all([stopping, barrels?.finalize(), stopped])
    return stopping
  }

  const tellLockFailure = (barrel: Barrel, error: BarrelLockFailed) => {
    const refused = error.getBarrelIds()
    // A listed barrel that somebody else has by now keeps every other one out: that is the one to name.
    const [lost] = listed()?.find(({ id }) => refused.includes(id)) ?? []
    latest().onLockFailed?.(refused.includes(barrel.id) ? barrel : (lost ?? barrel), error)
  }

  const add = async (barrel: Barrel): Promise<void> => {
    const barrels = listed()
    if (!barrels) return fail(new RuntimeError('No barrel collection'))
    const { addBarrelToCollection } = latest()
    const added = await (addBarrelToCollection?.(barrels, barrel) ?? barrels.add(barrel))
    if (barrels !== listed()) {
      // The list ended while the server answered, and nobody else gives this lock back.
      void barrels.finalize()
      return
    }
    redraw()
    if (added.isOk()) latest().onAccepted?.(barrel)
    else if (added.error instanceof BarrelLockFailed) tellLockFailure(barrel, added.error)
    else fail(added.error, barrel)
  }

  const remove = async (barrel: Barrel): Promise<void> => {
    const barrels = listed()
    if (!barrels) return
    // Nobody waits for the server here: a lock that can't be given back runs out by itself.
    void barrels.remove(barrel).orTee(error => fail(error))
    redraw()
    await latest().onRemoved?.(barrel)
  }

  const askAboutDoubleScan = async (barrel: Barrel): Promise<void> => {
    const { onDoubleScan } = latest()
    // A question that another one replaced has no answer, and changes nothing.
    const action = onDoubleScan ? await onDoubleScan(barrel) : BarrelDoubleScanAction.Remove
    if (action === BarrelDoubleScanAction.Remove) return remove(barrel)
    if (action !== BarrelDoubleScanAction.Change) return
    const found = listed()?.findById(barrel.id)
    if (found?.isOk()) latest().onChanged?.(found.value)
  }

  const examine = async (found: Barrel): Promise<void> => {
    const mine = visit
    const isTooLate = () => mine !== visit || handover !== undefined || latest().isPaused === true
    if (isTooLate()) return
    const { pretend, accept } = latest()
    const barrel = pretend ? found.pretend() : found
    // The check may try commands, and the copy that gets listed must stay as it is.
    const accepted = await accept(pretend ? barrel.throwawayCopy() : barrel)
    if (isTooLate()) return
    if (accepted.isErr()) {
      await latest().onRejected?.(barrel, accepted.error)
      return
    }
    if (listed()?.has(barrel)) return askAboutDoubleScan(barrel)
    const added = add(barrel)
    adding = Promise.allSettled([adding, added])
    await added
  }

  /** A barrel that was read from a tag or picked by hand. */
  const offer = async (barrel: Barrel): Promise<void> => {
    await offers.run(async () => ok(await examine(barrel))).orTee(fail)
  }

  const handOver = <T>(step: ListStep<T>, barrels?: AsyncBarrelCollection): ResultAsync<T> =>
    asyncResult(async () => {
      // Whoever taps a barrel and confirms at once means that barrel too.
      await adding
      if (!barrels) return err(new RuntimeError('No barrel collection'))
      const found = await barrels.eachAsync(loadStored)
      if (found.isErr()) return err(found.error)
      return step(found.value)
    }).orTee(() => {
      handover = undefined
    })

  /**
   * Takes one step with all barrels of the list. Once it has succeeded, the list gives the same answer. A step that had to
   * wait names the list that was confirmed: its screen may be gone by then.
   */
  const submitTogether = <T>(step: ListStep<T>, barrels = listed()): ResultAsync<T> => {
    handover ??= handOver(step, barrels)
    return handover as ResultAsync<T>
  }

  /** Runs the command on each stored barrel behind the list: on all of them, or on none. */
  const submit = <T>(command: (barrel: Barrel) => ResultAsync<T>, confirmed = listed()): ResultAsync<T[]> =>
    submitTogether(
      barrels => recordTogether(on => ResultAsync.combine(barrels.map(({ stored }) => command(on(stored))))),
      confirmed,
    )

  return {
    current: state.get,
    subscribe: state.subscribe,
    /** Makes the list anew with the barrels that it has. */
    renew: () => replace(listed()?.exportArray()),
    start,
    stop,
    offer,
    remove,
    submit,
    submitTogether,
  }
}
