import '@/app/platform/simulated/handset'
import { registerRootComponent } from 'expo'

/** Room for the phone, the panel and the space around them. */
const LEAST_WIDTH = 884

/**
 * On a wide screen the application runs in a phone of its real size, with a panel beside it for what happens around a
 * handset. The phone is a window of its own, so everything in it measures as it would on a handset.
 */
export const openBesidePanel = (): boolean => {
  if (window !== window.top || innerWidth < LEAST_WIDTH) return false
  void import('./PhoneAndPanel').then(({ PhoneAndPanel }) => registerRootComponent(PhoneAndPanel))
  return true
}
