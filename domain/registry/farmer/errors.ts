import { DomainError, EntityConflict, type FullEntityId } from '@/domain/kernel'
import { E_FARMER, type FarmerId, type FarmerType } from './vocabulary'

/** Carries every reason at once, so that a field agent can settle them all in one visit. */
export class CannotActivateFarmer extends DomainError {
  constructor(
    readonly reasons: readonly string[],
    readonly fullFarmerId: FullEntityId,
  ) {
    super(`Farmer cannot be activated: ${reasons.join('; ')}`, fullFarmerId)
  }
}

export class FarmerIsNotOnboarded extends DomainError {
  constructor(readonly fullFarmerId: FullEntityId) {
    super('Farmer is not onboarded', fullFarmerId)
  }
}

export class FarmerTypeMismatch extends DomainError {
  constructor(
    readonly fullFarmerId: FullEntityId,
    readonly expectedType: FarmerType,
    readonly actualType: FarmerType | undefined,
  ) {
    super(`Farmer type mismatch: expected ${expectedType}, actual: ${actualType}`, {
      fullFarmerId,
      expectedType,
      actualType,
    })
  }
}

export class FarmerCannotSignContract extends DomainError {
  constructor(
    readonly fullFarmerId: FullEntityId,
    readonly reason: string,
  ) {
    super(`Farmer cannot sign contract: ${reason}`, fullFarmerId)
  }
}

/** Names the farmer that holds the phone number, the name or the national id already. */
export class FarmerEntityConflict extends EntityConflict {
  constructor(existingFarmerId: FarmerId, message: string) {
    super(E_FARMER, existingFarmerId, message)
  }
}
