/*
 * Shows a farmer's photo and name in a plain card. The image component gets both the address and
 * the field placeholder, so `image` may be left out while the photo is still loading.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { AvatarImage } from '@/app/kit/headers/AvatarImage'
import { AvatarPlaceholderImageField } from '@/app/kit/pictures'
import { PlainCard } from './PlainCard'

type FarmerCardProps = {
  name: string
  /** The address of the photo. */
  image?: string
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

export function FarmerCard({ name, image, onPress, style }: FarmerCardProps) {
  return (
    <PlainCard onPress={onPress} style={style}>
      <AvatarImage photoUrl={image} placeholder={AvatarPlaceholderImageField} style={styles.photo} />
      <Text variant="titleMedium" style={styles.name}>
        {name}
      </Text>
    </PlainCard>
  )
}

/**
 * The radius is half the side, 24 of 48, which makes the photo a circle.
 */
const styles = StyleSheet.create({
  photo: { width: 48, height: 48, borderRadius: 24 },
  name: { flexShrink: 1 },
})
