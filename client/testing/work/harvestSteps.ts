/*
 * Takes harvests at the facility through check-in, quality control, escalation and fermentation
 * until a batch can use them, and gets their barrels ready for another round. `waitingFor` finds
 * the harvests for a step by status, and `onAllOrSome` decides whether a command goes to the whole
 * harvest or splits off one barrel. The detours bring in doubts and corrections at awkward
 * moments. What these leave behind in barrels is cleared by the step that uses `findLate` and
 * `resetBarrel`.
 */
import { asyncResult, Barrel, FarmHarvest, okAsync, type Result, recordTogether, resetBarrel } from '@/domain'
import { all, newId, type Step, withOne, withSome } from './steps'

const withStatus = async (...statuses: string[]) =>
  (await all(FarmHarvest)).filter(({ status }) => statuses.includes(status))

/** The screens list harvests by their barrels. */
async function waitingFor(...statuses: string[]): Promise<FarmHarvest[]> {
  // A harvest that no barrel names any more drops out here whatever its status, so the steps built
  // on this don't reach it.
  const barrels = await all(Barrel)
  return (await withStatus(...statuses)).filter(({ id }) => barrels.some(({ farmHarvestId }) => farmHarvestId === id))
}

/** From the delivery until the harvest is ready for a batch, and the barrels for the next farmer. */
export const harvestSteps: Step[] = [
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => barrel.locationStatus === 'awaiting-checkin' && !barrel.harvest),
      barrel => barrel.checkInWithoutHarvest(),
    ),
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => barrel.locationStatus === 'awaiting-cleaning'),
      barrel => barrel.cleanAtFacility(),
    ),
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => barrel.rfidTagStatus !== 'OK'),
      barrel => barrel.markRfidTagWritten(),
    ),
  async work =>
    withSome(
      work,
      (await all(Barrel)).filter(barrel => barrel.damageStatus),
      barrel => barrel.markBarrelDamageFixed(),
    ),
  async work => {
    // What a batch took while somebody else had doubts about the barrel: a supervisor empties it for good.
    const gone = (await withStatus('batch-assigned', 'rejected')).map(({ id }) => id)
    // The harvest is settled but the barrel still points to it, so none of the ordinary steps
    // would empty it.
    const left = (await all(Barrel)).filter(({ farmHarvestId }) => farmHarvestId && gone.includes(farmHarvestId))
    // A barrel can be in both lists. As one entry is drawn and reset, that only makes it likelier
    // to be chosen.
    return withOne(work, [...left, ...(await findLate())], barrel => resetBarrel(barrel, 'Left behind'))
  },
  async work => withOne(work, await waitingFor('awaiting-checkin'), weighIn),
  async work =>
    withOne(work, await waitingFor('awaiting-quality-control'), harvest =>
      onAllOrSome(harvest, work.chances.chance(0.3), {
        all: control => control.passQualityControlAtFacilityAllBarrels('good'),
        some: (control, barrelIds) => control.passQualityControlAtFacilitySomeBarrels(newId(), barrelIds, 'fair'),
      }),
    ),
  async work =>
    withOne(work, await waitingFor('escalated'), harvest =>
      onAllOrSome(harvest, work.chances.chance(0.3), {
        all: control => control.resolveEscalation({}),
        some: (control, barrelIds) => control.resolveEscalationSomeBarrels(newId(), barrelIds, { grade: 'domestic' }),
      }),
    ),
  async work => withOne(work, await waitingFor('awaiting-fermentation'), harvest => harvest.markReadyForBatch()),
]

/** A colleague has doubts, finds a mistake, or notes something. */
export const harvestDetours: Step[] = [
  async work => withOne(work, await all(Barrel), barrel => barrel.markRfidTagDamaged()),
  async work => withOne(work, await all(Barrel), barrel => barrel.markBarrelDamaged()),
  async work =>
    withOne(
      work,
      (await all(Barrel)).filter(barrel => barrel.harvest),
      barrel => barrel.harvestVolumeEstimationCorrected({ volumeInLiters: 5 + work.chances.below(20) }),
    ),
  async work => withOne(work, await all(Barrel), barrel => resetBarrel(barrel, 'Leaks')),
  async work => withOne(work, await all(FarmHarvest), harvest => harvest.setPh({ ph: 4 })),
  async work => withOne(work, await all(FarmHarvest), harvest => harvest.setNote({ note: 'Looks fine' })),
  async work =>
    withOne(work, await waitingFor('awaiting-checkin', 'awaiting-quality-control'), harvest =>
      onAllOrSome(harvest, work.chances.chance(0.5), {
        all: control => control.escalateAllBarrels([], 'Smells'),
        some: (control, barrelIds) => control.escalateSomeBarrels(newId(), barrelIds, [], 'Smells'),
      }),
    ),
]

/** Barrels whose way was recorded so late that their harvest is further on: they can't catch up with it. */
async function findLate(): Promise<Barrel[]> {
  // By id, so that each barrel finds its harvest without another search. A barrel without a known
  // harvest gets an empty object below and is not late.
  const harvests = new Map((await all(FarmHarvest)).map(harvest => [harvest.id, harvest]))
  return (await all(Barrel)).filter(({ farmHarvestId = '', harvest, location }) => {
    const { deliveredToFacilityAt, checkedInAt } = harvests.get(farmHarvestId) ?? {}
    // Once the harvest is checked in, a barrel is late if its own harvest data lacks the check-in.
    // Before that, it is late if the harvest was delivered while the barrel still stands at the
    // farmer.
    return checkedInAt ? !harvest?.checkedInAt : deliveredToFacilityAt && location.type === 'farmer'
  })
}

/** All barrels at the scale, in one step. */
export const weighIn = (found: FarmHarvest) =>
  recordTogether(on => {
    const harvest = on(found)
    // Barrels that somebody has weighed already are passed over. The others weigh 20,000 grams
    // more than their tare, which leaves 20,000 for the cocoa whatever the barrel. The harvest is
    // checked in last, after its barrels have succeeded; if one is refused, this isn't reached.
    return harvest
      .getBarrels()
      .andThen(barrels =>
        barrels.eachAsync(barrel =>
          barrel.ensureHarvestWeighed().isOk()
            ? okAsync<unknown>(undefined)
            : barrel.checkInWithHarvest({ type: 'gross', totalWeightInGrams: 20_000 + barrel.getTareWeightInGrams() }),
        ),
      )
      .andThen(() => harvest.checkIn())
  })

/**
 * Derived from the method, so the steps below keep fitting whatever `getController` returns.
 */
type Control = ReturnType<FarmHarvest['getController']>

/** On the first barrel, when there are others. */
const onAllOrSome = (
  harvest: FarmHarvest,
  wantsSome: boolean,
  steps: {
    /**
     * The result types are borrowed from the escalation commands, and the other commands passed in
     * have to fit them.
     */
    all: (control: Control) => ReturnType<Control['resolveEscalation']>
    some: (control: Control, barrelIds: string[]) => ReturnType<Control['resolveEscalationSomeBarrels']>
  },
) =>
  asyncResult(async (): Promise<Result<unknown>> => {
    const barrels = await harvest.getBarrels()
    // Barrels that can't be loaded count as none. The choice then falls on `all`, and its result
    // is what the caller sees.
    const [first, ...others] = barrels.isOk() ? barrels.value.exportEntityIds() : []
    const control = harvest.getController()
    // Splitting needs a barrel that stays behind. Of three barrels the first is split off, while a
    // harvest with a single barrel is handled whole even when `wantsSome` is true.
    return wantsSome && first && others.length > 0 ? steps.some(control, [first]) : steps.all(control)
  })
