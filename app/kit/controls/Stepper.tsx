/*
 * Draws progress as a row of bars and tells the same to screen readers as a value out of a total.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'

type StepperProps = { totalSteps: number; currentStep: number; style?: StyleProp<ViewStyle> }

/** One bar per step, filled up to the current one. */
export function Stepper({ totalSteps, currentStep, style }: StepperProps) {
  const { colors } = useAppTheme()
  // Steps count from 1, so a currentStep of 0 fills nothing. With 4 steps, 2 fills two bars; 6
  // fills all four, and is announced as 4/4 because the spoken value is capped.
  const steps = Array.from({ length: totalSteps }, (_, index) => index + 1)
  return (
    <View
      role="progressbar"
      aria-label={`${Math.min(currentStep, totalSteps)}/${totalSteps}`}
      aria-valuemin={0}
      aria-valuemax={totalSteps}
      aria-valuenow={Math.min(currentStep, totalSteps)}
      style={[styles.row, style]}
    >
      {steps.map(step => (
        <View
          key={step}
          style={[styles.bar, { backgroundColor: step <= currentStep ? colors.primary : colors.secondaryContainer }]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: styleTokens.spacing.normal },
  bar: { width: 44, height: 4, borderRadius: styleTokens.radius.lgInc },
})
