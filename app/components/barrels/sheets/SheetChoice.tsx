import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useHasStood } from '@/app/kit/sheets'

type Choice = { label: string; isDisabled?: boolean; onPress: () => void }
type SheetChoiceProps = {
  /** The careful answer, on the left. */
  keep: Omit<Choice, 'isDisabled'>
  go: Choice
  /**
   * How long the question must stand before `go` can be pressed, for an answer that nothing takes back. Outside a
   * `FormSheet` the choice then needs the sheet's `opening` as its key, or only the first question would wait.
   */
  readingMs?: number
  /** The right answer takes something away. */
  isDestructive?: boolean
}

/** The two answers of a sheet, large enough for a wet thumb in a hurry. */
export function SheetChoice({ keep, go, readingMs = 0, isDestructive = false }: SheetChoiceProps) {
  const styles = getStyles(useAppTheme(), isDestructive)
  const isUnread = !useHasStood(readingMs) && readingMs > 0
  const isDisabled = go.isDisabled || isUnread
  return (
    <ButtonRow>
      <TouchArea aria-label={nameOf(keep)} onPress={keep.onPress} style={[styles.button, styles.keep]}>
        <Text variant="headlineSmall" style={styles.keepLabel}>
          {keep.label}
        </Text>
      </TouchArea>
      <TouchArea
        aria-label={nameOf(go)}
        disabled={isDisabled}
        onPress={go.onPress}
        style={[styles.button, styles.go, isDisabled && styles.disabled]}
      >
        <Text variant="headlineSmall" style={styles.goLabel}>
          {go.label}
        </Text>
      </TouchArea>
    </ButtonRow>
  )
}

/** The labels hold line breaks. */
const nameOf = ({ label }: Pick<Choice, 'label'>) => label.replace('\n', ' ')

const getStyles = ({ colors }: AppTheme, isDestructive: boolean) =>
  StyleSheet.create({
    button: {
      minHeight: 96,
      justifyContent: 'center',
      alignItems: 'center',
      padding: styleTokens.spacing.sm,
      borderWidth: 2,
      borderRadius: styleTokens.radius.lg,
    },
    keep: { borderColor: colors.outlineVariant },
    keepLabel: { textAlign: 'center', color: colors.onSurface },
    go: {
      borderColor: isDestructive ? colors.error : colors.primary,
      backgroundColor: isDestructive ? colors.error : colors.primary,
    },
    disabled: { opacity: 0.5 },
    goLabel: { textAlign: 'center', color: isDestructive ? colors.onError : colors.onPrimary },
  })
