import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { colorsOpacity, Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { MenuItem } from '@/app/kit/controls'
import { Spinner } from '@/app/kit/motion/Spinner'
import { useCamera } from '@/app/kit/scanner'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { pickPhoto } from '@/app/platform/photoPicker'
import { USER_PHOTO_ERROR, type UserPhotoError, useUserPhoto } from './useUserPhoto'

type ChangeAvatarData = { withDeleteButton: boolean }

export const useChangeAvatarController = () => useModalController<ChangeAvatarData, void>()

/** Lets the person choose, take or delete their photo. */
export function ChangeAvatarDialog({ controller }: { controller: ModalController<ChangeAvatarData, void> }) {
  const copy = useChangeAvatarDialogCopy()
  const { colors } = useAppTheme()
  const { showErrorToast } = useCustomToast()
  const { checkCameraPermission } = useCamera()
  const { uploadUserPhoto, deleteUserPhoto, isBusy } = useUserPhoto()
  const { data, isOpen, ref } = controller
  if (!data) return null

  const close = () => controller.resolve()
  const finish = (outcome: Awaited<ReturnType<typeof deleteUserPhoto>>) => {
    if (outcome?.isOk) close()
    else if (outcome) showErrorToast(copy.photoErrorLabel(outcome.error))
  }
  const choosePhoto = async (from: 'library' | 'camera') => {
    const picked = await pickPhoto(from)
    if (picked.isErr()) showErrorToast(copy.pickerFailedLabel)
    else if (picked.value) finish(await uploadUserPhoto(picked.value))
  }
  const takePhoto = async () => {
    if (await checkCameraPermission()) await choosePhoto('camera')
    else showErrorToast(copy.cameraPermissionLabel)
  }
  const choice = (glyph: GlyphName, label: string, onPress: () => Promise<void>, color = colors.onSurface) => (
    <MenuItem
      label={label}
      labelColor={color}
      icon={<Glyph name={glyph} size={24} color={color} />}
      disabled={isBusy}
      onPress={() => void onPress()}
    />
  )

  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={copy.titleLabel} onBack={close} />
      <View style={styles.choices}>
        {choice('image-outline', copy.selectPhotoLabel, () => choosePhoto('library'))}
        {choice('camera-outline', copy.takePhotoLabel, takePhoto)}
        {data.withDeleteButton &&
          choice('delete-outline', copy.deleteLabel, async () => finish(await deleteUserPhoto()), colors.error)}
        {isBusy && (
          <View style={[styles.busy, { backgroundColor: colors.surfaceContainerLow + colorsOpacity[90] }]}>
            <Spinner />
          </View>
        )}
      </View>
    </BottomSheet>
  )
}

const TEXTS = 'general.settings.changeAvatarDialog'

const errorKeys = {
  [USER_PHOTO_ERROR.TOO_LARGE]: `${TEXTS}.errors.tooLarge`,
  [USER_PHOTO_ERROR.UNSUPPORTED_TYPE]: `${TEXTS}.errors.unsupportedType`,
  [USER_PHOTO_ERROR.NO_INTERNET]: 'common.errors.noInternet',
  [USER_PHOTO_ERROR.FAILED]: `${TEXTS}.errors.failed`,
} as const

const useChangeAvatarDialogCopy = () => ({
  titleLabel: t(`${TEXTS}.title`),
  selectPhotoLabel: t(`${TEXTS}.selectPhoto`),
  takePhotoLabel: t(`${TEXTS}.takePhoto`),
  deleteLabel: t(`${TEXTS}.delete`),
  pickerFailedLabel: t(`${TEXTS}.errors.picker`),
  cameraPermissionLabel: t(`${TEXTS}.errors.cameraPermission`),
  photoErrorLabel: (error: UserPhotoError) => t(errorKeys[error]),
})

const styles = StyleSheet.create({
  choices: { paddingVertical: styleTokens.spacing.sm },
  busy: { ...StyleSheet.absoluteFill, justifyContent: 'center', alignItems: 'center' },
})
