/*
 * Shows the facts of one harvest in a bottom sheet and answers with what the user chose. The
 * caller opens it through the controller with a source and an optional action, then waits for the
 * result. The dialog changes nothing itself: its buttons resolve the controller with a
 * HarvestDialogResult, and the caller carries out the command. The facts are worked out from the
 * source's barrels and its group's time.
 */
import { use } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { APPROXIMATE_MARK, TOTALS_SEPARATOR, WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useDatetime, useFormatDate } from '@/app/frame/dates'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { BarrelCollection, FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS } from '@/domain/collection'
import { FARM_HARVEST_GRADE_DOMESTIC } from '@/domain/kernel'
import { FactRow, type HarvestSource, totalVolumeLabel, totalWeightLabel } from '../harvests'

/**
 * The same strings are the keys of the commands table in useFermentingHarvests, so a change here
 * has to be made there too.
 */
export const HarvestDialogResult = {
  Close: 'close',
  MarkReadyForBatch: 'markReadyForBatch',
  MarkNotReadyForBatch: 'markNotReadyForBatch',
} as const
/**
 * Shares its name with the object above, so one import gives both the values and their union type.
 */
export type HarvestDialogResult = (typeof HarvestDialogResult)[keyof typeof HarvestDialogResult]
/**
 * Leaves out Close, so that the commands table needs an entry for each real action and none for
 * closing.
 */
export type HarvestAction = Exclude<HarvestDialogResult, typeof HarvestDialogResult.Close>

type HarvestDialogData = {
  source: HarvestSource
  /** What can be done with the harvest, if anything. */
  action?: HarvestAction
}

/**
 * Called by the hook that opens the dialog, not by the dialog itself. Both sides must hold the
 * same controller for the answer to arrive.
 */
export const useHarvestDialogController = () => useModalController<HarvestDialogData, HarvestDialogResult>()
type HarvestDialogController = ReturnType<typeof useHarvestDialogController>

/** How far a harvest has come in its closed barrels. */
export function HarvestDialog({ controller }: { controller: HarvestDialogController }) {
  const { ref, isOpen, data, resolve } = controller
  const copy = useHarvestDialogCopy()
  // There is no data until a harvest is opened. The return stands after the hook call above,
  // because hooks must run in the same order on each render.
  if (!data) return null

  const { source, action } = data
  // Going back and pressing the button give the same answer, so the waiting caller has one case to
  // handle.
  const close = () => resolve(HarvestDialogResult.Close)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <HarvestFacts source={source} />
      <ButtonRow>
        {action && <CustomButton label={copy.actionCtaLabel(action)} onPress={() => resolve(action)} />}
        <CustomButton label={copy.closeCtaLabel} variant="secondary" onPress={close} />
      </ButtonRow>
    </BottomSheet>
  )
}

/**
 * A component of its own, so its hooks run only while there is a source to show.
 */
function HarvestFacts({ source: { group, subgroups } }: { source: HarvestSource }) {
  const { colors } = useAppTheme()
  const { ago } = useFormatDate()
  const { getDatetime } = useDatetime()
  const copy = useHarvestDialogCopy()
  // Flattens the subgroups into one collection for the totals line: subgroups of 3 and 2 barrels
  // count as 5.
  const barrels = new BarrelCollection(subgroups.flatMap(subgroup => subgroup.barrels.exportArray()))
  // The moment at which the required hours are over. Without a group time it is undefined and the
  // remaining-time row is left out. The row also goes once that moment is reached, since ripeAt
  // must be later than now.
  const ripeAt = group.time?.plus({ hours: FARM_HARVEST_READY_FOR_BATCH_AFTER_HOURS })
  const label = { color: colors.onSurfaceVariant }
  return (
    <View style={styles.facts}>
      <View>
        <View style={styles.from}>
          <Text variant="bodyLarge" style={[styles.fromLabel, label]}>
            {copy.fromLabel}
          </Text>
          {group.grade === FARM_HARVEST_GRADE_DOMESTIC && (
            <>
              <WarningIcon width={16} height={16} color={colors.onWarningContainer} />
              <Text variant="bodyMedium">{copy.domesticLabel}</Text>
            </>
          )}
        </View>
        <Text variant="titleLarge" role="heading" nativeID={use(SheetTitleId)} style={styles.bold}>
          {group.farmer?.name.getFullName()}
        </Text>
      </View>
      <FactRow label={copy.plotLabel} value={group.farm?.name} />
      <Text variant="titleMedium" style={styles.bold}>
        {copy.totalsLabel(barrels)}
      </Text>
      <View>
        <FactRow label={copy.timeInBarrelsLabel} value={ago(group.time, { precision: 'long' })} />
        {ripeAt && ripeAt > getDatetime() && (
          <FactRow label={copy.remainingLabel} value={ago(ripeAt, { precision: 'long' })} />
        )}
      </View>
    </View>
  )
}

const useHarvestDialogCopy = () => ({
  fromLabel: t('general.barrelsSourceItem.from'),
  plotLabel: t('general.barrelsSourceItem.fromPlot'),
  domesticLabel: t('general.barrelsSourceItem.domestic'),
  timeInBarrelsLabel: t('general.barrelsSourceItem.timeInBarrels'),
  remainingLabel: t('hub.harvestDialog.remaining'),
  closeCtaLabel: t('common.close'),
  // Whatever is not MarkReadyForBatch gets the other label. That holds while HarvestAction has two
  // members; a third would need its own branch.
  actionCtaLabel: (action: HarvestAction) =>
    action === HarvestDialogResult.MarkReadyForBatch
      ? t('hub.harvestDialog.markReadyCta')
      : t('hub.harvestDialog.markNotReadyCta'),
  // Joined in a fixed order: count, volume, wet weight, dry weight. Only the dry weight carries
  // the approximate mark.
  totalsLabel: (barrels: BarrelCollection) =>
    [
      t('common.barrels', { count: barrels.length }),
      totalVolumeLabel(barrels),
      totalWeightLabel(barrels, WhichWeight.Wet),
      APPROXIMATE_MARK + totalWeightLabel(barrels, WhichWeight.Dry),
    ].join(TOTALS_SEPARATOR),
})

const styles = StyleSheet.create({
  facts: { gap: styleTokens.spacing.md, paddingBottom: styleTokens.spacing.lg },
  from: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
  fromLabel: { flex: 1 },
  bold: { fontWeight: '700' },
})
