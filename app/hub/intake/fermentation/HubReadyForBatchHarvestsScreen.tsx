import { useIsFocused } from '@react-navigation/native'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useFarmHarvest, useReadyForBatchBarrels } from '@/app/components/farm-harvests'
import { hasScreen, navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useCurrentFacility } from '@/app/frame/queries'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { BatchingBarrelImage } from '@/app/kit/pictures'
import type { FarmHarvestId } from '@/domain/collection'
import { FermentingHarvestsScreen } from './FermentingHarvestsScreen'
import { HarvestDialogResult } from './HarvestDialog'
import { useFermentingHarvests } from './useFermentingHarvests'

/** The harvests that a batch can be made of. */
export function HubReadyForBatchHarvestsScreen() {
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestById } = useFarmHarvest()
  const barrels = useReadyForBatchBarrels({ facilityId, runWhen: useIsFocused() })

  /** Only what somebody marked ready before its time can go back. */
  const findAction = async (farmHarvestId: FarmHarvestId) => {
    const harvest = await getFarmHarvestById(farmHarvestId)
    const isEarly = harvest.isOk() && !harvest.value.didSpendEnoughTimeInFermentation()
    return isEarly ? HarvestDialogResult.MarkNotReadyForBatch : undefined
  }

  return (
    <FermentingHarvestsScreen
      fermenting={useFermentingHarvests(barrels, findAction)}
      title={t('hub.readyForBatch.headerTitle')}
      noHarvestsHint={t('hub.readyForBatch.noHarvestsHint')}
      image={BatchingBarrelImage}
      footer={hasScreen(ROUTES.HUB_NEW_BATCH) && <CreateBatchBar />}
    />
  )
}

function CreateBatchBar() {
  const { colors } = useAppTheme()
  const { bottom } = useSafeAreaInsets()
  return (
    <View style={[styles.bar, { paddingBottom: bottom, backgroundColor: colors.surfaceContainer }]}>
      <PillButton
        glyph="plus"
        label={t('hub.readyForBatch.createBatch')}
        onPress={() => navigate(ROUTES.HUB_NEW_BATCH)}
        style={[styles.create, { backgroundColor: colors.primaryContainer }]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  create: { minHeight: 56, borderWidth: 0 },
  bar: { minHeight: 80, alignItems: 'flex-end', justifyContent: 'center', paddingHorizontal: styleTokens.spacing.md },
})
