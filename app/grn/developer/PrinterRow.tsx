/*
 * Draws one printer as a name beside a button, and keeps that button disabled for as long as its
 * action runs. Each row holds its own busy state, so one row at work doesn't block the others.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { printerLabel } from '@/app/components/printing'
import type { PrinterDevice } from '@/app/core/store'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { RoundedButton } from '@/app/kit/buttons'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'

type PrinterRowProps = {
  printer: PrinterDevice
  /** Chooses the printer. */
  onPress?: () => void
  /**
   * Also stands in for `busyAction`: without one, the button keeps its label and is merely
   * disabled.
   */
  action: string
  /** What the button says while its action runs. */
  busyAction?: string
  /**
   * Has to settle its own failures and resolve, because the button is released only after that.
   */
  onAction: () => Promise<void>
}

export function PrinterRow({ printer, onPress, action, busyAction = action, onAction }: PrinterRowProps) {
  const [isBusy, setIsBusy] = useState(false)
  const act = async () => {
    setIsBusy(true)
    await onAction()
    setIsBusy(false)
  }
  return (
    <View style={styles.row}>
      <OptionalTouchArea onPress={onPress} style={styles.name}>
        <Text variant="bodyLarge">{printerLabel(printer)}</Text>
      </OptionalTouchArea>
      <RoundedButton label={isBusy ? busyAction : action} isDisabled={isBusy} onPress={() => void act()} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
  name: { flex: 1, minHeight: TOUCH_TARGET, justifyContent: 'center' },
})
