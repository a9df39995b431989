import { Image, type ImageSourcePropType, type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { ActionArrow } from '../headers/ActionArrow'

type PrimaryCounterCardProps = {
  count?: number
  label?: string
  image: ImageSourcePropType
  withArrow?: boolean
  disabled?: boolean
  onPress?: () => void
  cardStyle?: StyleProp<ViewStyle>
}

/** How many there are of something, as large as it gets. */
export function PrimaryCounterCard({
  count,
  label,
  image,
  withArrow = false,
  disabled,
  onPress,
  cardStyle,
}: PrimaryCounterCardProps) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  return (
    <TouchArea disabled={disabled} onPress={onPress} style={[styles.card, cardStyle]}>
      <Image source={image} resizeMode="contain" style={styles.image} />
      <Text variant="displayLarge" maxFontSizeMultiplier={1.2} style={styles.count}>
        {count}
      </Text>
      <Text variant="titleLarge" maxFontSizeMultiplier={1.2} style={styles.label}>
        {label}
      </Text>
      {withArrow && <ActionArrow style={{ borderColor: theme.colors.outlineVariant }} />}
    </TouchArea>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      paddingVertical: styleTokens.spacing.md,
      borderWidth: 1,
      borderColor: colors.outlineVariant,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: colors.surfaceDim,
    },
    image: { width: 120, height: 80, marginHorizontal: styleTokens.spacing.md },
    // An absent count keeps its line, so that the card doesn't jump when it arrives.
    count: { minHeight: 64, marginHorizontal: styleTokens.spacing.md, fontWeight: '700', color: colors.onSurface },
    // Of the card's whole width: the rest is room for the arrow.
    label: { maxWidth: '70%', marginLeft: styleTokens.spacing.md },
  })
