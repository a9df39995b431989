import { simulatedPermissions } from './simulated/permissions'

/** A browser knows none of these permissions. */
export const permissions = simulatedPermissions.platform
