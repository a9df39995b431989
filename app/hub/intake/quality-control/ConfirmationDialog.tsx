/*
 * Asks for a final yes or no before quality decisions are recorded, showing how many barrels get
 * each status. A caller opens it through the controller with the counts as data and awaits the
 * answer. The buttons and the back action settle that answer through resolve. The dialog itself
 * records nothing.
 */
import { use } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { SheetChoice } from '@/app/components/barrels/sheets/SheetChoice'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { type BarrelHarvestQualityControlStatus, BarrelHarvestStatusQualityControlStatuses } from '@/domain/collection'
import { QualityCountCard } from './QualityCountCard'

/**
 * The object gives the values at run time and the type of the same name gives their union, so one
 * import serves both.
 */
export const ConfirmationDialogResult = { Cancel: 'cancel', Confirm: 'confirm' } as const
export type ConfirmationDialogResult = (typeof ConfirmationDialogResult)[keyof typeof ConfirmationDialogResult]

/** How many barrels will have which quality. */
type ConfirmationDialogData = Record<BarrelHarvestQualityControlStatus, number>

export const useConfirmationDialogController = () =>
  useModalController<ConfirmationDialogData, ConfirmationDialogResult>()
type ConfirmationDialogController = ReturnType<typeof useConfirmationDialogController>

/** The last look before barrels are judged. */
export function ConfirmationDialog({ controller }: { controller: ConfirmationDialogController }) {
  const { colors } = useAppTheme()
  const { ref, isOpen, opening, data, resolve } = controller
  // There is nothing to count without data, so nothing is drawn. The hook above has to stay before
  // this return, because React needs the same hooks on every render.
  if (!data) return null

  // Shared by the back action and the cancel button, so both ways out give the caller the same
  // answer.
  const cancel = () => resolve(ConfirmationDialogResult.Cancel)
  // The title adds the three counts: 1 good, 0 fair and 2 rejected make 3 barrels. As opening is
  // the key of SheetChoice, a new value mounts it afresh and drops the state it had.
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel} backgroundColor={colors.surfaceContainerLowest}>
      <Title count={data.good + data.fair + data.rejected} />
      <View style={styles.counts}>
        {BarrelHarvestStatusQualityControlStatuses.map(status => (
          <QualityCountCard key={status} type={status} count={data[status]} />
        ))}
      </View>
      <SheetChoice
        key={opening}
        readingMs={1_000}
        keep={{ label: t('common.cancel'), onPress: cancel }}
        go={{
          label: t('hub.qualityControl.harvestQualityControl.confirm'),
          onPress: () => resolve(ConfirmationDialogResult.Confirm),
        }}
      />
    </BottomSheet>
  )
}

/**
 * A component of its own, so that the context is read below BottomSheet in the tree and not above
 * it, where ConfirmationDialog runs.
 */
function Title({ count }: { count: number }) {
  return (
    <Text variant="headlineSmall" role="heading" nativeID={use(SheetTitleId)} style={styles.title}>
      {t('common.barrels', { count })}
    </Text>
  )
}

const styles = StyleSheet.create({
  title: { fontWeight: '700', textAlign: 'center' },
  counts: { flexDirection: 'row', gap: styleTokens.spacing.sm, marginVertical: styleTokens.spacing.md },
})
