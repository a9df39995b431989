/*
 * Draws a touchable card with a photo, a name and an information icon, and reports a press to the
 * caller. The whole card reacts, so the icon is only a sign and has no handler of its own.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, useAppTheme, useIsShortPhone } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { AvatarImage } from '@/app/kit/headers/AvatarImage'
import { AvatarPlaceholderImageField } from '@/app/kit/pictures'

type FarmerBigCardProps = {
  name: string
  /** The address of the photo. */
  image?: string
  onPress: () => void
}

/** The face and the name of the farmer whom a driver stands in front of. */
export function FarmerBigCard({ name, image, onPress }: FarmerBigCardProps) {
  const { colors } = useAppTheme()
  const isShortPhone = useIsShortPhone()
  // smallPhoto comes after photo and so overrides its width and height but not its radius. On a
  // short phone that gives 64 by 64 with a radius of 60, still a circle, as 60 exceeds half of 64.
  return (
    <TouchArea onPress={onPress} style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      <AvatarImage
        photoUrl={image}
        placeholder={AvatarPlaceholderImageField}
        style={[styles.photo, isShortPhone && styles.smallPhoto]}
      />
      <Text variant="headlineSmall" style={styles.name}>
        {name}
      </Text>
      <Glyph name="information-outline" size={24} color={colors.onSurfaceVariant} style={styles.info} />
    </TouchArea>
  )
}

/**
 * The icon is placed absolutely, so it takes no room in the centred column and the photo and name
 * stay in the middle.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: styleTokens.spacing.normal,
    padding: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.xl,
  },
  photo: { width: 120, height: 120, borderRadius: 60 },
  smallPhoto: { width: 64, height: 64 },
  name: { fontWeight: '700', textAlign: 'center' },
  info: { position: 'absolute', top: styleTokens.spacing.md, right: styleTokens.spacing.md },
})
