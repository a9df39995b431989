export {
  FarmerInfoDialog,
  FarmerInfoDialogResult,
  useFarmerInfoController,
} from './FarmerInfoDialog'
export { FarmerListItem } from './FarmerListItem'
export { FarmerSearchInput } from './FarmerSearchInput'
export { FarmersList } from './FarmersList'
export { farmersListCopy } from './farmersListCopy'
export { useBarrelsAtFarmer } from './useBarrelsAtFarmer'
export { useFarmer } from './useFarmer'
export { useFarmerFarms } from './useFarmerFarms'
export { useFarmerPhoto } from './useFarmerPhoto'
export { usePagedFarmers } from './usePagedFarmers'
export { useSdkFarmers } from './useSdkFarmers'
