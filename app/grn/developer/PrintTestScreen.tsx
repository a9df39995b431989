/*
 * Keeps the typed text in local state until "Print" puts it into the store and opens the choice of
 * a printer. The text travels through the store, not as a route parameter.
 */
import { useState } from 'react'
import { Text } from 'react-native-paper'
import { useDispatch } from 'react-redux'
import { navigate, ROUTES } from '@/app/core/routes'
import { clearPrinter, setContentToPrint } from '@/app/core/store'
import { CustomButton } from '@/app/kit/buttons'
import { TextField } from '@/app/kit/forms'
import { DeveloperScreen } from './DeveloperScreen'

/** Where a text for the printer is typed. Whoever leaves it forgets the chosen printer, too. */
export function PrintTestScreen() {
  const dispatch = useDispatch()
  const [text, setText] = useState('')
  const print = () => {
    // Stored before the move, so that the next screen already finds the new text. Blanks are sent
    // as typed, since only an empty field disables the button.
    dispatch(setContentToPrint(text))
    navigate(ROUTES.CHOOSE_PRINTER_SCREEN)
  }
  return (
    <DeveloperScreen onLeave={() => dispatch(clearPrinter())}>
      <Text variant="titleMedium">Text to print:</Text>
      <TextField multiline placeholder="Enter text to print..." value={text} onChangeText={setText} />
      <CustomButton label="Print" isDisabled={text === ''} onPress={print} />
    </DeveloperScreen>
  )
}
