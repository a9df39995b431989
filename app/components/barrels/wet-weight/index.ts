export { BarrelInfoCompact } from './BarrelInfoCompact'
export {
  BarrelWetWeightDialog,
  type BarrelWetWeightResult,
  useBarrelWetWeightController,
} from './BarrelWetWeightDialog'
