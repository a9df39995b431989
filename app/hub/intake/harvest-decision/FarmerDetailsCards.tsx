/*
 * Shows two cards side by side, one for the farmer and one with the number of barrels. A press on
 * the farmer opens an info dialog that this component owns, while a press on the barrels is left
 * to the parent. The cards can be drawn before the data is there.
 */
import { Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { FarmerInfoDialog, useFarmerInfoController } from '@/app/components/farmers'
import { FarmerCard } from '@/app/components/home-cards'
import { PlainCard } from '@/app/components/home-cards/PlainCard'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CloseBarrelImage } from '@/app/kit/pictures'
import type { Farmer } from '@/domain/registry'

type FarmerDetailsCardsProps = {
  /**
   * Undefined while loading. The name is then empty and the card gets no press handler, as the
   * dialog needs a farmer to show.
   */
  farmer?: Farmer
  /** The address of the photo. */
  farmerPhoto?: string
  /**
   * Falls back to 0, so the card reads the same for an unknown count and for no barrels. Code that
   * must tell them apart has to look at the undefined value itself.
   */
  barrelsCount?: number
  onBarrelsPress?: () => void
}

/** Whose harvest it is, and in how many barrels. */
export function FarmerDetailsCards({ farmer, farmerPhoto, barrelsCount = 0, onBarrelsPress }: FarmerDetailsCardsProps) {
  const { colors } = useAppTheme()
  const farmerInfo = useFarmerInfoController()
  // The count card's label spells out the barrels, because its visible text is a bare number
  // beside a picture.
  return (
    <View style={styles.row}>
      <FarmerCard
        name={farmer?.name.getFullName() ?? ''}
        image={farmerPhoto}
        onPress={farmer && (() => void farmerInfo.open({ farmer, isOnline: true }))}
        style={styles.farmer}
      />
      <PlainCard
        aria-label={t('common.barrels', { count: barrelsCount })}
        onPress={onBarrelsPress}
        style={{ backgroundColor: colors.surfaceContainerHigh }}
      >
        <Image source={CloseBarrelImage} resizeMode="contain" style={styles.barrel} />
        <Text variant="titleLarge" style={styles.count}>
          {barrelsCount}
        </Text>
      </PlainCard>
      <FarmerInfoDialog controller={farmerInfo} />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm, marginBottom: styleTokens.spacing.sm },
  farmer: { flex: 1 },
  barrel: { width: 24, height: 34 },
  count: { fontWeight: '700' },
})
