import { t } from '@/app/core/texts'
import {
  BARREL_LOCATION_STATUS_AWAITING_CHECKIN,
  type Barrel,
  type BarrelHarvestEscalation,
  FARM_HARVEST_STATUS_AWAITING_CHECKIN,
  type FarmHarvest,
  FarmHarvestId,
} from '@/domain/collection'
import {
  asyncResult,
  DomainError,
  type EntityId,
  err,
  type Result,
  RuntimeError,
  recordTogether,
} from '@/domain/kernel'

/** What people found out about a barrel at the scale. */
export type Weighing = {
  /** Barrel and cocoa together. */
  totalWeightInGrams?: number
  escalation?: Pick<BarrelHarvestEscalation, 'escalationTypes' | 'reason'>
}
type Weighings = ReadonlyMap<EntityId, Weighing>

/**
 * Checks a harvest in with all of its barrels. Each barrel with a doubt becomes an escalated harvest of its own; when
 * there are doubts about all of them, the last one stays in the harvest, which is then escalated itself.
 */
export const checkInHarvest = (found: FarmHarvest, expectedCount: number, weighings: Weighings) =>
  recordTogether(on =>
    asyncResult(async (): Promise<Result<unknown>> => {
      const harvest = on(found)
      const held = await harvest.getBarrels()
      if (held.isErr()) return held
      const barrels = held.value.exportArray()
      const awaiting = barrels.filter(isAwaitingCheckIn)
      const isComplete =
        awaiting.length === expectedCount && barrels.every(barrel => isAwaitingCheckIn(barrel) || isWeighed(barrel))
      if (!isComplete) return err(whyIncomplete(harvest))
      if (!awaiting.every(({ id }) => weighings.has(id))) return err(new RuntimeError('Barrel ID mismatch'))

      for (const barrel of awaiting) {
        const totalWeightInGrams = weighings.get(barrel.id)?.totalWeightInGrams
        if (totalWeightInGrams === undefined) return err(new RuntimeError(`No weight entered for barrel ${barrel.id}`))
        const weighed = await barrel.checkInWithHarvest({ type: 'gross', totalWeightInGrams })
        if (weighed.isErr()) return weighed
      }

      let left = barrels.length
      for (const { id } of awaiting) {
        const { escalation } = weighings.get(id) ?? {}
        if (!escalation) continue
        const { escalationTypes, reason } = escalation
        const controller = harvest.getController()
        if (left === 1) return controller.escalateAllBarrels(escalationTypes, reason)
        const split = await controller.escalateSomeBarrels(FarmHarvestId.generate(), [id], escalationTypes, reason)
        if (split.isErr()) return split
        left--
      }
      return harvest.checkIn()
    }),
  )

/** As a rule, somebody else was faster. */
const whyIncomplete = (harvest: FarmHarvest): Error => {
  if (harvest.checkedInAt) return new DomainError(t('general.refusals.harvest.checkedIn'))
  const waiting = harvest.ensureStatusIs(FARM_HARVEST_STATUS_AWAITING_CHECKIN)
  return waiting.isErr() ? waiting.error : new RuntimeError('Barrels count mismatch')
}

const isAwaitingCheckIn = ({ locationStatus }: Barrel) => locationStatus === BARREL_LOCATION_STATUS_AWAITING_CHECKIN

const isWeighed = ({ harvest }: Barrel) => harvest?.checkedInAt !== undefined
