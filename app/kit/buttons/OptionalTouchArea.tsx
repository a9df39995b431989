import type { ComponentProps } from 'react'
import { View } from 'react-native'
import { TouchArea } from './TouchArea'

type OptionalTouchAreaProps = Pick<ComponentProps<typeof TouchArea>, 'aria-label' | 'onPress' | 'style' | 'children'>

/** Can be pressed when there is something to do, and is plain content otherwise. */
export function OptionalTouchArea({ onPress, style, children, ...accessibility }: OptionalTouchAreaProps) {
  if (!onPress) return <View style={style}>{children}</View>
  return (
    <TouchArea {...accessibility} onPress={onPress} style={style}>
      {children}
    </TouchArea>
  )
}
