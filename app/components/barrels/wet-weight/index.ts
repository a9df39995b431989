export { BarrelInfoCompact } from './BarrelInfoCompact'
export { BarrelWetWeightDialog, useBarrelWetWeightController } from './BarrelWetWeightDialog'
