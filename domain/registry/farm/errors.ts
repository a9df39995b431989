/*
 * Defines how a farm command is refused: by a clash with another farm, or by the wrong activity
 * status.
 */
import { DomainError, EntityConflict, type FullEntityId } from '@/domain/kernel'
import { E_FARM, type FarmId } from './vocabulary'

/** Names the farm that holds the name or the plot already. */
export class FarmEntityConflict extends EntityConflict {
  constructor(existingFarmId: FarmId, message: string) {
    super(E_FARM, existingFarmId, message)
  }
}

export class FarmStatusMismatch extends DomainError {
  constructor(
    readonly fullFarmId: FullEntityId,
    readonly expectedIsActive: boolean,
    readonly actualIsActive: boolean,
  ) {
    // For an active farm that should be inactive this reads "Farm is active, expected it to be
    // inactive".
    super(`Farm is ${activity(actualIsActive)}, expected it to be ${activity(expectedIsActive)}`, {
      fullFarmId,
      expectedIsActive,
      actualIsActive,
    })
  }
}

const activity = (isActive: boolean) => (isActive ? 'active' : 'inactive')
