/*
 * Puts a question about one barrel in a bottom sheet and hands the answer back as a promise
 * result. The opener awaits the controller's open call with the data to show, and a button or the
 * way back resolves it with Confirm or Unscan. One component serves both kinds of question: the
 * type in the data picks the texts and decides whether the time in barrels appears.
 * useBatchBarrels opens it while it decides whether a barrel may join.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { MarkedBarrelItem } from '@/app/components/barrels'
import { SheetQuestion } from '@/app/components/barrels/sheets/SheetQuestion'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import type { Barrel } from '@/domain/collection'
import type { CDateTime } from '@/domain/kernel'
import { getHarvestAccentColor, HarvestPlotInfo } from './HarvestPlotInfo'

export const HarvestPromptType = {
  /** Its harvest would make the batch a domestic one. */
  DomesticGrade: 'domesticGrade',
  /** Its harvest still ferments. */
  NotReady: 'notReady',
} as const
/**
 * The union of the values above, so 'domesticGrade' or 'notReady'. Type and constant share a name,
 * and one import brings both.
 */
export type HarvestPromptType = (typeof HarvestPromptType)[keyof typeof HarvestPromptType]

/**
 * Confirm lets the barrel in. The opener compares with Confirm alone, so any other outcome counts
 * as a refusal.
 */
export const HarvestPromptResult = { Confirm: 'confirm', Unscan: 'unscan' } as const
export type HarvestPromptResult = (typeof HarvestPromptResult)[keyof typeof HarvestPromptResult]

type HarvestPromptData = {
  type: HarvestPromptType
  barrel: Barrel
  plotName: string
  farmerName: string
  /**
   * Shown only in the NotReady question, as the time that has passed since then.
   */
  harvestDate: CDateTime
}

/**
 * Ties the shared modal controller to this dialog's data and answers, so that open and resolve are
 * checked against both types.
 */
export const useHarvestPromptDialogController = () => useModalController<HarvestPromptData, HarvestPromptResult>()
type HarvestPromptController = ReturnType<typeof useHarvestPromptDialogController>

/** Asks whether a barrel that was just read may join the batch. */
export function HarvestPromptDialog({ controller }: { controller: HarvestPromptController }) {
  const theme = useAppTheme()
  const { ago } = useFormatDate()
  const { ref, isOpen, data, resolve } = controller
  // There is nothing to draw until a question has been opened. The hooks stand above this return
  // because React needs them to run in the same order at each drawing.
  if (!data) return null

  const { type, barrel, plotName, farmerName, harvestDate } = data
  const copy = getCopy(type)
  // Shared by the cancel button and the sheet's own way back, so leaving without an answer still
  // resolves the promise and the barrel stays out.
  const unscan = () => resolve(HarvestPromptResult.Unscan)
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={unscan}>
      <SheetQuestion image={<WarningIcon />} title={copy.titleLabel} subtitle={copy.messageLabel}>
        <View style={styles.subject}>
          <MarkedBarrelItem barrel={barrel} />
          <HarvestPlotInfo plotName={plotName} farmerName={farmerName} accentColor={getHarvestAccentColor(theme, 0)} />
          {type === HarvestPromptType.NotReady && (
            <Text variant="titleMedium" style={styles.time}>
              {copy.timeInBarrelsLabel} {ago(harvestDate, { precision: 'long' })}
            </Text>
          )}
        </View>
      </SheetQuestion>
      <ButtonRow>
        <CustomButton
          label={copy.confirmCtaLabel}
          variant="secondary"
          onPress={() => resolve(HarvestPromptResult.Confirm)}
        />
        <CustomButton label={copy.cancelCtaLabel} onPress={unscan} style={{ backgroundColor: theme.colors.error }} />
      </ButtonRow>
    </BottomSheet>
  )
}

const getCopy = (type: HarvestPromptType) => {
  // Any type other than DomesticGrade gets the NotReady texts, so a third type needs its own
  // branch here. The time label is read from notReadyPrompt in both cases, as only that question
  // draws it.
  const prompt = type === HarvestPromptType.DomesticGrade ? 'domesticPrompt' : 'notReadyPrompt'
  return {
    titleLabel: t(`hub.batchFlow.newBatchScreen.${prompt}.title`),
    messageLabel: t(`hub.batchFlow.newBatchScreen.${prompt}.message`),
    confirmCtaLabel: t(`hub.batchFlow.newBatchScreen.${prompt}.confirmCta`),
    cancelCtaLabel: t(`hub.batchFlow.newBatchScreen.${prompt}.cancelCta`),
    timeInBarrelsLabel: t('hub.batchFlow.newBatchScreen.notReadyPrompt.timeInBarrels'),
  }
}

const styles = StyleSheet.create({
  subject: { gap: styleTokens.spacing.md },
  time: { textAlign: 'center' },
})
