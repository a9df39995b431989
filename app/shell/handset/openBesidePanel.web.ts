import '@/app/platform/simulated/handset'
import { registerRootComponent } from 'expo'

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
