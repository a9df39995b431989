/*
 * Lists a barrel's details as rows of icon, label and text. Status, time and quality come from the
 * barrel itself, while the farmer, the farm and the person who picked it up are loaded by
 * `useBarrelOrigin`. The prepare functions turn most of these into text before the rows are drawn.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { Barrel } from '@/domain/collection'
import { InfoItem } from './InfoItem'
import { useBarrelOrigin } from './useBarrelOrigin'
import { usePrepareBarrelInfo } from './usePrepareBarrelInfo'

/** What the handset knows of a barrel. A row without a value is left out. */
export function BarrelInfo({ barrel }: { barrel?: Barrel }) {
  const { colors } = useAppTheme()
  const prepare = usePrepareBarrelInfo()
  const origin = useBarrelOrigin(barrel)
  // React needs the same hooks on every render, so both early returns have to stay below the
  // hooks, which also run without a barrel.
  if (!barrel) return null
  if (origin.isLoading) return <ActivityIndicator color={colors.primary} />

  const { harvestQualityStatus, harvestQualityNotes } = origin
  // Notes without a status give no row.
  const quality = harvestQualityStatus && prepare.prepareHarvestQualityInfo(harvestQualityStatus, harvestQualityNotes)
  // When the origin couldn't be loaded, the farmer and the plot have no value and the location
  // names nobody, but the other rows remain. The labels serve as React keys, so no two may be
  // equal.
  const rows = [
    ['check', t('general.barrelInfo.statusLabel'), prepare.prepareStatusInfo(barrel)],
    [
      'map-marker-outline',
      t('general.barrelInfo.locationLabel'),
      prepare.prepareLocationInfo(barrel, origin.pickedUpBy),
    ],
    ['account-outline', t('general.barrelInfo.farmerLabel'), prepare.prepareFarmerInfo(origin.farmer)],
    ['tree-outline', t('general.barrelInfo.plotLabel'), origin.farm?.name],
    ['clock-outline', t('general.barrelInfo.timeLabel'), origin.timeInBarrel],
    ['star-outline', t('general.barrelInfo.harvestQualityLabel'), quality],
  ] as const
  return (
    <View style={styles.rows}>
      {rows.map(([icon, label, value]) => value && <InfoItem key={label} icon={icon} label={label} value={value} />)}
    </View>
  )
}

const styles = StyleSheet.create({ rows: { gap: styleTokens.spacing.md } })
