import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { BarrelEmptyImage } from '@/app/components/pictures'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/shell/core/theme'
import { useFacilityPickupScreenCopy } from './useFacilityPickupScreenCopy'

type BarrelsReadyToPickupAtFacilityProps = { count: number; style?: StyleProp<ViewStyle> }

/** How many barrels still stand in the pickup zone. */
export function BarrelsReadyToPickupAtFacility({ count, style }: BarrelsReadyToPickupAtFacilityProps) {
  const copy = useFacilityPickupScreenCopy()
  const styles = getStyles(useAppTheme())
  return (
    <View style={[styles.card, style]}>
      <Image source={BarrelEmptyImage} resizeMode="contain" style={styles.image} aria-hidden />
      <Text variant="titleLarge" style={styles.count}>
        {count}
      </Text>
      <Text variant="bodyLarge" style={styles.label}>
        {copy.emptyBarrelsLabel(count)}
      </Text>
    </View>
  )
}

export const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    card: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceContainer,
    },
    image: { width: 26, height: 34 },
    count: { fontWeight: '700' },
    label: { flexShrink: 1 },
  })
