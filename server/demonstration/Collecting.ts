/*
 * Plays the collecting of wet cocoa through the domain's own methods, so that each step leaves the
 * events that real work would. Every step first turns the season's clock and user, then acts, and
 * the hours ago must shrink from step to step to keep the history in order. Barrels come from the
 * shared stock, and the two counters vary volumes, proofs, qualities and weights in a way that
 * repeats exactly.
 */
import { type Barrel, FarmHarvest, FarmHarvestBarrelCollection, FarmHarvestGrnCollection, Grn } from '@/domain'
import type { Barrels } from './Barrels'
import type { Grower } from './growers'
import { drawSignature } from './pictures/signature'
import type { Season } from './Season'
import type { ColleagueName } from './staff'

/**
 * The order counts: collect compares positions in this list to decide how far to go.
 */
const steps = ['collected', 'signed', 'delivered', 'weighed', 'approved'] as const

interface Collection {
  barrels: number
  hoursAgo: number
  /** How far the harvest has come since. */
  until: (typeof steps)[number]
  by?: ColleagueName
  keepAtFarmer?: boolean
}

/** The way of wet cocoa from the farmers to the hub. */
export class Collecting {
  /**
   * Goes up once a harvest is collected, so fill still sees the old count while sign and the
   * quality check see the new one.
   */
  private harvests = 0
  private weighed = 0

  constructor(
    private readonly season: Season,
    private readonly barrels: Barrels,
    /** When every note was written by hand: the number of the first one. */
    private readonly handwrittenFrom?: number,
  ) {}

  async loadCar(count: number, hoursAgo: number, driver: ColleagueName): Promise<Barrel[]> {
    this.season.turnTo(hoursAgo, driver)
    // Hands over fewer barrels than asked for when the stock runs short.
    const loaded = this.barrels.take(count)
    for (const barrel of loaded) await barrel.pickUpFromPickupZone()._unwrapOrThrow()
    return loaded
  }

  /** Leaves empty barrels with the farmer. */
  async handOut(
    { farmer, position }: Grower,
    count: number,
    hoursAgo: number,
    driver: ColleagueName = 'driver',
  ): Promise<Barrel[]> {
    // The car is loaded an hour and a half before the barrels reach the farmer.
    const barrels = await this.loadCar(count, hoursAgo + 1.5, driver)
    this.season.turnTo(hoursAgo, driver, position)
    for (const barrel of barrels) await barrel.handToFarmer({ farmerId: farmer.id })._unwrapOrThrow()
    return barrels
  }

  /**
   * For hoursAgo 50 the barrels are handed out at 74, filled at 50, delivered at 48.5, weighed at
   * 48 and approved at 47.5. An approved harvest therefore needs hoursAgo of at least 2.5, or its
   * last step would lie in the future.
   */
  async collect(grower: Grower, { until, ...collection }: Collection): Promise<FarmHarvest> {
    const { hoursAgo, by = 'driver' } = collection
    const harvest = await this.fillAndCollect(grower, collection)
    // With until "delivered", at position 2, signed (1) and delivered (2) are reached, but weighed
    // (3) is not.
    const reaches = (step: (typeof steps)[number]) => steps.indexOf(until) >= steps.indexOf(step)

    if (reaches('signed')) await this.sign(grower, harvest)
    if (reaches('delivered')) {
      this.season.turnTo(hoursAgo - 1.5, by)
      await harvest.deliverToFacility()._unwrapOrThrow()
    }
    if (reaches('weighed')) await this.weigh(harvest, hoursAgo - 2)
    if (reaches('approved')) {
      this.season.turnTo(hoursAgo - 2.5, 'operator')
      // Every fourth harvest is only fair.
      const quality = this.harvests % 4 === 0 ? 'fair' : 'good'
      await harvest.getController().passQualityControlAtFacilityAllBarrels(quality)._unwrapOrThrow()
    }
    return harvest
  }

  /** Cocoa that the driver does not take. */
  async refuse(grower: Grower, count: number, hoursAgo: number, by: ColleagueName): Promise<void> {
    // A refused load does not raise the harvest count, so the variation of later harvests stays
    // the same.
    const filled = await this.fill(grower, count, hoursAgo, by)
    const reason = { rejectionReason: 'Mouldy beans' }
    await FarmHarvest.collectRejected(this.season.newId('FarmHarvest'), filled, reason)._unwrapOrThrow()
  }

  private async fillAndCollect(grower: Grower, collection: Omit<Collection, 'until'>): Promise<FarmHarvest> {
    const { barrels, hoursAgo, by = 'driver', keepAtFarmer } = collection
    const filled = await this.fill(grower, barrels, hoursAgo, by)
    // Picked three hours before the driver came.
    const harvestDate = this.season.hoursAgo(hoursAgo + 3).toISO()
    const collected = FarmHarvest.collect(this.season.newId('FarmHarvest'), filled, { harvestDate, keepAtFarmer })
    const [harvest] = await collected._unwrapOrThrow()
    this.harvests++
    return harvest
  }

  private async fill(grower: Grower, count: number, hoursAgo: number, driver: ColleagueName) {
    // The farmer has had the empty barrels for a day before they are filled.
    const barrels = await this.handOut(grower, count, hoursAgo + 24, driver)
    const filled = FarmHarvestBarrelCollection.new(grower.farmer.id, grower.plot.id)
    this.season.turnTo(hoursAgo, driver, grower.position)
    // The last one gets 12 to 23 litres: 12 for the first harvest, 13 for the second, and 12 again
    // for the thirteenth. The others pass no volume and leave it to the domain.
    for (const [index, barrel] of barrels.entries()) {
      // The last barrel is seldom full.
      const litres = index === count - 1 ? 12 + (this.harvests % 12) : undefined
      await filled.addAndFillWithHarvest(barrel, litres)._unwrapOrThrow()
    }
    return filled
  }

  private async sign({ farmer }: Grower, harvest: FarmHarvest) {
    const harvests = FarmHarvestGrnCollection.new(farmer.id, [harvest])
    // Otherwise harvests 5, 14, 23 and so on have a handwritten note, the fifth with number 4105;
    // the rest get a drawn signature.
    const byHand = this.handwrittenFrom !== undefined || this.harvests % 9 === 5
    const proof = byHand
      ? { manualNumber: `${(this.handwrittenFrom ?? 4100) + this.harvests}` }
      : { signature: drawSignature(this.harvests) }
    await Grn.sign(this.season.newId('Grn'), harvests, { pricePerDryKg: 4500, ...proof })._unwrapOrThrow()
  }

  private async weigh(harvest: FarmHarvest, hoursAgo: number) {
    this.season.turnTo(hoursAgo, 'operator')
    const barrels = await harvest.getBarrels()._unwrapOrThrow()
    for (const barrel of barrels.exportArray()) {
      const litres = barrel.harvest?.volumeInLiters ?? 0
      // A litre weighs 905 to 949 grams, different for 45 barrels in a row. The first barrel with
      // 20 litres comes to 20 × 905 = 18,100 grams, plus its tare because the weight is gross.
      const totalWeightInGrams = litres * (905 + ((this.weighed++ * 13) % 45)) + barrel.getTareWeightInGrams()
      await barrel.checkInWithHarvest({ type: 'gross', totalWeightInGrams })._unwrapOrThrow()
    }
    // The harvest follows only after each of its barrels has been checked in.
    await harvest.checkIn()._unwrapOrThrow()
  }
}
