export {
  BarrelSelectManuallyDialog,
  type BarrelSelectManuallyRequest,
  useBarrelSelectManuallyController,
} from './BarrelSelectManuallyDialog'
export { BarrelSelectManuallyDisplayMode } from './BarrelSelectManuallyList'
