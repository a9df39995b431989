/*
 * Checks a storage name by the rule of its type: a cocoon or pallet takes any text that is not
 * blank, a grid cell only a place such as "B3". A bad name comes back as an InvalidArgument inside
 * the Result and is not thrown.
 */
import { err, InvalidArgument, ok, type Result } from '@/domain/kernel'
import { isGridCell } from './label'
import { JUTE_BAGS_STORAGE_TYPE_COCOON, JUTE_BAGS_STORAGE_TYPE_PALLET, type JuteBagsStorageType } from './vocabulary'

const isNotBlank = (name: string) => name.trim() !== ''

function ensureName(isValid: boolean, what: string, name: string): Result<void> {
  return isValid ? ok() : err(new InvalidArgument(`Invalid ${what} name: '${name}'`))
}

export const ensureCocoonNameIsValid = (name: string) => ensureName(isNotBlank(name), 'cocoon', name)
export const ensurePaletteNameIsValid = (name: string) => ensureName(isNotBlank(name), 'pallet', name)
/** A cell is named by its place on the grid. */
export const ensureGridCellNameIsValid = (name: string) => ensureName(isGridCell(name), 'grid cell', name)

export function ensureNameIsValid(storageType: JuteBagsStorageType, name: string): Result<void> {
  if (storageType === JUTE_BAGS_STORAGE_TYPE_COCOON) return ensureCocoonNameIsValid(name)
  if (storageType === JUTE_BAGS_STORAGE_TYPE_PALLET) return ensurePaletteNameIsValid(name)
  // The last rule has no condition, so a further storage type would be held to the grid pattern
  // until it gets its own branch.
  return ensureGridCellNameIsValid(name)
}
