/** A handset needs no simulation of itself. */
export const openBesidePanel = (): boolean => false
