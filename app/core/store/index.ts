export { closeMenu, enterField, leaveField, openMenu, setIsNetworkConnected } from './appSlice'
export {
  setAccessToken,
  setActiveRole,
  setIsAuthenticated,
  setUserData,
  setUserPhotoUrl,
  storeEndOfSession,
  storeLogout,
  storeLossOfLastStep,
} from './authSlice'
export { setForceSyncError } from './debugSlice'
export {
  type Coordinates,
  type LocationFix,
  type LocationState,
  LocationStatus,
  setLocation,
  setLocationError,
  setLocationPending,
} from './locationSlice'
export { clearPrinter, type PrinterDevice, setContentToPrint, setPrinter } from './printerSlice'
export type { RootState } from './rootState'
export { addSyncConflicts, clearSyncConflicts, setIsSyncing, setIsSyncingError } from './sdkSlice'
export * from './selectors'
export { store } from './store'
