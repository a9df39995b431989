import { FarmHarvestGrnCollection, Grn, GrnId, type GrnSigningData } from '@/domain/collection'
import type { EntityId, ResultAsync } from '@/domain/kernel'

/**
 * Signs one note for all that was collected from the farmer and has none yet. It reads the harvests within the command:
 * what was covered a moment ago is not paid twice.
 */
export const signGrn = (farmerId: EntityId, data: GrnSigningData): ResultAsync<Grn> =>
  FarmHarvestGrnCollection.loadUnsignedBy(farmerId)
    .andThen(harvests => Grn.sign(GrnId.generate(), harvests, data))
    .map(([grn]) => grn)
