export { BarrelFillLevelSlider } from './BarrelFillLevelSlider'
export { ChangeBarrelFillLevelDialog, useChangeBarrelFillLevelDialogController } from './ChangeBarrelFillLevelDialog'
