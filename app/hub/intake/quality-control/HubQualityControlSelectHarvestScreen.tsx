import { WhichWeight } from '@/app/components/barrels'
import { SelectHarvestScreen } from '../harvests'
import { useHubQualityControlSelectHarvest } from './useHubQualityControlSelectHarvest'

/** The harvests whose quality is still to be judged. */
export function HubQualityControlSelectHarvestScreen() {
  return <SelectHarvestScreen withWeight={WhichWeight.Wet} {...useHubQualityControlSelectHarvest()} />
}
