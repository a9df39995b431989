/*
 * Draws one farmer as a pressable row with a round picture and a name. The picture is hidden from
 * screen readers, so the label alone has to tell who it is.
 */
import { Image, type ImageSourcePropType, StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, THEME_TYPE, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { AvatarPlaceholderImageFacility, AvatarPlaceholderImageField } from '@/app/kit/pictures'

/**
 * Unlike in the info row, `onPress` is required here. Without a `photo` the placeholder takes its
 * place.
 */
type FarmerListItemProps = { label: string; photo?: ImageSourcePropType; onPress: () => void }

export function FarmerListItem({ label, photo, onPress }: FarmerListItemProps) {
  const { type } = useAppTheme()
  // Only the field theme gets the field picture; any other theme falls to the facility one.
  const placeholder = type === THEME_TYPE.FIELD ? AvatarPlaceholderImageField : AvatarPlaceholderImageFacility
  return (
    <TouchArea onPress={onPress} style={styles.row}>
      <Image source={photo ?? placeholder} style={styles.photo} aria-hidden />
      <Text variant="bodyLarge" style={styles.name}>
        {label}
      </Text>
    </TouchArea>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.md,
    minHeight: 56,
    paddingVertical: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.md,
  },
  photo: { width: 40, height: 40, borderRadius: 20 },
  name: { flex: 1 },
})
