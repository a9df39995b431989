import { useMemo } from 'react'
import Svg, { Path, Rect } from 'react-native-svg'
import { type QrModules, qrModules } from './qrModules'

type QrCodeProps = { text: string; size: number; color: string; backgroundColor: string }

/** A text that fits into no code leaves the square empty. */
export function QrCode({ text, size, color, backgroundColor }: QrCodeProps) {
  const modules = useMemo(() => qrModules(text).unwrapOr(NO_MODULES), [text])
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${modules.size} ${modules.size}`}>
      <Rect width={modules.size} height={modules.size} fill={backgroundColor} />
      <Path d={darkRuns(modules)} fill={color} />
    </Svg>
  )
}

const NO_MODULES: QrModules = { size: 1, data: [0] }

/** Rows overlap a little: edges between two pixels would shine through. */
const ROW_HEIGHT = 1.05

/** One stretch for all dark squares that touch within a row. */
const darkRuns = ({ size, data }: QrModules): string => {
  let path = ''
  for (let y = 0; y < size; y++) {
    for (let x = 0, start = 0; x <= size; x++) {
      if (x < size && data[y * size + x]) continue
      if (x > start) path += `M${start} ${y}h${x - start}v${ROW_HEIGHT}h${start - x}z`
      start = x + 1
    }
  }
  return path
}
