import { registerRootComponent } from 'expo'

/** Shows every piece of the kit in place of the application, at an address that nothing links to. */
export const openGallery = (): boolean => {
  if (location.pathname !== '/kit') return false
  void import('./Gallery').then(({ Gallery }) => registerRootComponent(Gallery))
  return true
}
