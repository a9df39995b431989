import type { CDateTime, EntityId, UserId } from '@/domain/kernel'
import type { BarrelLocation } from './BarrelLocation'
import type {
  BarrelEscalationType,
  BarrelHarvestQualityControlLocation,
  BarrelHarvestQualityControlPassedStatus,
} from './vocabulary'

/** The wet cocoa in a barrel. */
export interface BarrelHarvest {
  pickedUpBy: UserId
  farmerId: EntityId
  plotId: EntityId
  /** Estimated when the barrel is filled. */
  volumeInLiters: number
  /** Net, known from the check-in on, as are the two fields below. */
  weightInGrams?: number
  checkedInAt?: CDateTime
  checkedInBy?: UserId
  quality?: BarrelHarvestQuality
  escalationStatus?: BarrelHarvestEscalation
}

export interface BarrelHarvestQuality {
  qualityControlLocation: BarrelHarvestQualityControlLocation
  status: BarrelHarvestQualityControlPassedStatus
  verifiedBy: UserId
  note: string
}

export interface BarrelHarvestEscalation {
  escalatedAt: CDateTime
  escalatedBy: UserId
  escalationTypes: BarrelEscalationType[]
  escalationLocation?: BarrelLocation
  reason: string
}

export interface BarrelDamage {
  damageLocation?: BarrelLocation
  damagedSince: CDateTime
  damageDescription?: string
}
