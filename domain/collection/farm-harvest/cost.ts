/*
 * Prices harvests by volume: it gathers the litres of their barrels, estimates the dry weight from
 * the total and multiplies by the price per dry kilogram.
 */
import { combine, type Money, type ResultAsync } from '@/domain/kernel'
import { type FarmHarvestDryWeightEstimator, getFarmHarvestDryWeightEstimator } from '../barrel/dryWeightEstimate'
import type { FarmHarvestCollection } from './FarmHarvestCollection'
import { FarmHarvestVolumes } from './FarmHarvestVolumes'

interface FarmHarvestCost {
  pricePerDryKg: Money
  volumes: FarmHarvestVolumes
  totalDryWeightEstimationGrams: number
  totalPrice: Money
}

/** What the buyer owes for harvests: the price of what they will weigh when dry. */
export class FarmHarvestCostCalculator {
  constructor(readonly estimator: FarmHarvestDryWeightEstimator) {}

  calculate(harvests: FarmHarvestCollection, pricePerDryKg: Money): ResultAsync<FarmHarvestCost> {
    // A collection that is empty or not loaded gives an error, not a price of zero.
    return combine(harvests.ensureIsLoaded(), harvests.ensureIsNotEmpty())
      .asyncAndThen(() => harvests.eachAsync(harvest => harvest.getBarrels()))
      .map(barrelsOfHarvests => {
        const volumes = new FarmHarvestVolumes()
        for (const { harvest } of barrelsOfHarvests.flatMap(barrels => barrels.exportArray())) {
          // A barrel that holds no harvest adds neither to the count nor to the litres.
          if (harvest) volumes.addHarvest(harvest.volumeInLiters)
        }
        const totalDryWeightEstimationGrams = this.estimator.estimateByVolumeInGrams(volumes.total)
        // The estimate is in grams and the price per kilogram: 12500 grams are charged as 12.5
        // times the price.
        const totalPrice = pricePerDryKg.times(totalDryWeightEstimationGrams / 1000)
        return { pricePerDryKg, volumes, totalDryWeightEstimationGrams, totalPrice }
      })
  }
}

/**
 * Can be shared between calls because calculate makes new volumes each time and stores nothing on
 * the instance.
 */
const sharedCalculator = new FarmHarvestCostCalculator(getFarmHarvestDryWeightEstimator())

export const calculateFarmHarvestCost = (harvests: FarmHarvestCollection, pricePerDryKg: Money) =>
  sharedCalculator.calculate(harvests, pricePerDryKg)
