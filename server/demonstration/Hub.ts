/*
 * Takes batches through tumbler, drying tables and bags, each stage calling the one before it, so
 * that bag runs dry, which runs ferment, which first has the harvests collected. All of them take
 * daysAgo as the day the batch went into the tumbler and count forward from there. Barrels return
 * to the shared stock after cleaning, ready for later harvests. Each public stage leaves the
 * season's clock at its last step, and filling bags goes on from that moment.
 */
import {
  type Batch,
  BatchController,
  type BatchMetricItem,
  type DryingTable,
  estimateDryWeightByVolumeInGrams,
  type FarmHarvest,
  type FarmHarvestGrade,
  FarmHarvestGradedCollection,
  JuteBag,
  type Tumbler,
} from '@/domain'
import type { Barrels } from './Barrels'
import type { Collecting } from './Collecting'
import type { Grower } from './growers'
import { inTurn } from './inTurn'
import type { Season } from './Season'

const DAY = 24
const DAYS_IN_TUMBLER = 6
const DAYS_ON_TABLES = 6

/** What is read off a batch; no two of them are quite alike. */
const readings = {
  // The difference runs from 0 to 4, so this gives 45 to 49. The moisture is 22 to 26 when wet and
  // 6.8 to 7.2 when dry.
  tumbler: difference => [{ type: 'temperature', value: 45 + difference }],
  wet: difference => [
    { type: 'color', value: 'light-brown' },
    { type: 'moisture', value: 22 + difference },
  ],
  dry: difference => [
    { type: 'color', value: 'dark-brown' },
    { type: 'smell', value: 'acid' },
    { type: 'moisture', value: (68 + difference) / 10 },
  ],
} satisfies Record<string, (difference: number) => BatchMetricItem[]>

export interface Equipment {
  collecting: Collecting
  barrels: Barrels
  tumblers: Tumbler[]
  tables: DryingTable[]
  growers: Grower[]
}

/** The cocoa's way through the hub. What a batch is made from is collected for it. */
export class Hub {
  private readonly collecting: Collecting
  private readonly barrels: Barrels
  private readonly nextTumbler: () => Tumbler
  private readonly nextTable: () => DryingTable
  private readonly nextGrower: () => Grower
  /**
   * Counted up before the first reading, so the first batch has a difference of 1 and shows 46 in
   * the tumbler.
   */
  private batches = 0

  constructor(
    private readonly season: Season,
    equipment: Equipment,
    /** On the cable tie of the next bag. */
    private nextBagNumber: number,
  ) {
    this.collecting = equipment.collecting
    this.barrels = equipment.barrels
    // Chosen once, when the hub is made; a tumbler that is not available then is never used.
    this.nextTumbler = inTurn(equipment.tumblers.filter(({ status }) => status === 'available'))
    this.nextTable = inTurn(equipment.tables.filter(({ status }) => status === 'available'))
    this.nextGrower = inTurn(equipment.growers)
  }

  /** Of harvests with so many barrels each. Its barrels are clean again, unless it was begun just now. */
  async ferment(daysAgo: number, barrelsOfHarvests: number[], grade: FarmHarvestGrade = 'premium'): Promise<Batch> {
    const harvests: FarmHarvest[] = []
    for (const [index, barrels] of barrelsOfHarvests.entries()) {
      // Early enough for the whole way to the hub: with daysAgo 20 the first harvest is collected
      // 530 hours ago and approved at 527.5, well before the batch begins at 480. Each further
      // harvest lies three hours earlier.
      const hoursAgo = daysAgo * DAY + 50 + index * 3
      const harvest = await this.collecting.collect(this.nextGrower(), { barrels, hoursAgo, until: 'approved' })
      // Changed only where it differs, so no needless event is recorded.
      if (grade !== harvest.grade) await harvest.changeGrade({ grade })._unwrapOrThrow()
      harvests.push(harvest)
    }
    // Kept for the cleaning below, after the batch has been made.
    const used = await Promise.all(harvests.map(harvest => harvest.getBarrels()._unwrapOrThrow()))

    this.season.turnTo(daysAgo * DAY, 'operator')
    const collection = new FarmHarvestGradedCollection(harvests)
    const batch = await BatchController.createBatch(
      this.season.newId('Batch'),
      this.nextTumbler(),
      collection,
    )._unwrapOrThrow()
    this.batches++
    // Its first reading would come half a day after the start, which may still lie ahead. The
    // barrels stay uncleaned and out of the stock.
    if (daysAgo < 1) return batch

    // This also turns the clock, so the barrels are cleaned at the time of the reading.
    await this.measure(batch, 'tumbler', daysAgo - 0.5)
    for (const barrel of used.flatMap(barrels => barrels.exportArray())) {
      await barrel.cleanAtFacility()._unwrapOrThrow()
      this.barrels.putBack(barrel)
    }
    return batch
  }

