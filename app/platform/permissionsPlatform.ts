/** What printing needs to be allowed. Positions, tags and the camera ask for themselves. */
export type HandsetPermission = 'ACCESS_FINE_LOCATION' | 'BLUETOOTH_CONNECT' | 'BLUETOOTH_SCAN'

/** Blocked means refused for good: the system asks no more, and only its settings can change that. */
export type PermissionAnswer = 'granted' | 'denied' | 'blocked' | 'unavailable'

export interface PermissionsPlatform {
  readonly androidApiLevel: number
  /** Asks for all of them at once. What is allowed already is not asked again. */
  request(permissions: readonly HandsetPermission[]): Promise<Partial<Record<HandsetPermission, PermissionAnswer>>>
  /** Opens the application's own page of the system settings. */
  openSettings(): Promise<void>
}
