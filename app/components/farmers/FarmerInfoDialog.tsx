/*
 * Shows a farmer's photo, id, phone number and plots in a bottom sheet, and answers whoever opened
 * it with how it was left. The controller carries the arguments in and the answer out: open passes
 * the farmer and options, the content is drawn from them, and each way out calls resolve. Photo,
 * farms and barrels load separately, so the rows fill up one by one.
 */
import { use } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { AvatarImage } from '@/app/kit/headers/AvatarImage'
import { IdCardIcon, TreeIcon } from '@/app/kit/icons'
import { AvatarPlaceholderImageField } from '@/app/kit/pictures'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { dial } from '@/app/platform/dial'
import type { Farmer } from '@/domain/registry'
import { FarmerInfoRow } from './FarmerInfoRow'
import { useBarrelsAtFarmer } from './useBarrelsAtFarmer'
import { useFarmerFarms } from './useFarmerFarms'
import { useFarmerPhoto } from './useFarmerPhoto'

/**
 * The constant and the type share a name, so one import serves both for the values and for typing
 * an answer.
 */
export const FarmerInfoDialogResult = { Close: 'close', Confirm: 'confirm', ViewBarrels: 'view-barrels' } as const
export type FarmerInfoDialogResult = (typeof FarmerInfoDialogResult)[keyof typeof FarmerInfoDialogResult]

type FarmerInfoDialogArgs = {
  farmer: Farmer
  /** Asks whether this is the farmer, in place of the close cross. */
  withButtons?: boolean
  /** Leads to the barrels at the farmer. */
  withBarrels?: boolean
  /**
   * Passed on to the photo and the barrels, but not to the farms.
   */
  isOnline?: boolean
}

/**
 * Ties the arguments and the answer together, so that open and resolve are checked against the
 * same two types. The controller's type is derived from it and follows any change.
 */
export const useFarmerInfoController = () => useModalController<FarmerInfoDialogArgs, FarmerInfoDialogResult>()
export type FarmerInfoController = ReturnType<typeof useFarmerInfoController>

/** Who a farmer is. */
export function FarmerInfoDialog({ controller }: { controller: FarmerInfoController }) {
  const { ref, isOpen, data, resolve } = controller
  // Going back gives the same answer as the cross and the exit button, so the opener can't tell
  // them apart.
  const close = () => resolve(FarmerInfoDialogResult.Close)
  // There is no data before the first open, so the sheet counts as open only once there is a
  // farmer to show. The hooks in FarmerInfo can therefore rely on having one.
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen && data !== undefined} onBack={close}>
      {data && <FarmerInfo {...data} onAnswer={resolve} />}
    </BottomSheet>
  )
}

type FarmerInfoProps = FarmerInfoDialogArgs & { onAnswer: (answer: FarmerInfoDialogResult) => void }

/**
 * A component of its own because its hooks need a farmer, and hooks can't be called conditionally
 * in the dialog itself.
 */
function FarmerInfo({ farmer, withButtons, withBarrels = false, isOnline, onAnswer }: FarmerInfoProps) {
  const { colors } = useAppTheme()
  const photo = useFarmerPhoto({ farmer, isOnline })
  const { result: farms } = useFarmerFarms({ farmer })
  // Called in any case, as hooks must be, but `runWhen` holds the query back if the row for it
  // isn't shown.
  const barrels = useBarrelsAtFarmer({ farmerId: farmer.id, isOnline, runWhen: withBarrels })
  // Undefined means not known yet, while 0 is an answer. With 0 the row shows the number but has
  // no chevron and can't be pressed; from 1 on it leads to the barrels.
  const barrelsCount = barrels.hasAnswer ? barrels.result.length : undefined
  // The number of farms chooses between the singular and plural label. It is undefined until the
  // farms have loaded.
  const copy = useFarmerInfoDialogCopy(farms?.length)

  // Either the cross or the two buttons are there, not both, so a question has to be answered by a
  // button or by going back. The phone row shows the local number but dials the full one. Farm
  // names are joined by line breaks, one to a line.
  return (
    <>
      {!withButtons && (
        <View style={styles.close}>
          <IconButton glyph="close" label={t('common.close')} onPress={() => onAnswer(FarmerInfoDialogResult.Close)} />
        </View>
      )}
      <View style={styles.content}>
        <AvatarImage photoUrl={photo} placeholder={AvatarPlaceholderImageField} style={styles.photo} />
        <Text variant="headlineSmall" role="heading" nativeID={use(SheetTitleId)} style={styles.name}>
          {farmer.name.getFullName()}
        </Text>
        <FarmerInfoRow
          icon={<IdCardIcon width={20} height={20} color={colors.onSurfaceVariant} />}
          label={copy.nationalIdLabel}
          value={farmer.nationalId?.toString()}
        />
        <FarmerInfoRow
          icon="phone-outline"
          label={copy.phoneNumberLabel}
          value={farmer.phoneNumber.localNumber}
          onPress={() => dial(farmer.phoneNumber.toString())}
        />
        <FarmerInfoRow
          icon={<TreeIcon width={20} height={20} color={colors.onSurfaceVariant} />}
          label={copy.plotsLabel}
          value={farms?.map(({ name }) => name).join('\n')}
        />
        {withBarrels && (
          <FarmerInfoRow
            icon="barrel-outline"
            label={copy.barrelsLabel}
            value={barrelsCount?.toString()}
            withChevron={Boolean(barrelsCount)}
            onPress={barrelsCount ? () => onAnswer(FarmerInfoDialogResult.ViewBarrels) : undefined}
          />
        )}
      </View>
      {withButtons && (
        <ButtonRow>
          <CustomButton
            label={copy.exitButtonLabel}
            variant="secondary"
            onPress={() => onAnswer(FarmerInfoDialogResult.Close)}
          />
          <CustomButton label={copy.confirmButtonLabel} onPress={() => onAnswer(FarmerInfoDialogResult.Confirm)} />
        </ButtonRow>
      )}
    </>
  )
}

/**
 * Translates at each render. Only the label for the plots depends on the count; the others are
 * fixed texts.
 */
const useFarmerInfoDialogCopy = (count?: number) => ({
  nationalIdLabel: t('field.visitFarmer.farmerInfoDialog.nationalId'),
  phoneNumberLabel: t('field.visitFarmer.farmerInfoDialog.phoneNumber'),
  plotsLabel: t('field.visitFarmer.farmerInfoDialog.plots', { count }),
  barrelsLabel: t('field.visitFarmer.farmerInfoDialog.barrels'),
  exitButtonLabel: t('field.visitFarmer.farmerInfoDialog.exitButton'),
  confirmButtonLabel: t('field.visitFarmer.farmerInfoDialog.confirmButton'),
})

/**
 * The cross is taken out of the flow so that it takes no height from the photo. It comes before
 * the content in the tree, so it needs the zIndex to stay on top and receive touches.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: styleTokens.spacing.md },
  photo: { alignSelf: 'center', width: 120, height: 120, borderRadius: 60 },
  name: { marginVertical: styleTokens.spacing.normal, fontWeight: '700', textAlign: 'center' },
  close: { position: 'absolute', top: styleTokens.spacing.md, right: styleTokens.spacing.md, zIndex: 1 },
})
