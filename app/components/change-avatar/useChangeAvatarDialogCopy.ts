import { t } from '@/app/core/texts'
import { USER_PHOTO_ERROR, type UserPhotoError } from './useUserPhoto'

const TEXTS = 'general.settings.changeAvatarDialog'

const errorKeys = {
  [USER_PHOTO_ERROR.TOO_LARGE]: `${TEXTS}.errors.tooLarge`,
  [USER_PHOTO_ERROR.UNSUPPORTED_TYPE]: `${TEXTS}.errors.unsupportedType`,
  [USER_PHOTO_ERROR.NO_INTERNET]: 'common.errors.noInternet',
  [USER_PHOTO_ERROR.FAILED]: `${TEXTS}.errors.failed`,
} as const

export const useChangeAvatarDialogCopy = () => ({
  titleLabel: t(`${TEXTS}.title`),
  selectPhotoLabel: t(`${TEXTS}.selectPhoto`),
  takePhotoLabel: t(`${TEXTS}.takePhoto`),
  deleteLabel: t(`${TEXTS}.delete`),
  pickerFailedLabel: t(`${TEXTS}.errors.picker`),
  cameraPermissionLabel: t(`${TEXTS}.errors.cameraPermission`),
  photoErrorLabel: (error: UserPhotoError) => t(errorKeys[error]),
})
