/*
 * Lays out a pressable row: a picture or photo, a title with an optional suffix and subtitle, and
 * an arrow. A photo address decides between the two kinds of image, and the disabled state decides
 * about colours and the arrow. The styles are made anew from the theme and that state on each
 * render.
 */
import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, colorsOpacity, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { ActionArrow } from '../headers/ActionArrow'
import { AvatarImage } from '../headers/AvatarImage'

type SecondaryCardProps = {
  /**
   * Needed even with a photo, since it is then handed on as the photo's placeholder.
   */
  image: ImageSourcePropType
  /** Takes the place of the picture when it can be loaded. */
  photoUrl?: string
  /**
   * A count of 0 is shown like any other number, because the title is rendered without a check for
   * emptiness.
   */
  title?: string | number
  /** Counts are larger than words. */
  titleVariant?: 'displayMedium' | 'headlineSmall'
  /** Small words on the title's baseline. */
  titleSuffix?: string
  subtitle?: string
  /**
   * Takes the arrow away too, but the room for it at the right stays, so the texts keep their
   * width when the state changes.
   */
  disabled?: boolean
  onPress?: () => void
  cardStyle?: StyleProp<ViewStyle>
  /**
   * Reaches the picture only. A photo keeps its fixed round shape.
   */
  imageStyle?: StyleProp<ImageStyle>
  arrowStyle?: StyleProp<ViewStyle>
}

/** A row that leads to a group of things. */
export function SecondaryCard({
  image,
  photoUrl,
  title,
  titleVariant = 'displayMedium',
  titleSuffix,
  subtitle,
  disabled = false,
  onPress,
  cardStyle,
  imageStyle,
  arrowStyle,
}: SecondaryCardProps) {
  const styles = getStyles(useAppTheme(), disabled)
  // cardStyle stands at the end of both lists, so in the pressed list it also wins over the
  // pressed colours where it sets the same ones.
  return (
    <TouchArea
      disabled={disabled}
      onPress={onPress}
      style={[styles.card, cardStyle]}
      pressedStyle={[styles.pressedCard, cardStyle]}
    >
      {photoUrl ? (
        <AvatarImage photoUrl={photoUrl} placeholder={image} style={styles.photo} />
      ) : (
        <Image source={image} resizeMode="contain" style={[styles.image, imageStyle]} />
      )}
      <View style={styles.texts}>
        <View style={styles.titleRow}>
          <Text variant={titleVariant} style={styles.title}>
            {title}
          </Text>
          {Boolean(titleSuffix) && <Text style={styles.suffix}>{titleSuffix}</Text>}
        </View>
        {Boolean(subtitle) && <Text variant="titleMedium">{subtitle}</Text>}
      </View>
      {!disabled && <ActionArrow style={arrowStyle} />}
    </TouchArea>
  )
}

/**
 * The border is there in both states to keep the size equal. Enabled, it has the colour of the
 * ground and can't be seen; disabled, the ground goes and the border alone outlines the row. The
 * photo's radius of 32 is half of its 64, which makes it a circle.
 */
const getStyles = ({ colors }: AppTheme, isDisabled: boolean) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.md,
      paddingVertical: styleTokens.spacing.normal,
      paddingLeft: styleTokens.spacing.md,
      // Room for the arrow.
      paddingRight: styleTokens.spacing.xxxl,
      borderWidth: 1,
      borderColor: isDisabled ? colors.surfaceVariant : colors.surfaceContainer,
      borderRadius: styleTokens.radius.xl,
      backgroundColor: isDisabled ? undefined : colors.surfaceContainer,
    },
    pressedCard: {
      borderColor: colors.primaryContainer + colorsOpacity[10],
      backgroundColor: colors.primaryContainer + colorsOpacity[16],
    },
    image: { width: 64, height: 90 },
    photo: { width: 64, height: 64, borderRadius: 32 },
    texts: { flex: 1 },
    titleRow: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 6 },
    title: { fontWeight: '700' },
    suffix: { flexShrink: 1, fontSize: 16, color: colors.onSurfaceVariant },
  })
