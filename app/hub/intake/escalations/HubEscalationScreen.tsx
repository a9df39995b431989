/*
 * Lists the escalated harvests and lets supervisors open one to resolve it. The loader's harvests
 * reach the cards through Screen, which also gets the guard, the hint and the failure label. Names
 * of those who escalated come from a separate query for the facility's users. Anyone who reaches
 * the screen sees the list, but only a supervisor's cards get an onResolve handler.
 */
import { useIsFocused } from '@react-navigation/native'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { useFacilityUsers } from '@/app/frame/queries'
import { Screen } from '@/app/frame/screen'
import { HarvestCards } from '../harvests'
import { EscalatedHarvestCard } from './EscalatedHarvestCard'
import { type EscalatedHarvest, useEscalatedHarvests } from './useEscalatedHarvests'
import { useIsSupervisor } from './useIsSupervisor'

/**
 * Serves both as the list key and as the farmHarvestId that the resolve screen reads from its
 * route.
 */
const idOf = ({ farmHarvest }: EscalatedHarvest) => farmHarvest.id

/** The harvests that wait for a supervisor's decision. */
export function HubEscalationScreen() {
  const isSupervisor = useIsSupervisor()
  const guard = useScreenGuard({ isOnline: true })
  // Focus is the loader's run condition, because a screen in a navigation stack can stay mounted
  // while another one covers it.
  const load = useEscalatedHarvests({ runWhen: useIsFocused() })
  const { getUserFullName } = useFacilityUsers()
  return (
    <Screen
      guard={guard}
      load={load}
      title={t('hub.escalation.headerTitle')}
      hint={t('hub.escalation.noHarvestsHint')}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
    >
      {harvests => (
        <HarvestCards
          harvests={harvests}
          keyOf={idOf}
          renderCard={harvest => (
            <EscalatedHarvestCard
              harvest={harvest}
              escalatedByName={getUserFullName(harvest.farmHarvest.escalatedBy)}
              onResolve={
                isSupervisor
                  ? () => navigate(ROUTES.HUB_ESCALATION_RESOLVE, { farmHarvestId: idOf(harvest) })
                  : undefined
              }
            />
          )}
        />
      )}
    </Screen>
  )
}
