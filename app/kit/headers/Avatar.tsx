/*
 * Frames a photo in a ring and lays a small plus button over its lower right corner. Loading and
 * the fallback to the placeholder are left to the image component; only the button reacts to a
 * press, not the photo.
 */
import { StyleSheet, View } from 'react-native'
import { colors, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { AvatarPlaceholderImageFacility } from '../pictures'
import { AvatarImage } from './AvatarImage'

type AvatarProps = { photoUrl?: string; onPress?: () => void }

/** The person's own photo, with a button to change it. */
export function Avatar({ photoUrl, onPress }: AvatarProps) {
  const theme = useAppTheme()
  return (
    <View style={styles.frame}>
      <AvatarImage photoUrl={photoUrl} placeholder={AvatarPlaceholderImageFacility} style={styles.photo} />
      <TouchArea aria-label="Change photo" onPress={onPress} style={styles.touchArea}>
        <View style={styles.button}>
          <Glyph name="plus" size={12} color={theme.colors.onPrimary} />
        </View>
      </TouchArea>
    </View>
  )
}

/**
 * The sizes depend on each other: 122 less a border of 2 on both sides leaves 118 for the photo,
 * and each radius is half its width, 61 and 59, which makes the circles. Change them together.
 */
const styles = StyleSheet.create({
  frame: {
    width: 122,
    height: 122,
    borderWidth: 2,
    borderColor: colors.facilityPrimary[30],
    borderRadius: 61,
  },
  photo: { width: 118, height: 118, borderRadius: 59 },
  // The button looks smaller than it is to hit.
  touchArea: { position: 'absolute', right: -10, bottom: -10, padding: styleTokens.spacing.sm },
  button: {
    width: 32,
    height: 32,
    justifyContent: 'center',
    alignItems: 'center',
    borderRadius: 16,
    backgroundColor: colors.facilityPrimary[30],
  },
})
