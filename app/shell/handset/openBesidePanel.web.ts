import { registerRootComponent } from 'expo'
import { navigationRef } from '@/app/core/routes'
import { simulatedHandset } from '@/app/platform/simulated/handset'

// Whoever has opened a farmer stands there, among the farmer's barrels.
navigationRef.addListener('state', () => {
  const { farmerId } = (navigationRef.getCurrentRoute()?.params ?? {}) as { farmerId?: string }
  simulatedHandset.surroundings.set({ farmerId })
})

/** On a phone the application has the screen for itself. */
const isOnPhone = () => innerWidth < 600 && matchMedia('(pointer: coarse)').matches

/**
 * On a computer the application runs in a phone of its real size, with a panel for what happens around a handset. The
 * phone is a window of its own, so everything in it measures as it would on a handset.
 */
export const openBesidePanel = (): boolean => {
  if (window !== window.top || isOnPhone()) return false
  void import('./PhoneAndPanel').then(({ PhoneAndPanel }) => registerRootComponent(PhoneAndPanel))
  return true
}