  /** Moves on to the tables when its days in the tumbler are over. */
  async dry(daysAgo: number, barrelsOfHarvests: number[], grade?: FarmHarvestGrade): Promise<Batch> {
    const batch = await this.ferment(daysAgo, barrelsOfHarvests, grade)
    // A batch begun 20 days ago has been on the tables for 14. Less than 6.5 days would put the
    // reading below in the future.
    const driedSince = daysAgo - DAYS_IN_TUMBLER
    this.season.turnTo(driedSince * DAY, 'operator')
    const sections = [
      { dryingTable: this.nextTable(), sectionSizeType: 'Full' as const },
      { dryingTable: this.nextTable(), sectionSizeType: '1/2' as const },
    ]
    await batch.getController().moveToDrying(sections)._unwrapOrThrow()
    // Begun 11 days ago, it has dried for 5 and reads as dry; begun 8 days ago, it has dried for 2
    // and still reads as wet.
    await this.measure(batch, driedSince >= DAYS_ON_TABLES - 1 ? 'dry' : 'wet', driedSince - 0.5)
    return batch
  }

  async bag(daysAgo: number, barrelsOfHarvests: number[], grade?: FarmHarvestGrade): Promise<Batch> {
    const batch = await this.dry(daysAgo, barrelsOfHarvests, grade)
    // Twelve days after the start, so daysAgo must be at least 12.
    this.season.turnTo((daysAgo - DAYS_IN_TUMBLER - DAYS_ON_TABLES) * DAY, 'operator')
    await batch.getController().moveToBagging()._unwrapOrThrow()
    return batch
  }

  /** An open bag with so much of the batch in it. */
  async fillBag(batch: Batch, kilograms: number): Promise<JuteBag> {
    // A domestic bag is labelled after its batch and leaves the running number of the cable ties
    // alone.
    const kind =
      batch.grade === 'domestic'
        ? { juteBagType: 'plastic' as const, labelNumber: `${batch.labelNumber}-001` }
        : { labelNumber: String(this.nextBagNumber++) }
    const [bag] = await JuteBag.register(this.season.newId('JuteBag'), kind)._unwrapOrThrow()
    // Rounded because the weight is kept in whole grams while kilograms may be fractions.
    const share = { weightInGrams: Math.round(kilograms * 1000) }
    await batch.getController().registerJuteBagHarvest(bag, this.season.newId('JuteBagHarvest'), share)._unwrapOrThrow()
    return bag
  }

  /** Closed bags with all of the batch. */
  async fillBags(batch: Batch): Promise<JuteBag[]> {
    const bags: JuteBag[] = []
    let left = estimateDryWeightByVolumeInGrams(batch.volumeInLiters) / 1000
    while (left > 0) {
      // A bag holds 49.7 to 50.3 kilograms. With 120 to fill and next number 700, the bags get
      // 49.7, 49.8 and the remaining 20.5. The last one takes exactly what is left, so the rest
      // becomes 0 and the loop ends.
      const kilograms = Math.min(left, 49.7 + (this.nextBagNumber % 7) / 10)
      const bag = await this.fillBag(batch, kilograms)
      await bag.seal()._unwrapOrThrow()
      bags.push(bag)
      left -= kilograms
    }
    return bags
  }

  private async measure(batch: Batch, state: keyof typeof readings, daysAgo: number) {
    this.season.turnTo(daysAgo * DAY, 'operator')
    // The batch count picks the difference, so a batch dried straight after fermenting keeps the
    // same one in both states.
    for (const reading of readings[state](this.batches % 5))
      await batch.recordBatchMetric(this.season.newId('BatchMetric'), reading)._unwrapOrThrow()
  }
}
