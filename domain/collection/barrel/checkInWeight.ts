/*
 * Brings both ways of weighing at check-in down to one net weight: a net weight passes as given,
 * and a total weight goes through the barrel's subtraction.
 */
import type { z } from 'zod'
import { ok, type Result } from '@/domain/kernel'
import type { BarrelState } from './BarrelState'
import type { BarrelWithHarvestCheckedInSchema } from './payloads'
import { BARREL_HARVEST_WEIGHT_TYPE_NET } from './vocabulary'

/** The weight of the harvest alone, however the hub weighed it. */
export const BarrelWithHarvestCheckedIn = {
  calcNetWeight(barrel: BarrelState, payload: z.input<typeof BarrelWithHarvestCheckedInSchema>): Result<number> {
    if (payload.type === BARREL_HARVEST_WEIGHT_TYPE_NET) return ok(payload.harvestWeightInGrams)
    // An undefined tare weight makes the barrel fall back on that of its type.
    return barrel.calculateHarvestNetWeightInGrams(payload.totalWeightInGrams, payload.tareWeightInGrams)
  },
}
