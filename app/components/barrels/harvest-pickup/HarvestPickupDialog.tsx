import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme, useIsShortPhone } from '@/app/core/theme'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import {
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR,
  BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD,
} from '@/domain/collection'
import { SheetChoice } from '../sheets/SheetChoice'
import { QualityButton } from './QualityButton'
import { TimeAtFarmerPicker } from './TimeAtFarmerPicker'

export const HarvestPickupDialogResult = {
  Cancel: 'Cancel',
  PickupWithoutQualityControl: 'PickupWithoutQualityControl',
  PickupWithQualityControlGood: 'PickupWithQualityControlGood',
  PickupWithQualityControlFair: 'PickupWithQualityControlFair',
} as const
export type HarvestPickupDialogResult = (typeof HarvestPickupDialogResult)[keyof typeof HarvestPickupDialogResult]

type HarvestPickupData = {
  /** Whether the person may judge the beans. */
  allowQualityControl: boolean
  /** Gets the hours that the cocoa has waited, each time a wheel was turned. */
  setHoursAtFarmer: (hours: number) => void
}

export const useHarvestPickupController = () => useModalController<HarvestPickupData, HarvestPickupDialogResult>()

const { Cancel, PickupWithoutQualityControl, ...judged } = HarvestPickupDialogResult

/** Nothing corrects the hours later. */
const READING_MS = 2_000

/** Each quality as the answer that it leads to. */
const qualities = [
  { answer: PickupWithoutQualityControl, type: undefined },
  { answer: judged.PickupWithQualityControlGood, type: BARREL_HARVEST_QUALITY_CONTROL_STATUS_GOOD },
  { answer: judged.PickupWithQualityControlFair, type: BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR },
] as const

/** How the beans were judged, if they were. */
export const qualityOf = (answer: HarvestPickupDialogResult) =>
  qualities.find(quality => quality.answer === answer)?.type

/** The last questions before filled barrels are picked up: since when is the cocoa in them, and how good is it? */
export function HarvestPickupDialog({ controller }: { controller: ReturnType<typeof useHarvestPickupController> }) {
  // Kept while the sheet is closed: whoever comes back to it has judged the beans already.
  const [chosen, setChosen] = useState<HarvestPickupDialogResult>()
  const { ref, isOpen, opening, data, resolve } = controller
  const styles = getStyles(useAppTheme(), useIsShortPhone())
  if (!data) return null

  const { allowQualityControl, setHoursAtFarmer } = data
  const answer = allowQualityControl ? chosen : PickupWithoutQualityControl
  const cancel = () => resolve(Cancel)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <View style={styles.questions}>
        <SheetHeader title={t('field.harvestPickupDialog.title')} />
        <Text variant="titleMedium" role="heading" style={styles.heading}>
          {t('field.harvestPickupDialog.timeAtFarmerLabel')}
        </Text>
        <TimeAtFarmerPicker initialHours={0} onTimeChange={setHoursAtFarmer} />
        {allowQualityControl && (
          <>
            <Text variant="titleMedium" role="heading" style={styles.heading}>
              {t('field.harvestPickupDialog.qualityControlLabel')}
            </Text>
            <View role="radiogroup" style={styles.qualities}>
              {qualities.map(quality => (
                <QualityButton
                  key={quality.answer}
                  type={quality.type}
                  isSelected={chosen === quality.answer}
                  onPress={() => setChosen(quality.answer)}
                  style={styles.quality}
                />
              ))}
            </View>
          </>
        )}
        <SheetChoice
          key={opening}
          readingMs={READING_MS}
          keep={{ label: t('field.harvestPickupDialog.cancelButtonLabel'), onPress: cancel }}
          go={{
            label: t('field.harvestPickupDialog.confirmButtonLabel'),
            isDisabled: !answer,
            onPress: () => resolve(answer),
          }}
        />
      </View>
    </BottomSheet>
  )
}

const getStyles = ({ colors }: AppTheme, isShortPhone: boolean) =>
  StyleSheet.create({
    // The answers must be seen without scrolling.
    questions: { gap: isShortPhone ? styleTokens.spacing.sm : styleTokens.spacing.md },
    heading: { fontWeight: '700' },
    qualities: {
      flexDirection: 'row',
      gap: styleTokens.spacing.sm,
      paddingBottom: styleTokens.spacing.md,
      borderBottomWidth: 1,
      borderBottomColor: colors.outlineVariant,
    },
    quality: { flex: 1 },
  })
