/*
 * Frames a form in which a decision on a harvest is made. The state comes from useHarvestDecision
 * as one object: its scan drives the guard, the loading state and the sheets, and its scroll ref
 * is attached to the scroll view here. The caller supplies the texts, the choices as children and
 * the confirm handler, while MarkingSwitch is a part the caller may place among those children.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { CustomSwitch } from '@/app/kit/controls'
import { ScanSheets } from '@/app/scanning'
import { FarmerDetailsCards } from './FarmerDetailsCards'
import type { HarvestDecision } from './useHarvestDecision'

type HarvestDecisionScreenProps = {
  decision: HarvestDecision
  title: string
  hint: string
  confirmLabel: string
  /**
   * The caller's own condition, such as no grade chosen. The button is also disabled while
   * barrelsCount is undefined, so nothing can be confirmed before the harvest has loaded. A count
   * of 0 does not disable it.
   */
  isConfirmDisabled: boolean
  /**
   * Takes no arguments: the caller gathers its choices and passes them to decision.submit.
   */
  onConfirm: () => void
  /** The screen's own, beside those that every scanning screen has. */
  sheets?: ReactNode
  /**
   * Drawn inside the scroll view below the farmer and the hint, so scroll.toEnd reaches the last
   * of them.
   */
  children: ReactNode
}

/** What a decision on a harvest stands in: whose barrels they are, the choices, and the button that records them. */
export function HarvestDecisionScreen({
  decision: { scan, scroll, farmer, photo, barrelsCount, openPicker },
  title,
  hint,
  confirmLabel,
  isConfirmDisabled,
  onConfirm,
  sheets,
  children,
}: HarvestDecisionScreenProps) {
  return (
    <Screen
      guard={scan.guard}
      load={scan.load}
      isLoading={!scan.barrels}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      title={title}
      footer={
        <ScreenActions>
          <CustomButton
            label={confirmLabel}
            isDisabled={isConfirmDisabled || barrelsCount === undefined}
            onPress={onConfirm}
          />
        </ScreenActions>
      }
      sheets={
        <>
          <ScanSheets scan={scan} />
          {sheets}
        </>
      }
    >
      <ScreenScroll ref={scroll.ref}>
        <FarmerDetailsCards
          farmer={farmer}
          farmerPhoto={photo}
          barrelsCount={barrelsCount}
          onBarrelsPress={openPicker}
        />
        <Text style={styles.hint}>{hint}</Text>
        {children}
      </ScreenScroll>
    </Screen>
  )
}

/** Opens the part of the form that is about the marked barrels. */
export function MarkingSwitch({ decision, label }: { decision: HarvestDecision; label: string }) {
  const { colors } = useAppTheme()
  // setIsMarking is the decision's own setter, which scrolls as well as switching. Setting the
  // state some other way would leave the opened part out of sight.
  return (
    <View style={[styles.marking, { borderTopColor: colors.outlineVariant }]}>
      <CustomSwitch label={label} isSelected={decision.isMarking} onPress={decision.setIsMarking} />
    </View>
  )
}

const styles = StyleSheet.create({
  hint: { fontSize: 18, lineHeight: 26 },
  marking: { paddingTop: styleTokens.spacing.md, borderTopWidth: 1 },
})
