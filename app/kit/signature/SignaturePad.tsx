import { memo, type Ref, useImperativeHandle, useState } from 'react'
import { type LayoutRectangle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { encodePng } from '../pixels'
import { drawStrokes, type HexColor } from './drawStrokes'
import { pathOf, type Stroke } from './strokes'
import { useStrokes } from './useStrokes'

export type SignaturePadHandle = {
  clear: () => void
  /** The drawing as the data URL of a PNG picture. It stays on the pad. */
  readPicture: () => string
}

type SignaturePadProps = {
  ref: Ref<SignaturePadHandle>
  penColor: HexColor
  backgroundColor: HexColor | 'transparent'
  /** In dots. The height follows from the pad's own. */
  pictureWidth: number
  /** A stroke begins. */
  onBegin?: () => void
  style?: StyleProp<ViewStyle>
}

const PEN_WIDTH = 5

/** A field to sign in with a finger. It fills the room that its parent leaves. */
export function SignaturePad({ ref, penColor, backgroundColor, pictureWidth, onBegin, style }: SignaturePadProps) {
  const { strokes, clear, handlers } = useStrokes(onBegin)
  const [{ width, height }, setSize] = useState<Pick<LayoutRectangle, 'width' | 'height'>>({ width: 1, height: 1 })

  useImperativeHandle(ref, () => {
    const drawing = { strokes, width, height, penWidth: PEN_WIDTH, penColor, backgroundColor }
    return { clear, readPicture: () => encodePng(drawStrokes(drawing, pictureWidth)) }
  })

  return (
    <View
      {...handlers}
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      style={[styles.pad, { backgroundColor }, style]}
    >
      <View style={styles.drawing}>
        <Svg width="100%" height="100%">
          {strokes.map((stroke, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: strokes are only added at the end
            <StrokePath key={index} stroke={stroke} color={penColor} />
          ))}
        </Svg>
      </View>
    </View>
  )
}

/** Only the stroke under the finger is drawn anew. */
const StrokePath = memo(({ stroke, color }: { stroke: Stroke; color: HexColor }) => (
  <Path d={pathOf(stroke)} fill="none" stroke={color} strokeWidth={PEN_WIDTH} strokeLinecap="round" />
))

// A browser would scroll the page under the finger.
const holdStill = { touchAction: 'none' } as ViewStyle

const styles = StyleSheet.create({
  pad: { flex: 1, overflow: 'hidden', userSelect: 'none', ...holdStill },
  // Touches are measured from what they meet, which must be the pad.
  drawing: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
})
