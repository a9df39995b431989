import { navigationRef } from '@/app/core/routes'
import { simulatedHandset } from '@/app/platform/simulated/handset'

// Whoever has opened a farmer stands there, among the farmer's barrels.
navigationRef.addListener('state', () => {
  const { farmerId } = (navigationRef.getCurrentRoute()?.params ?? {}) as { farmerId?: string }
  simulatedHandset.surroundings.set({ farmerId })
})
