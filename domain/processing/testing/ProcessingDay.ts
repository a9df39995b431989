/*
 * Gives tests ready-made hub entities, from an empty tumbler to a sealed jute bag. The longer
 * helpers build on the shorter: baggingBatch calls dryingBatch, which readies a harvest, makes a
 * batch of it with a new tumbler and moves that batch to a drying table. Labels come from one
 * counter in the instance. Helpers change the signed-in user as a side effect, so a test that
 * needs a certain role must sign in again after calling them.
 */
import { type FarmHarvest, FarmHarvestGradedCollection } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import type { FarmHarvestGrade } from '@/domain/kernel'
import {
  type Batch,
  BatchController,
  BatchId,
  BatchMetricId,
  type BatchMetricItem,
  DryingTable,
  DryingTableId,
  type DryingTableSectionSizeType,
  JuteBag,
  JuteBagHarvestId,
  JuteBagId,
  JuteBagsStorage,
  JuteBagsStorageId,
  registerBatchCommentPackage,
  registerBatchMetricPackage,
  registerBatchPackage,
  registerDryingTablePackage,
  registerJuteBagHarvestPackage,
  registerJuteBagPackage,
  registerJuteBagsStoragePackage,
  registerShipmentPackage,
  registerTumblerPackage,
  Shipment,
  ShipmentId,
  Tumbler,
  TumblerId,
} from '..'

/**
 * The default for measure. Being one shared array, it must not be changed in place, or later calls
 * would see the change.
 */
export const dryingMeasurements: BatchMetricItem[] = [
  { type: 'color', value: 'dark-brown' },
  { type: 'smell', value: 'acid' },
  { type: 'moisture', value: 7.5 },
]

/**
 * A day at the hub, where collected cocoa becomes batches, bags and shipments. Every step is taken by somebody who takes
 * it there too, who then stays signed in.
 */
export class ProcessingDay extends CollectionDay {
  private labels = 0

  constructor() {
    super()
    registerBatchPackage()
    registerBatchCommentPackage()
    registerBatchMetricPackage()
    registerDryingTablePackage()
    registerJuteBagPackage()
    registerJuteBagHarvestPackage()
    registerJuteBagsStoragePackage()
    registerShipmentPackage()
    registerTumblerPackage()
  }

  /**
   * One count runs through all kinds of equipment: after tumbler '01' a jute bag gets '000002'.
   * Padding never cuts, so with width 2 the hundredth label is '100', which a tumbler refuses.
   */
  private nextLabelNumber(width: number): string {
    this.labels++
    return String(this.labels).padStart(width, '0')
  }

  async registerTumbler(): Promise<Tumbler> {
    this.signIn('warehouse-operator')
    // Without isAvailable the tumbler would start out of service and refuse a batch.
    const payload = { labelNumber: this.nextLabelNumber(2), volumeInLitres: 1000, isAvailable: true }
    const [tumbler] = await Tumbler.register(TumblerId.generate(), payload)._unwrapOrThrow()
    return tumbler
  }

  async registerDryingTable(): Promise<DryingTable> {
    this.signIn('warehouse-operator')
    const payload = { labelNumber: this.nextLabelNumber(2), greenhouseNumber: 1, isAvailable: true }
    const [table] = await DryingTable.register(DryingTableId.generate(), payload)._unwrapOrThrow()
    return table
  }

  async registerJuteBag(): Promise<JuteBag> {
    this.signIn('hub-operator')
    const [bag] = await JuteBag.register(JuteBagId.generate(), {
      labelNumber: this.nextLabelNumber(6),
    })._unwrapOrThrow()
    return bag
  }

  async registerCocoon(capacityLimitInGrams: number): Promise<JuteBagsStorage> {
    return this.registerStorage({ storageType: 'cocoon', labelNumber: this.nextLabelNumber(6), capacityLimitInGrams })
  }

  async registerPallet(): Promise<JuteBagsStorage> {
    return this.registerStorage({ storageType: 'pallet', labelNumber: this.nextLabelNumber(2) })
  }

