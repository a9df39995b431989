import type { FarmHarvest, FarmHarvestId, GrnId } from '@/domain/collection'
import type { CDateTime, ResultAsync } from '@/domain/kernel'
import { Farmer, type FarmerId } from '@/domain/registry'

/** A harvest that went into a batch, with who grew it and where. */
export type BatchOrigin = {
  id: FarmHarvestId
  farmerId: FarmerId
  farmerName: string
  farmName: string
  grnId?: GrnId
  harvestDate: CDateTime
  volumeInLiters?: number
  weightInGrams?: number
  ph?: number
  brixPct?: number
}

/** Fails when the farmer or the farm is no longer known here. */
export const readBatchOrigin = (farmHarvest: FarmHarvest): ResultAsync<BatchOrigin> =>
  Farmer.loadById<Farmer>(farmHarvest.farmerId).andThen(farmer =>
    farmer
      .getFarms()
      .andThen(farms => farms.findByPlotId(farmHarvest.plotId))
      .map(farm => {
        const { id, farmerId, grnId, harvestDate, agVolumeInLiters, agWeight, ph, brixPct } = farmHarvest
        return {
          id,
          farmerId,
          farmerName: farmer.name.getFullName(),
          farmName: farm.name,
          grnId,
          harvestDate,
          volumeInLiters: agVolumeInLiters,
          weightInGrams: agWeight,
          ph,
          brixPct,
        }
      }),
  )
