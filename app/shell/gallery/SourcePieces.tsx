/*
 * Shows the same barrels grouped by where they came from: a farmer, a farm and a driver. The
 * caller hands in the barrels, while the farmer and the farms are made here. Each item pairs a
 * source with one of three contexts. Importing makeFarmer also registers the farmer package,
 * before the farmer below is made.
 */
import { BarrelSourceType, BarrelsSourceContext, BarrelsSourceItem } from '@/app/scanning/sources'
import { type Barrel, BarrelCollection } from '@/domain/collection'
import { CDateTime } from '@/domain/kernel'
import { Farm, registerFarmPackage } from '@/domain/registry'
import { makeFarmer } from './FarmerPieces'
import { Section } from './Section'

// There is no client here that would have done it.
registerFarmPackage()

const farmer = makeFarmer('Amina', 'Ngo')
/**
 * The name is the id as well, so farms with different names count as different entities.
 */
const farm = (name: string) =>
  Object.assign(new Farm({ entityType: 'Farm', entityId: name, tenantId: '', facilityId: '' }), { name })
const { BarrelsInCar, BarrelsToCheckIn, BarrelsAtFarmer } = BarrelsSourceContext

/** Barrels that came together, each list with its own words. */
export function SourcePieces({ filled, empty }: { filled: readonly Barrel[]; empty: Barrel }) {
  const time = CDateTime.now().minus({ hours: 3 })
  // One subgroup for each barrel, on plots Old mill 1, Old mill 2 and so on. Only the first has
  // passed quality control, so both cases show once there are two barrels.
  const plots = filled.map((barrel, index) => ({
    key: barrel.id,
    subgroup: { farm: farm(`Old mill ${index + 1}`), qualityControlDone: index === 0 },
    barrels: new BarrelCollection([barrel]),
  }))
  // The opposite of plots: all barrels in a single subgroup without a farm, so a constant key is
  // enough.
  const together = (...barrels: Barrel[]) => [{ key: '0', barrels: new BarrelCollection(barrels) }]
  return (
    <Section title="Sources">
      <BarrelsSourceItem
        source={{ key: '1', group: { type: BarrelSourceType.Farmer, farmer, time }, subgroups: plots }}
        sourceContext={BarrelsInCar}
        viewType="filled"
      />
      <BarrelsSourceItem
        source={{
          key: '2',
          group: {
            type: BarrelSourceType.Farm,
            farmer,
            farmerId: '1',
            farm: farm('Plot behind the old mill, Konongo'),
            farmHarvestId: '2',
            grade: 'domestic',
            grnId: '3',
            time,
          },
          subgroups: together(...filled),
        }}
        sourceContext={BarrelsToCheckIn}
        viewType="filled"
        withWeight="wet"
        onPress={() => {}}
      />
      <BarrelsSourceItem
        source={{
          key: '3',
          group: { type: BarrelSourceType.Driver, time, timeAgo: true },
          subgroups: together(empty),
        }}
        sourceContext={BarrelsAtFarmer}
        viewType="empty"
      />
    </Section>
  )
}
