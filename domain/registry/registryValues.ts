import { FullName } from './farmer/FullName'
import { NationalId } from './farmer/NationalId'

/**
 * The value classes of the registry, for `serializable`. The keys are in every stored and exchanged text: they must
 * never change.
 */
export const registryValues = {
  constructors: { FullName, NationalId },
}
