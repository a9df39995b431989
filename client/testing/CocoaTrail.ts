/*
 * Takes one farmer's cocoa from empty barrels to a bagged batch, one step for each call of `goOn`.
 * The entities are read first, then one command is chosen and handed to the entity manager, so a
 * step that failed is found again by the next call. Unfinished batches come before harvests and
 * harvests before barrels; once a batch is bagged, the barrels start over. `setUpHub` has to run
 * before, and `findHalves` belongs between two steps, as it reads one entity type after the other.
 */
import {
  asyncResult,
  Barrel,
  BarrelId,
  Batch,
  BatchController,
  BatchId,
  BatchMetricId,
  DryingTable,
  deliverGrnsToFacility,
  type Entity,
  type EntityClass,
  EntityId,
  entityManager,
  FarmHarvest,
  FarmHarvestGradedCollection,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  Grn,
  GrnId,
  JuteBag,
  JuteBagHarvestId,
  JuteBagId,
  okAsync,
  pickUpHarvest,
  ResultAsync,
  Tumbler,
  uniq,
} from '@/domain'

type Command = () => ResultAsync<unknown>

/**
 * A failed read throws here. Taken for an empty list, it would make `findNext` begin again with
 * new barrels.
 */
const all = <E extends Entity>(type: EntityClass<E>) => entityManager().findMany(type, {})._unwrapOrThrow()

const onEach = <E>(entities: E[], step: (entity: E) => ResultAsync<unknown>) => ResultAsync.combine(entities.map(step))

/** For equipment that the next synchronisation brings, or the next day. */
const wait: Command = () => okAsync()

const BARRELS = 3

/**
 * The cocoa of one farmer on its way into bags, in small barrels that nobody else touches. What comes next is read off the
 * entities, as people do it: a step that was cut in half would end the way.
 */
export class CocoaTrail {
  /**
   * Drawn once for the instance, so the farmer who is handed the barrels is also the one the
   * harvest is picked up from.
   */
  private readonly origin = { farmerId: EntityId().generate(), plotId: EntityId().generate() }
  /**
   * Shared by barrels and jute bags: 900001 to 900003 for the first barrels, then 100004 for the
   * first bag. It rises when a step is chosen, not when it succeeds, so a repeated registration
   * gets fresh labels.
   */
  private labels = 0

  /** What the way leads through. Whoever registers it may not be the one who uses it. */
  static async setUpHub(): Promise<void> {
    // Two characters each, because `makeBatch` compares them with the first two of a batch label.
    for (const labelNumber of ['01', '02', '03', '04', '05']) {
      const tumbler = { labelNumber, volumeInLitres: 1000, isAvailable: true, isRfidTagReady: true }
      await entityManager()
        .do(() => Tumbler.register(EntityId().generate(), tumbler))
        ._unwrapOrThrow()
    }
    const table = { labelNumber: '01', greenhouseNumber: 1, isAvailable: true, isRfidTagReady: true }
    await entityManager()
      .do(() => DryingTable.register(EntityId().generate(), table))
      ._unwrapOrThrow()
  }

  goOn(): ResultAsync<unknown> {
    return asyncResult(async () => entityManager().do(await this.findNext()))
  }

