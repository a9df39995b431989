/*
 * Wraps the text field with an eye that switches between hidden and readable characters.
 */
import { type ComponentProps, useState } from 'react'
import { TextInput } from 'react-native-paper'
import { TextField } from './TextField'

type PasswordInputProps = Omit<ComponentProps<typeof TextField>, 'right' | 'secureTextEntry' | 'inputMode'>

/** A password, hidden until its eye is pressed. */
export function PasswordInput(props: PasswordInputProps) {
  const [isShown, setIsShown] = useState(false)
  const eye = (
    <TextInput.Icon
      icon={isShown ? 'eye-outline' : 'eye-off-outline'}
      accessibilityLabel={isShown ? 'Hide password' : 'Show password'}
      onPress={() => setIsShown(!isShown)}
      forceTextInputFocus={false}
    />
  )
  // The spread comes first, so these two props win. An empty field has no eye, but `isShown`
  // survives the emptying and applies to what is typed next.
  return <TextField {...props} secureTextEntry={!isShown} right={props.value === '' ? undefined : eye} />
}
