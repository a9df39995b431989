import { reloadAppAsync } from 'expo'

/** Starts the application anew, with nothing left in memory. */
export const restartApplication = (): Promise<void> => reloadAppAsync()