  /** What a step that was cut in half would leave behind. */
  async findHalves(): Promise<unknown[]> {
    const [barrels, harvests, batches] = [await this.findBarrels(), await all(FarmHarvest), await all(Batch)]
    const [grns, tumblers, [table]] = [await all(Grn), await all(Tumbler), await all(DryingTable)]

    // A harvest is whole when its barrels share one place and that place fits its status. Two
    // places join to a text like 'farmer,transit', which equals no single name. A collected
    // harvest must not have its GRN yet; a batch-assigned one must have no barrels left and a
    // batch that exists.
    const halfHarvests = harvests.filter(({ id, status, grnId, batchId }) => {
      const places = uniq(
        barrels.filter(({ farmHarvestId }) => farmHarvestId === id).map(({ location }) => location.type),
      )
      const isSigned = grns.some(grn => grn.id === grnId)
      if (status === 'collected') return places.join() !== 'farmer' || isSigned
      if (status === 'batch-assigned') return places.length > 0 || !batches.some(batch => batch.id === batchId)
      return places.join() !== (status === 'awaiting-delivery' ? 'transit' : 'facility') || !isSigned
    })
    const halfBatches = batches.filter(({ id, location }) => {
      // The vessels that claim the batch, to compare with its own location. If the table holds a
      // batch that a tumbler still has, the text is 'tumbler,drying-table' and the batch counts as
      // half. Where the location begins with 'bagg', no vessel may claim it.
      const vessel = [
        ...tumblers.flatMap(({ batchId }) => (batchId === id ? 'tumbler' : [])),
        ...(table?.findSectionByBatchId(id) ? ['drying-table'] : []),
      ]
      return vessel.join() !== (location.type.startsWith('bagg') ? '' : location.type)
    })
    const lost = barrels.filter(({ farmHarvestId: id }) => id && !harvests.some(harvest => harvest.id === id))
    return [...halfHarvests, ...halfBatches, ...lost].map(entity => entity.exportEntityProps())
  }

  private async findNext(): Promise<Command> {
    const batch = (await all(Batch)).find(({ location }) => location.type !== 'bagged')
    if (batch) return this.findNextOf(batch)

    const harvests = await all(FarmHarvest)
    // The steps are the outer loop, so no harvest takes a later step while another still needs an
    // earlier one. The parts of a split harvest are thus both marked ready before `makeBatch`
    // takes them together.
    for (const step of [this.sign, this.deliver, this.checkIn, this.judge, this.markReady]) {
      const next = harvests.map(harvest => step.call(this, harvest)).find(command => command !== undefined)
      if (next) return next
    }
    const ready = harvests.filter(({ status }) => status === 'ready-for-batch')
    return ready.length > 0 ? this.makeBatch(ready) : this.findNextOfBarrels()
  }

  // At the farmer

  private async findNextOfBarrels(): Promise<Command> {
    const barrels = await this.findBarrels()
    // With more than three barrels the length is negative, which `Array.from` treats as zero.
    const missing = Array.from({ length: BARRELS - barrels.length }, () => String(900_000 + ++this.labels))
    if (missing.length > 0) {
      return () =>
        onEach(missing, labelNumber =>
          Barrel.register(BarrelId.generate(), { barrelType: 'small', labelNumber, isRfidTagReady: true }),
        )
    }
    // Barrels in an earlier state catch up first, so the harvest is picked up only when none is
    // dirty, available or in transit.
    const dirty = barrels.filter(({ contentsStatus }) => contentsStatus === 'dirty')
    if (dirty.length > 0) return () => onEach(dirty, barrel => barrel.cleanAtFacility())
    const available = barrels.filter(({ locationStatus }) => locationStatus === 'available')
    if (available.length > 0) return () => onEach(available, barrel => barrel.pickUpFromPickupZone())
    const { farmerId } = this.origin
    const inCar = barrels.filter(({ location }) => location.type === 'transit')
    if (inCar.length > 0) return () => onEach(inCar, barrel => barrel.handToFarmer({ farmerId }))
    return () =>
      pickUpHarvest(
        this.origin,
        barrels.map(barrel => ({ barrel })),
        { hoursAtFarmer: 4 },
      )
  }

  private async findBarrels(): Promise<Barrel[]> {
    return (await all(Barrel)).filter(({ barrelType }) => barrelType === 'small')
  }

  // With a harvest

  private sign(harvest: FarmHarvest): Command | undefined {
    if (harvest.status !== 'collected') return undefined
    const harvests = FarmHarvestGrnCollection.new(harvest.farmerId, [harvest])
    return () => Grn.sign(GrnId.generate(), harvests, { pricePerDryKg: 2, signature: 'c2lnbmVk' })
  }

  private deliver({ status, grnId = '' }: FarmHarvest): Command | undefined {
    return status === 'awaiting-delivery' ? () => deliverGrnsToFacility([grnId]) : undefined
  }

