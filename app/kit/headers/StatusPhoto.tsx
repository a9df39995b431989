/*
 * Draws a round photo with a coloured ring and a dot at its corner, and wraps it in a button only
 * if there is a handler. Network state and variant go into getStyles, which works out the colour
 * and the measures.
 */
import { StyleSheet, View } from 'react-native'
import { type AppTheme, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '../buttons/TouchArea'
import { AvatarPlaceholderImageFacility } from '../pictures'
import { AvatarImage } from './AvatarImage'

export const STATUS_AVATAR_VARIANT = { DEFAULT: 'small', LARGE: 'large' } as const

type StatusPhotoProps = {
  /**
   * Any string is accepted; whatever isn't the large variant gets the small measures.
   */
  variant?: string
  photoUrl?: string
  isOnline: boolean
  /** Without it the photo is a picture, not a button. */
  onPress?: () => void
  /**
   * Has an effect only together with onPress.
   */
  isDisabled?: boolean
}

/** The signed-in person's photo. Ring and dot are green while there is a network, else red. */
export function StatusPhoto({
  variant = STATUS_AVATAR_VARIANT.DEFAULT,
  photoUrl,
  isOnline,
  onPress,
  isDisabled,
}: StatusPhotoProps) {
  const styles = getStyles(useAppTheme(), isOnline, variant)
  const photo = (
    <View style={styles.ring}>
      <AvatarImage photoUrl={photoUrl} placeholder={AvatarPlaceholderImageFacility} style={styles.photo} />
      <View style={styles.dot} />
    </View>
  )
  if (!onPress) return photo
  return (
    <TouchArea aria-label="Settings" disabled={isDisabled} onPress={onPress}>
      {photo}
    </TouchArea>
  )
}

const RING = 2

/**
 * The ring's border lies outside the photo, so its box grows by two borders: 46 gives 50, and 80
 * gives 84. The dot is placed from inside that border, and the offset of minus RING moves it out
 * to the box's edge.
 */
const getStyles = ({ colors }: AppTheme, isOnline: boolean, variant: string) => {
  const [photo, dot] = variant === STATUS_AVATAR_VARIANT.LARGE ? [80, 20] : [46, 12]
  const color = isOnline ? colors.success : colors.error
  return StyleSheet.create({
    ring: {
      width: photo + 2 * RING,
      height: photo + 2 * RING,
      borderWidth: RING,
      borderColor: color,
      borderRadius: photo,
    },
    photo: { width: photo, height: photo, borderRadius: photo / 2 },
    dot: {
      position: 'absolute',
      top: -RING,
      right: -RING,
      width: dot,
      height: dot,
      borderWidth: 1,
      borderColor: colors.surface,
      borderRadius: dot / 2,
      backgroundColor: color,
    },
  })
}
