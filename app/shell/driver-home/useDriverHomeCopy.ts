import { t } from '@/app/core/texts'

export const useDriverHomeCopy = () => ({
  greetingLabel: (name: string | undefined) => {
    const greeting = t('general.homeScreen.greeting', { name })
    // While the name is on its way, the comma before it must not stand alone.
    return name ? greeting : greeting.replace(', ', '')
  },
  subtitleLabel: t('general.homeScreen.subtitle'),
  syncRequiredLabel: t('general.homeScreen.syncRequiredLabel'),
  visitFacilityLabel: t('general.homeScreen.syncRequiredVisitFacilityLabel'),
  lastSyncLabel: t('general.homeScreen.lastSyncLabel'),
  neverLabel: t('general.homeScreen.lastSyncNeverLabel'),
})