  private checkIn(harvest: FarmHarvest): Command | undefined {
    if (harvest.status !== 'awaiting-checkin') return undefined
    // A barrel that is weighed already is passed over, so the step can be repeated. The gross
    // weight lies 20,000 g above the tare: a barrel of 1,500 g comes to 21,500 g.
    const weigh = (barrel: Barrel) =>
      barrel.ensureHarvestWeighed().isOk()
        ? okAsync()
        : barrel.checkInWithHarvest({ type: 'gross', totalWeightInGrams: 20_000 + barrel.getTareWeightInGrams() })
    return () =>
      harvest
        .getBarrels()
        .andThen(barrels => onEach(barrels.exportArray(), weigh))
        .andThen(() => harvest.checkIn())
  }

  /** The first barrel by itself. */
  private judge(harvest: FarmHarvest): Command | undefined {
    if (harvest.status !== 'awaiting-quality-control') return undefined
    const control = harvest.getController()
    return () =>
      harvest.getBarrels().andThen(barrels => {
        const [first = ''] = barrels.exportEntityIds()
        // Fewer than three barrels is the sign that the harvest has been split. A full one has its
        // first barrel passed alone as 'fair'; a part that still awaits control is passed whole as
        // 'good'.
        if (barrels.length < BARRELS) return control.passQualityControlAtFacilityAllBarrels('good')
        return control.passQualityControlAtFacilitySomeBarrels(FarmHarvestId.generate(), [first], 'fair')
      })
  }

  private markReady(harvest: FarmHarvest): Command | undefined {
    return harvest.status === 'awaiting-fermentation' ? () => harvest.markReadyForBatch() : undefined
  }

  // With a batch

  private async makeBatch(ready: FarmHarvest[]): Promise<Command> {
    // A tumbler begins one batch a day.
    const used = (await all(Batch)).map(({ labelNumber }) => labelNumber.slice(0, 2))
    // Bagged batches count as well. If batch labels begin with '01' and '02', the tumblers '03' to
    // '05' are left; with all five used, the trail waits.
    const tumbler = (await all(Tumbler)).find(({ labelNumber }) => !used.includes(labelNumber))
    if (!tumbler) return wait
    return () => BatchController.createBatch(BatchId.generate(), tumbler, new FarmHarvestGradedCollection(ready))
  }

  private async findNextOf(batch: Batch): Promise<Command> {
    const control = batch.getController()
    const [dryingTable] = await all(DryingTable)
    if (!dryingTable) return wait
    if (batch.location.type === 'tumbler') {
      return () => control.moveToDrying([{ dryingTable, sectionSizeType: 'Full' }])
    }
    if (batch.location.type === 'drying-table') {
      const metrics = [
        { type: 'color', value: 'dark-brown' },
        { type: 'smell', value: 'acid' },
        { type: 'moisture', value: 7.5 },
      ] as const
      // One metric is recorded for each call, in the order above, and the move to bagging follows
      // when none is missing.
      const missing = metrics.find(({ type }) => !batch.getCurrentBatchMetrics()[type])
      return () => (missing ? batch.recordBatchMetric(BatchMetricId.generate(), missing) : control.moveToBagging())
    }
    // One filled bag is enough: a call registers a bag if none is empty, the next fills it with
    // 9,000 g, and the one after finishes.
    if ((await control.getJuteBagHarvests()._unwrapOrThrow()).length > 0) {
      return () => control.finishBagging({ foreignMatterWeightInGrams: 120, defectiveBeansWeightInGrams: 80 })
    }
    const bag = (await all(JuteBag)).find(({ contentsStatus }) => contentsStatus === 'empty')
    const labelNumber = String(100_000 + ++this.labels)
    if (!bag) return () => JuteBag.register(JuteBagId.generate(), { labelNumber })
    return () => control.registerJuteBagHarvest(bag, JuteBagHarvestId.generate(), { weightInGrams: 9_000 })
  }
}
