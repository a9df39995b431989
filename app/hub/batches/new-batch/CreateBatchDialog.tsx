/*
 * Shows what a new batch will consist of and resolves the controller with confirm or cancel. The
 * caller passes the grade, the scanned harvests and the tumbler as the controller's data.
 * `Summary` works out the totals from the barrels in those harvests, and `Answers` sends the
 * reply. Making the batch is left to whoever awaits that reply.
 */
import { use } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import {
  calculateVolumeTotalLitres,
  calculateWeightTotalGrams,
  TOTALS_SEPARATOR,
  TotalList,
  toKg,
  WhichVolume,
  WhichWeight,
} from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, useHasStood, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { BarrelCollection } from '@/domain/collection'
import { FARM_HARVEST_GRADE_DOMESTIC, type FarmHarvestGrade } from '@/domain/kernel'
import { getHarvestAccentColor, HarvestPlotInfo } from './HarvestPlotInfo'
import type { ScannedHarvestGroup } from './scannedHarvestGroups'

/**
 * The type below is the union of these values, 'confirm' | 'cancel', under the same name.
 */
export const CreateBatchDialogResult = { Confirm: 'confirm', Cancel: 'cancel' } as const
export type CreateBatchDialogResult = (typeof CreateBatchDialogResult)[keyof typeof CreateBatchDialogResult]

type BatchSummary = {
  grade: FarmHarvestGrade
  groups: readonly ScannedHarvestGroup[]
  tumblerLabelNumber: string
  /**
   * Shown as the maximum beside the litres of the harvests; the dialog itself doesn't compare the
   * two.
   */
  tumblerVolumeInLitres: number
}

/** Up to this height the harvests stand there whole. More of them scroll. */
const GROUPS_MAX_HEIGHT = 280

export const useCreateBatchDialogController = () => useModalController<BatchSummary, CreateBatchDialogResult>()
/**
 * Derived from the hook, so the controller's type follows any change to the data or the answers.
 */
export type CreateBatchController = ReturnType<typeof useCreateBatchDialogController>

/** What the batch will be, before it is made. */
export function CreateBatchDialog({ controller }: { controller: CreateBatchController }) {
  const { ref, isOpen, opening, data, resolve } = controller
  // Until there is data there is nothing to sum up, so not even the sheet is rendered.
  if (!data) return null

  // Going back gives the same answer as the cancel button, so the caller has one case to handle
  // for both.
  const cancel = () => resolve(CreateBatchDialogResult.Cancel)
  // The key makes `Answers` start over when `opening` changes, and with it the wait before Confirm
  // can be pressed. `Summary` keeps no state and needs no key.
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <Summary {...data} />
      <Answers key={opening} onAnswer={resolve} />
    </BottomSheet>
  )
}

/**
 * Confirm stays disabled until `useHasStood(1_000)` turns true, so the second tap of a double tap
 * that opened the sheet doesn't make a batch. Cancel works at once. The hook is called in this
 * small component so that its wait belongs to the buttons and restarts when they are mounted anew.
 */
function Answers({ onAnswer }: { onAnswer: (answer: CreateBatchDialogResult) => void }) {
  return (
    <ButtonRow>
      <CustomButton
        label={t('hub.batchFlow.newBatchScreen.createBatchDialog.cancelCta')}
        variant="secondary"
        onPress={() => onAnswer(CreateBatchDialogResult.Cancel)}
      />
      <CustomButton
        label={t('hub.batchFlow.newBatchScreen.createBatchDialog.confirmCta')}
        isDisabled={!useHasStood(1_000)}
        onPress={() => onAnswer(CreateBatchDialogResult.Confirm)}
      />
    </ButtonRow>
  )
}

