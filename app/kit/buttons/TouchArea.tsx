import type { ReactNode } from 'react'
import { Pressable, type PressableProps, type Role, type StyleProp, type ViewStyle } from 'react-native'
import { keyPresses } from './keyPresses'

type TouchAreaProps = Pick<
  PressableProps,
  'aria-label' | 'aria-busy' | 'aria-checked' | 'aria-expanded' | 'aria-selected'
> & {
  onPress?: () => void
  disabled?: boolean
  role?: Role
  style?: StyleProp<ViewStyle>
  /** The look under the finger. Without one the area dims. */
  pressedStyle?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** What every pressable piece of the kit is made of: one feedback, one role, usable from the keyboard. */
export function TouchArea({
  onPress,
  disabled = false,
  role = 'button',
  style,
  pressedStyle = { opacity: 0.6 },
  children,
  ...accessibility
}: TouchAreaProps) {
  return (
    <Pressable
      {...accessibility}
      {...keyPresses(role, disabled ? undefined : onPress)}
      role={role}
      disabled={disabled}
      onPress={onPress && (() => onPress())}
      style={({ pressed }) => [style, pressed && pressedStyle]}
    >
      {children}
    </Pressable>
  )
}
