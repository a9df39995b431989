/*
 * Shows the scanning step: a panel with the tumbler, the grade and the filled volume, followed by
 * the list of scanned harvests. The panel is passed to ScannedHarvestsList as its header, so the
 * two scroll as one. The component keeps no state; groups, volume and count come in from
 * useBatchBarrels by way of NewBatchScreen.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { ScanListHeader, ScanProgressPanel } from '@/app/components/barrels'
import { getStyles } from '@/app/components/barrels/scan-list/ScanList'
import { GradeMark } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel } from '@/domain/collection'
import { FARM_HARVEST_GRADE_DOMESTIC, type FarmHarvestGrade } from '@/domain/kernel'
import type { Tumbler } from '@/domain/processing'
import { ScannedHarvestsList } from './ScannedHarvestsList'
import type { ScannedHarvestGroup } from './scannedHarvestGroups'

type ScanBarrelsStepProps = {
  /**
   * Optional because the choice may hold none. The panel then falls back to an empty label and a
   * maximum of 0.
   */
  tumbler?: Tumbler
  /** That of the batch, as soon as it has a barrel. */
  grade?: FarmHarvestGrade
  /**
   * Already grouped and ordered, newest scan first. The list draws them in this order.
   */
  groups: readonly ScannedHarvestGroup[]
  /**
   * The total harvest volume of the scanned barrels, shown against the tumbler's volume as the
   * maximum.
   */
  volumeInLiters: number
  /** How many barrels could still join. */
  availableBarrelsCount: number
  /** The one that was just read. */
  scannedBarrel?: Barrel
  /**
   * Opens the picker by a press on the count, for barrels that are not read by a tag.
   */
  onSelectManually?: () => void
}

/** What goes into the tumbler. */
export function ScanBarrelsStep({
  tumbler,
  grade,
  groups,
  volumeInLiters,
  availableBarrelsCount,
  scannedBarrel,
  onSelectManually,
}: ScanBarrelsStepProps) {
  // The style that closes off a scan list at its bottom. The list puts it on the last barrel of
  // each harvest; with no groups there is no such row, so the header takes it instead.
  const { end } = getStyles(useAppTheme())
  return (
    <ScannedHarvestsList
      groups={groups}
      markedBarrelId={scannedBarrel?.id}
      header={
        <View style={styles.header}>
          <ScanProgressPanel
            info={
              <>
                <Text variant="bodyLarge" numberOfLines={1}>
                  {t('hub.batchFlow.newBatchScreen.tumbler', { labelNumber: tumbler?.labelNumber ?? '' })}
                </Text>
                <View style={styles.grade}>
                  <Text variant="bodyLarge">{t('hub.batchFlow.newBatchScreen.grade')}</Text>
                  {grade && (
                    <>
                      <GradeMark grade={grade} size={16} />
                      <Text variant="bodyLarge">{gradeLabel(grade)}</Text>
                    </>
                  )}
                </View>
              </>
            }
            count={availableBarrelsCount}
            onCountPress={onSelectManually}
            currentValue={volumeInLiters}
            maxValue={tumbler?.volumeInLitres ?? 0}
            progressLabel="L"
          />
          <ScanListHeader scannedBarrel={scannedBarrel} style={groups.length === 0 && end} />
        </View>
      }
    />
  )
}

/**
 * Every grade other than the domestic one reads as premium, so a further grade would need its own
 * case here.
 */
const gradeLabel = (grade: FarmHarvestGrade) =>
  grade === FARM_HARVEST_GRADE_DOMESTIC
    ? t('hub.batchFlow.newBatchScreen.gradeDomestic')
    : t('hub.batchFlow.newBatchScreen.gradePremium')

const styles = StyleSheet.create({
  header: { gap: styleTokens.spacing.normal },
  grade: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
})