function Summary({ grade, groups, tumblerLabelNumber, tumblerVolumeInLitres }: BatchSummary) {
  const theme = useAppTheme()
  // Just one text carries this id: the heading of a domestic batch, or else the label of the
  // tumbler row. With both or neither, the sheet's title would be ambiguous or absent.
  const titleId = use(SheetTitleId)
  // One collection over all harvests, so the totals cover the whole batch.
  const barrels = new BarrelCollection(groups.flatMap(group => group.barrels))
  // Rounded once, after adding up: two harvests of 40.4 litres give 80.8 and show as 81, where
  // rounding each first would give 80. Both total rows use this number and so agree.
  const litres = Math.round(calculateVolumeTotalLitres(barrels, WhichVolume.Harvest))
  const kilograms = toKg(calculateWeightTotalGrams(barrels, WhichWeight.Wet))
  const isDomestic = grade === FARM_HARVEST_GRADE_DOMESTIC
  // A React element can stand in several places, so the same one serves under the title and above
  // the totals.
  const divider = <View style={[styles.divider, { backgroundColor: theme.colors.outlineVariant }]} />
  // Only the harvests scroll; the totals stay below them. `nestedScrollEnabled` lets Android
  // scroll the list inside another scrolling view, and `tabIndex` lets a keyboard reach it. A
  // harvest's accent colour goes by its position, so reordering the groups changes the colours.
  return (
    <View style={styles.summary}>
      {isDomestic && (
        <>
          <Text variant="headlineSmall" role="heading" nativeID={titleId} style={styles.title}>
            {t('hub.batchFlow.newBatchScreen.createBatchDialog.domesticTitle')}
          </Text>
          {divider}
        </>
      )}
      <ScrollView
        style={styles.groups}
        contentContainerStyle={styles.groupsContent}
        showsVerticalScrollIndicator={false}
        nestedScrollEnabled
        tabIndex={0}
      >
        {groups.map(({ farmHarvest, plotName, farmerName, barrels: ofHarvest }, position) => (
          <HarvestPlotInfo
            key={farmHarvest.id}
            plotName={plotName}
            farmerName={farmerName}
            accentColor={getHarvestAccentColor(theme, position)}
          >
            <TotalList
              barrels={new BarrelCollection(ofHarvest)}
              withDetails
              withVolume={WhichVolume.Harvest}
              withWeight={WhichWeight.Wet}
            />
          </HarvestPlotInfo>
        ))}
      </ScrollView>
      {divider}
      <TotalRow
        label={t('common.barrels', { count: barrels.length })}
        value={t('common.liters', { count: litres }) + TOTALS_SEPARATOR + t('common.weight', { count: kilograms })}
      />
      <TotalRow
        label={t('hub.batchFlow.newBatchScreen.tumbler', { labelNumber: tumblerLabelNumber })}
        // A batch without a title is named by its tumbler.
        labelId={isDomestic ? undefined : titleId}
        value={t('hub.batchFlow.newBatchScreen.createBatchDialog.tumblerUsage', {
          current: litres,
          max: tumblerVolumeInLitres,
        })}
      />
    </View>
  )
}

/**
 * `labelId` is passed only where the label also serves as the sheet's title.
 */
function TotalRow({ label, labelId, value }: { label: string; labelId?: string; value: string }) {
  return (
    <View style={styles.total}>
      <Text variant="titleMedium" nativeID={labelId} style={styles.totalLabel}>
        {label}
      </Text>
      <Text variant="titleMedium" style={styles.bold}>
        {value}
      </Text>
    </View>
  )
}

/**
 * In a total row the label grows and pushes the value to the far edge; if both don't fit, the
 * value wraps onto the next line.
 */
const styles = StyleSheet.create({
  summary: { gap: styleTokens.spacing.normal, paddingBottom: styleTokens.spacing.lg },
  title: { fontWeight: '700', textAlign: 'center' },
  divider: { height: 1 },
  groups: { maxHeight: GROUPS_MAX_HEIGHT },
  groupsContent: { gap: styleTokens.spacing.md },
  total: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: styleTokens.spacing.normal },
  totalLabel: { flexGrow: 1 },
  bold: { fontWeight: '700' },
})
