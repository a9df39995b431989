/*
 * Draws a heading with a picture before it and the scan indicator after it. The heading takes its
 * native id from SheetTitleId, which ties it to the sheet around it, and the picture is hidden
 * from screen readers because the title says enough.
 */
import { use } from 'react'
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { ScanIndicator } from '../barrels'

type EquipmentScanTitleProps = { title: string; image: ImageSourcePropType }

/** Stands above a list from which one chooses by a tap or by a tag. */
export function EquipmentScanTitle({ title, image }: EquipmentScanTitleProps) {
  return (
    <View style={styles.row}>
      <Image source={image} resizeMode="contain" style={styles.image} aria-hidden />
      <Text variant="headlineSmall" role="heading" nativeID={use(SheetTitleId)} style={styles.title}>
        {title}
      </Text>
      <ScanIndicator />
    </View>
  )
}

/**
 * The title takes all the width that is left, which keeps the indicator at the far end.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
  image: { width: 56, height: 56 },
  title: { flex: 1 },
})
