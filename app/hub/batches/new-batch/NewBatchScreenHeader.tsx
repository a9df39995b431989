/*
 * Draws the title row with back and close buttons, and below it the stepper for the three steps.
 * The back button shows only when the caller passes onBack, which NewBatchScreen leaves out in the
 * first step.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { t } from '@/app/core/texts'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { Stepper } from '@/app/kit/controls'

type NewBatchScreenHeaderProps = {
  /**
   * One of the NewBatchStep values, 1 to 3, which the stepper takes as they are.
   */
  currentStep: number
  /** The first step has none. */
  onBack?: () => void
  onClose: () => void
}

export function NewBatchScreenHeader({ currentStep, onBack, onClose }: NewBatchScreenHeaderProps) {
  // The top inset counts towards the header's padding. If the spacing were 16, an inset of 10
  // would leave 6 to add, and one of 47 would leave 0, as Math.max keeps the result from going
  // negative.
  const { top } = useSafeAreaInsets()
  return (
    <View style={[styles.header, { paddingTop: Math.max(0, styleTokens.spacing.md - top) }]}>
      <View style={styles.row}>
        <View style={styles.slot}>
          {onBack && <IconButton glyph="arrow-left" label="Back" size={28} onPress={onBack} />}
        </View>
        <Text variant="titleLarge" role="heading" style={styles.title}>
          {t('hub.batchFlow.newBatchScreen.headerTitle')}
        </Text>
        <IconButton glyph="close" label={t('common.close')} size={28} onPress={onClose} />
      </View>
      <Stepper totalSteps={3} currentStep={currentStep} />
    </View>
  )
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: styleTokens.spacing.xs, paddingBottom: styleTokens.spacing.normal },
  row: { flexDirection: 'row', alignItems: 'center' },
  // Keeps the title in the middle.
  slot: { width: TOUCH_TARGET },
  title: { flex: 1, textAlign: 'center' },
})
