import { StyleSheet } from 'react-native'
import { ScanListHeader } from '@/app/components/barrels/scan-list'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'

/** The place for reading a farmer's badge. Nobody writes such badges yet, so it only waits. */
export function ScanFarmerBadge() {
  return (
    <ScanListHeader
      type="other"
      title={t('field.visitFarmer.scanFarmerBadge.titlePending')}
      hint={t('field.visitFarmer.scanFarmerBadge.hint')}
      style={styles.panel}
    />
  )
}

const styles = StyleSheet.create({ panel: { marginHorizontal: styleTokens.spacing.md } })
