import type { BarrelCollection, BarrelContentsStatus, FarmHarvest, Grn } from '@/domain/collection'
import type { CDateTime, EntityId, Facility, UserId } from '@/domain/kernel'
import type { Farm, Farmer } from '@/domain/registry'

/** The list that asks where its barrels come from. */
export const BarrelsSourceContext = {
  BarrelsInCar: 'inCar',
  BarrelsDeliveredOnTrip: 'deliveredOnTrip',
  BarrelsAtFarmer: 'atFarmer',
  BarrelsToCheckIn: 'barrelsToCheckIn',
  BarrelsInFermentation: 'barrelsInFermentation',
} as const
export type BarrelsSourceContext = (typeof BarrelsSourceContext)[keyof typeof BarrelsSourceContext]

export const BarrelSourceType = { Facility: 'facility', Farmer: 'farmer', Farm: 'farm', Driver: 'driver' } as const
export type BarrelSourceType = (typeof BarrelSourceType)[keyof typeof BarrelSourceType]

type FarmGroup = {
  type: typeof BarrelSourceType.Farm
  farmerId?: EntityId
  farmer?: Farmer
  farm?: Farm
  farmHarvestId: EntityId
  grade?: FarmHarvest['grade']
  grnId?: EntityId
}
type FarmerGroup = {
  type: typeof BarrelSourceType.Farmer
  farmer?: Farmer
  /** Of the note that covers the harvests, which may itself be missing here. */
  grnId?: EntityId
  grn?: Grn
}
type FacilityGroup = { type: typeof BarrelSourceType.Facility; facility?: Facility }
type DriverGroup = { type: typeof BarrelSourceType.Driver; userId?: UserId; userName?: string }

/** Who or what barrels came from or went to. What this handset doesn't know of it is missing, never the barrels. */
export type BarrelSourceOwner = FarmGroup | FarmerGroup | FacilityGroup | DriverGroup

export type BarrelSourceGroup = BarrelSourceOwner & {
  time?: CDateTime
  /** The time matters as the time that has passed since. */
  timeAgo?: boolean
}

export type BarrelSourceSubgroup = {
  key: string
  /** The plot that filled the barrels, where several plots share a group. */
  subgroup?: { farm?: Farm; qualityControlDone: boolean }
  barrels: BarrelCollection
}

export type BarrelSource = {
  /** No two sources of a set have the same. */
  key: string
  group: BarrelSourceGroup
  subgroups: BarrelSourceSubgroup[]
}

export type BarrelSourceSet = { sources: BarrelSource[]; barrelsCount: number }

/** By the contents that the screen shows together, in the order of their first barrels. */
export type BarrelSourceSets = ReadonlyMap<BarrelContentsStatus, BarrelSourceSet>

/** The newest first. What has no time goes last. */
export const toSourceSet = (sources: readonly BarrelSource[]): BarrelSourceSet => ({
  sources: [...sources].sort((a, b) => (b.group.time?.toMillis() ?? 0) - (a.group.time?.toMillis() ?? 0)),
  barrelsCount: sources.flatMap(({ subgroups }) => subgroups).reduce((count, { barrels }) => count + barrels.length, 0),
})
