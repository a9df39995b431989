/*
 * Names the plot entity, its ids, its file types and the roles for managing it. It imports the
 * kernel alone, so the other plot modules can import it without a cycle.
 */
import { EntityId, FullEntityId, USER_ROLE_FARMER_RELATIONS, USER_ROLE_FIELD_AGENT, userRoles } from '@/domain/kernel'

export const E_PLOT = 'Plot'
export type PlotId = EntityId
export const PlotId = EntityId()
export const FullPlotId = FullEntityId(E_PLOT)

export const PLOT_FILE_TYPE_PLOT_PHOTO = 'PlotPhoto'
export const PlotFileTypes = [PLOT_FILE_TYPE_PLOT_PHOTO] as const

export const PLOT_LEGACY_ID_LENGTH = 8

export const PlotManagementUserRoles = userRoles(USER_ROLE_FIELD_AGENT, USER_ROLE_FARMER_RELATIONS)
