/*
 * Shows a farmer's card beside a card with a count, and opens the farmer's details when the first
 * is pressed. The photo is loaded here and handed to the card, while the dialog is drawn along
 * with the cards and driven through a shared controller.
 */
import { useIsFocused } from '@react-navigation/native'
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { FarmerCard } from '@/app/components/home-cards/FarmerCard'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { OptionalTouchArea } from '@/app/kit/buttons/OptionalTouchArea'
import type { Farmer } from '@/domain/registry'
import { FarmerInfoDialog, useFarmerInfoController } from './FarmerInfoDialog'
import { useFarmerPhoto } from './useFarmerPhoto'

type FarmerAndBarrelsCardsProps = {
  farmer: Farmer
  /** What is counted beside the farmer. */
  countLabel: string
  countImage: ImageSourcePropType
  /** Missing while it is not known. */
  count?: number
  /**
   * Independent of the farmer's card, which opens the dialog by itself.
   */
  onCountPress?: () => void
}

/** With whom a driver deals, and how many barrels there are to deal with. */
export function FarmerAndBarrelsCards({
  farmer,
  countLabel,
  countImage,
  count,
  onCountPress,
}: FarmerAndBarrelsCardsProps) {
  const { colors } = useAppTheme()
  // Loading the photo is tied to the focus of the screen, so a card on a screen in the background
  // doesn't ask for it.
  const photo = useFarmerPhoto({ farmer, runWhen: useIsFocused() })
  // The same controller goes to the card's press handler and to the dialog below. The answer is
  // dropped, because without buttons or barrels the dialog can only be closed.
  const info = useFarmerInfoController()
  return (
    <View style={styles.row}>
      <FarmerCard
        name={farmer.name.getFullName()}
        image={photo}
        onPress={() => void info.open({ farmer, isOnline: false })}
        style={styles.farmer}
      />
      <OptionalTouchArea
        aria-label={`${countLabel}: ${count ?? ''}`}
        onPress={onCountPress}
        style={[styles.count, { backgroundColor: colors.surfaceContainer }]}
      >
        <Image source={countImage} resizeMode="contain" style={styles.image} aria-hidden />
        <Text variant="titleLarge" style={styles.number}>
          {count}
        </Text>
      </OptionalTouchArea>
      <FarmerInfoDialog controller={info} />
    </View>
  )
}

/**
 * The farmer gets four fifths of the width that the gap leaves, the count one fifth.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  farmer: { flex: 4 },
  count: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: styleTokens.spacing.sm,
    borderRadius: styleTokens.radius.lg,
  },
  image: { width: 40, height: 32 },
  // A number that is not known yet keeps its line.
  number: { minHeight: 28, fontWeight: '700' },
})
