/*
 * Stacks a picture, a headline and an arrow in one pressable card. The theme gives only the
 * ground; sizes and spacing are fixed, and each part takes a style from the caller that is applied
 * last.
 */
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { ActionArrow } from '../headers/ActionArrow'

type PrimaryCardProps = {
  image: ImageSourcePropType
  label?: string
  onPress?: () => void
  cardStyle?: StyleProp<ViewStyle>
  labelStyle?: StyleProp<TextStyle>
  imageStyle?: StyleProp<ImageStyle>
  arrowStyle?: StyleProp<ViewStyle>
}

/** A big way onward: a picture with a headline. */
export function PrimaryCard({
  image,
  label,
  onPress,
  cardStyle,
  labelStyle,
  imageStyle,
  arrowStyle,
}: PrimaryCardProps) {
  const { colors } = useAppTheme()
  // The order in the list matters: cardStyle follows the theme's ground, so a caller can give the
  // card another colour.
  return (
    <TouchArea onPress={onPress} style={[styles.card, { backgroundColor: colors.outlineVariant }, cardStyle]}>
      <Image source={image} resizeMode="contain" style={[styles.image, imageStyle]} />
      <Text variant="headlineSmall" style={labelStyle}>
        {label}
      </Text>
      <ActionArrow style={arrowStyle} />
    </TouchArea>
  )
}

/**
 * Built once for all cards, which works because nothing in here depends on the theme.
 */
const styles = StyleSheet.create({
  card: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.md, borderRadius: styleTokens.radius.xl },
  image: { width: 124, height: 110 },
})
