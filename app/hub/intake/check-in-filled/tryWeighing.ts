/*
 * Applies the answer from the scale to a barrel's copy: the gross weight is turned into a net
 * weight first, and then a new doubt is recorded as an escalation.
 */
import type { BarrelWetWeightResult } from '@/app/components/barrels/wet-weight'
import {
  BARREL_ESCALATION_TYPE_DAMAGED_BARREL,
  BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY,
  type Barrel,
  type BarrelEscalationType,
} from '@/domain/collection'
import { okAsync, type ResultAsync } from '@/domain/kernel'

type Doubts = NonNullable<BarrelWetWeightResult['escalate']>

/**
 * Notes come before the fixed texts. With both doubts and no notes there are two types, but the
 * reason is 'Weight mismatch' alone.
 */
const escalationOf = ({ damagedBarrel, weightMismatch, qualityNotes }: Doubts) => {
  const types: BarrelEscalationType[] = []
  if (damagedBarrel) types.push(BARREL_ESCALATION_TYPE_DAMAGED_BARREL)
  if (weightMismatch) types.push(BARREL_ESCALATION_TYPE_LOW_HARVEST_QUALITY)
  return { types, reason: qualityNotes ?? (weightMismatch ? 'Weight mismatch' : 'Damaged barrel') }
}

/** Shows on a listed copy what was found out at the scale. A barrel that was escalated once stays so. */
export const tryWeighing = (
  copy: Barrel,
  { totalWeightInGrams, escalate }: BarrelWetWeightResult,
): ResultAsync<unknown> =>
  copy.calculateHarvestNetWeightInGrams(totalWeightInGrams).asyncAndThen(weightInGrams => {
    // Reached only when the net weight could be calculated; on an error the copy keeps its former
    // weight.
    if (copy.harvest) copy.harvest = { ...copy.harvest, weightInGrams }
    const isNew = escalate && !copy.harvest?.escalationStatus
    return isNew ? copy.escalateHarvest(escalationOf(escalate)) : okAsync()
  })
