interface DryWeightEstimation {
  litresToDryGramsRatio: number
}

/** Wet cocoa is bought by volume and paid by the weight that it will have when dry. */
export class FarmHarvestDryWeightEstimator {
  static readonly DEFAULT_LITRES_TO_DRY_G_RATIO = 330
  static readonly defaultConfiguration: DryWeightEstimation = {
    litresToDryGramsRatio: FarmHarvestDryWeightEstimator.DEFAULT_LITRES_TO_DRY_G_RATIO,
  }

  readonly configuration: DryWeightEstimation

  constructor(configuration: Partial<DryWeightEstimation> = {}) {
    this.configuration = { ...FarmHarvestDryWeightEstimator.defaultConfiguration, ...configuration }
  }

  /** Not rounded. */
  estimateByVolumeInGrams(litres: number): number {
    return litres * this.configuration.litresToDryGramsRatio
  }
}

const sharedEstimator = new FarmHarvestDryWeightEstimator()

export const getFarmHarvestDryWeightEstimator = () => sharedEstimator
export const estimateDryWeightByVolumeInGrams = (litres: number) => sharedEstimator.estimateByVolumeInGrams(litres)
