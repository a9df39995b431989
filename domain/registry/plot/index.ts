/*
 * Gathers the exports of the plot package and ties `Plot` to its entity name in the entity
 * manager.
 */
import { entityManager } from '@/domain/kernel'
import { Plot } from './Plot'
import { E_PLOT } from './vocabulary'

export * from './errors'
export * from './geometry'
export * from './Plot'
export * from './payloads'
export * from './vocabulary'

export function registerPlotPackage(): void {
  entityManager.register(E_PLOT, Plot)
}
