/*
 * Fits the hub check-in to the general progress panel: farmer and farm become its info, and the
 * barrel counts become its goal and progress. It holds no state, so progress moves only when the
 * caller passes new counts.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { ScanProgressPanel } from './ScanProgressPanel'

type HubCheckInProgressBarProps = {
  farmerName: string
  farmName: string
  totalBarrelsCount?: number
  scannedBarrelsCount?: number
  onBarrelsPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** How many barrels of a farmer's harvest have been checked in. */
export function HubCheckInProgressBar({
  farmerName,
  farmName,
  totalBarrelsCount = 0,
  scannedBarrelsCount = 0,
  onBarrelsPress,
  style,
}: HubCheckInProgressBarProps) {
  // The total serves twice, as the number on the card and as the end of the bar: with 12 barrels
  // and 5 scanned, the card reads 12 and the bar gets 5 of 12.
  return (
    <ScanProgressPanel
      info={
        <>
          <Text variant="bodyLarge" numberOfLines={1}>
            {t('hub.checkInFilled.progressBar.farmer', { farmerName })}
          </Text>
          <Text variant="bodyLarge" numberOfLines={1}>
            {t('hub.checkInFilled.progressBar.farm', { farmName })}
          </Text>
        </>
      }
      count={totalBarrelsCount}
      onCountPress={onBarrelsPress}
      maxValue={totalBarrelsCount}
      currentValue={scannedBarrelsCount}
      style={style}
    />
  )
}