  private async registerStorage(kind: {
    storageType: 'cocoon' | 'pallet'
    labelNumber: string
    capacityLimitInGrams?: number
  }): Promise<JuteBagsStorage> {
    this.signIn('hub-supervisor')
    // The label doubles as the name, and a pallet simply has no capacity limit in its payload.
    const payload = { ...kind, name: kind.labelNumber, isAvailable: true }
    const [storage] = await JuteBagsStorage.register(JuteBagsStorageId.generate(), payload)._unwrapOrThrow()
    return storage
  }

  /**
   * The grade defaults to the same value as in readyHarvest, so a plain shipment and a plain
   * harvest match.
   */
  async registerShipment(grade: FarmHarvestGrade = 'premium'): Promise<Shipment> {
    this.signIn('hub-operator')
    const [shipment] = await Shipment.register(ShipmentId.generate(), { grade, title: 'To the port' })._unwrapOrThrow()
    return shipment
  }

  /** Marked ready by the hub; every barrel holds 40 kg. */
  async readyHarvest(litres: number[], grade: FarmHarvestGrade = 'premium'): Promise<FarmHarvest> {
    const harvest = await this.checkIn(litres)
    await harvest.getController().passQualityControlAtFacilityAllBarrels('good')._unwrapOrThrow()
    this.signIn('hub-supervisor')
    // Skipped when the harvest already has the wanted grade. The supervisor signs in either way,
    // and the operator takes over for the last step.
    if (grade !== harvest.grade) await harvest.changeGrade({ grade })._unwrapOrThrow()
    this.signIn('hub-operator')
    await harvest.markReadyForBatch()._unwrapOrThrow()
    return harvest
  }

  async batchOf(...harvests: FarmHarvest[]): Promise<Batch> {
    const tumbler = await this.registerTumbler()
    // Registering the tumbler left the warehouse operator signed in, hence the switch.
    this.signIn('hub-operator')
    const collection = new FarmHarvestGradedCollection(harvests)
    return BatchController.createBatch(BatchId.generate(), tumbler, collection)._unwrapOrThrow()
  }

  /** A batch of one barrel, on a table of its own unless others are given. */
  async dryingBatch(sections?: [DryingTable, DryingTableSectionSizeType][]): Promise<Batch> {
    const batch = await this.batchOf(await this.readyHarvest([50]))
    // Only a missing argument brings the default table; an empty list is passed on as it is. The
    // table is registered before moveToDrying starts, which then signs the hub operator in.
    await this.moveToDrying(batch, sections ?? [[await this.registerDryingTable(), '1/2']])
    return batch
  }

  async moveToDrying(batch: Batch, sections: [DryingTable, DryingTableSectionSizeType][]) {
    this.signIn('hub-operator')
    const choices = sections.map(([dryingTable, sectionSizeType]) => ({ dryingTable, sectionSizeType }))
    await batch.getController().moveToDrying(choices)._unwrapOrThrow()
  }

  async measure(batch: Batch, metrics = dryingMeasurements) {
    this.signIn('hub-operator')
    // One at a time, so the metrics are recorded in list order.
    for (const metric of metrics) await batch.recordBatchMetric(BatchMetricId.generate(), metric)._unwrapOrThrow()
  }

  async moveToBagging(batch: Batch) {
    // Also signs in the hub operator, as whom the next step runs.
    await this.measure(batch)
    await batch.getController().moveToBagging()._unwrapOrThrow()
  }

  async baggingBatch(): Promise<Batch> {
    const batch = await this.dryingBatch()
    await this.moveToBagging(batch)
    return batch
  }

  async fill(bag: JuteBag, batch: Batch, weightInGrams?: number) {
    this.signIn('hub-operator')
    await batch
      .getController()
      .registerJuteBagHarvest(bag, JuteBagHarvestId.generate(), { weightInGrams })
      ._unwrapOrThrow()
  }

  async sealedBag(batch: Batch, weightInGrams: number): Promise<JuteBag> {
    const bag = await this.registerJuteBag()
    await this.fill(bag, batch, weightInGrams)
    // Runs as the hub operator whom fill signed in.
    await bag.seal()._unwrapOrThrow()
    return bag
  }
}
