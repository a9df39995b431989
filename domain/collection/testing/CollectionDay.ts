/*
 * Leads the collection domain through its own commands, so that a test can begin with a harvest in
 * the state it needs, up to quality control. The steps build on one another: checkIn runs deliver,
 * which runs collect and sign, and collect fills barrels that were registered and handed over one
 * at a time. Farmer, plot, clock and label counter are shared by all steps of a day. Signing in
 * changes the context of the shared entity manager, so a command runs under whichever role signed
 * in last.
 */
import { CDateTime, EntityId, entityManager, type UserRole } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { startRegistry } from '@/domain/registry/testing'
import { Barrel, BarrelId, type BarrelType, FarmHarvestBarrelCollection, registerBarrelPackage } from '../barrel'
import {
  type CollectOptions,
  FarmHarvest,
  FarmHarvestGrnCollection,
  FarmHarvestId,
  registerFarmHarvestPackage,
} from '../farm-harvest'
import { Grn, GrnId, registerGrnPackage } from '../grn'

/**
 * A day of collecting cocoa from one farmer's plot, over empty storages. Every step is taken by somebody who takes it in
 * the field too, who then stays signed in.
 */
export class CollectionDay {
  farmerId = EntityId().generate()
  plotId = EntityId().generate()
  readonly storages = startRegistry()
  /**
   * Time stands still unless passHours moves it, so tests can compare exact dates.
   */
  private now = CDateTime.fromISO('2025-03-14T08:00:00Z')
  private barrelsMade = 0

  /**
   * Field initializers run before this body, so the registry has been started by the time the
   * packages register.
   */
  constructor() {
    registerBarrelPackage()
    registerFarmHarvestPackage()
    registerGrnPackage()
    // A function rather than a value: it reads the field at each call and so follows passHours.
    entityManager().setEventContext({ datetimeProvider: () => this.now })
  }

  signIn(role: UserRole) {
    entityManager().setEventContext({ context: contexts[role] })
  }

  passHours(hours: number) {
    this.now = this.now.plus({ hours })
  }

  async registerBarrel(barrelType: BarrelType = 'standard'): Promise<Barrel> {
    this.signIn('warehouse-operator')
    this.barrelsMade++
    // Counting keeps the labels of one day distinct: the first barrel gets 000001, the second
    // 000002.
    const labelNumber = String(this.barrelsMade).padStart(6, '0')
    const registered = Barrel.register(BarrelId.generate(), { barrelType, labelNumber, isRfidTagReady: true })
    const [barrel] = await registered._unwrapOrThrow()
    return barrel
  }

  async handBarrelToFarmer(barrelType?: BarrelType): Promise<Barrel> {
    const barrel = await this.registerBarrel(barrelType)
    this.signIn('driver')
    await barrel.pickUpFromPickupZone()._unwrapOrThrow()
    await barrel.handToFarmer({ farmerId: this.farmerId })._unwrapOrThrow()
    return barrel
  }

  /** One standard barrel per volume, filled and still at the farmer. */
  async fillBarrels(...litres: number[]): Promise<FarmHarvestBarrelCollection> {
    const barrels = FarmHarvestBarrelCollection.new(this.farmerId, this.plotId)
    for (const volume of litres) {
      const barrel = await this.handBarrelToFarmer()
      await barrels.addAndFillWithHarvest(barrel, volume)._unwrapOrThrow()
    }
    return barrels
  }

  /** Collected by the driver: "collected". */
  async collect(litres: number[], options?: CollectOptions): Promise<FarmHarvest> {
    const barrels = await this.fillBarrels(...litres)
    const [harvest] = await FarmHarvest.collect(FarmHarvestId.generate(), barrels, options)._unwrapOrThrow()
    return harvest
  }

  /** Signed for at 2.00 per dry kilogram: "awaiting-delivery". */
  async sign(harvest: FarmHarvest): Promise<Grn> {
    // Signs the driver in again, since a test may have let somebody else act after the collecting.
    this.signIn('driver')
    const harvests = FarmHarvestGrnCollection.new(harvest.farmerId, [harvest])
    const signed = Grn.sign(GrnId.generate(), harvests, { pricePerDryKg: 2, signature: 'c2lnbmVk' })
    const [grn] = await signed._unwrapOrThrow()
    return grn
  }

  /** Signed for and brought to the facility: "awaiting-checkin". */
  async deliver(litres: number[], options?: CollectOptions): Promise<FarmHarvest> {
    const harvest = await this.collect(litres, options)
    await this.sign(harvest)
    await harvest.deliverToFacility()._unwrapOrThrow()
    return harvest
  }

  /** Every barrel weighed, 40 kg of cocoa each: "awaiting-quality-control". */
  async checkIn(litres: number[]): Promise<FarmHarvest> {
    const harvest = await this.deliver(litres)
    // The barrels are weighed first; the harvest's own check-in follows and runs under the hub
    // operator whom weigh signed in.
    await this.weigh(harvest)
    await harvest.checkIn()._unwrapOrThrow()
    return harvest
  }

  async weigh(harvest: FarmHarvest) {
    this.signIn('hub-operator')
    const barrels = await harvest.getBarrels()._unwrapOrThrow()
    // The tare is added to the gross weight, so the cocoa comes to 40,000 g whatever the barrel
    // itself weighs.
    const weighed = barrels.eachAsync(barrel =>
      barrel.checkInWithHarvest({ type: 'gross', totalWeightInGrams: 40_000 + barrel.getTareWeightInGrams() }),
    )
    await weighed._unwrapOrThrow()
  }
}
