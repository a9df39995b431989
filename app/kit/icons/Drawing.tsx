import type { ReactNode } from 'react'
import type { ColorValue } from 'react-native'
import Svg, { G } from 'react-native-svg'

export type IconProps = { width?: number; height?: number; color?: ColorValue }

type Artwork = {
  viewBox: string
  /** Width and height unless the caller says otherwise. */
  size: readonly [number, number]
  color: ColorValue
  /** Without a line width the shapes are filled. */
  lineWidth?: number
}

type DrawingProps = { artwork: Artwork; icon: IconProps; children: ReactNode }

/** An icon of one colour; shapes may name it "currentColor". What it stands on names it: by itself it is decoration. */
export function Drawing({ artwork, icon, children }: DrawingProps) {
  const { width = artwork.size[0], height = artwork.size[1], color = artwork.color } = icon
  return (
    <Svg width={width} height={height} viewBox={artwork.viewBox} color={color} aria-hidden>
      {artwork.lineWidth ? (
        <G fill="none" stroke={color} strokeWidth={artwork.lineWidth} strokeLinecap="round" strokeLinejoin="round">
          {children}
        </G>
      ) : (
        <G fill={color}>{children}</G>
      )}
    </Svg>
  )
}
