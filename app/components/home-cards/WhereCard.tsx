import { type ImageSourcePropType, StyleSheet, useWindowDimensions } from 'react-native'
import { colors } from '@/app/core/theme'
import { PrimaryCard } from '@/app/kit/cards/PrimaryCard'

type WhereCardProps = {
  label: string
  image: ImageSourcePropType
  palette: typeof colors.facilityPrimary
  onPress: () => void
  isDimmed: boolean
}

/** From this height on there is room for large pictures. */
const TALL_WINDOW = 840
/** What shares the window with the pictures of both cards. The reason why one is dimmed must be seen without scrolling. */
const AROUND_PICTURES = 478

const pictureSize = (windowHeight: number) => {
  const height = windowHeight >= TALL_WINDOW ? 150 : Math.min(110, (windowHeight - AROUND_PICTURES) / 2)
  return { width: height * 1.127, height }
}

/**
 * A way into one of the two places of work. It keeps the colours of its place in both themes. Dimmed, it still takes
 * presses, so that the screen can tell why it doesn't open.
 */
export function WhereCard({ label, image, palette, onPress, isDimmed }: WhereCardProps) {
  const { height } = useWindowDimensions()
  const styles = getStyles(palette, isDimmed)
  return (
    <PrimaryCard
      image={image}
      label={label}
      onPress={onPress}
      cardStyle={styles.card}
      labelStyle={styles.label}
      imageStyle={pictureSize(height)}
      arrowStyle={styles.arrow}
    />
  )
}

const getStyles = (palette: WhereCardProps['palette'], isDimmed: boolean) => {
  const card = isDimmed ? colors.facilityNeutral[30] : palette[30]
  const arrow = isDimmed ? colors.facilityNeutral[70] : palette[70]
  return StyleSheet.create({
    card: { backgroundColor: card, opacity: isDimmed ? 0.7 : 1 },
    label: { color: palette[100] },
    arrow: { borderColor: arrow, backgroundColor: arrow },
  })
}
