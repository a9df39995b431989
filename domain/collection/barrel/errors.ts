/*
 * Turns a refused step on a barrel into a typed error that carries the facts behind the refusal.
 * Subclasses write a log message from those facts and hand the same facts on as details, to which
 * BarrelDomainError adds the barrel's ID before it calls DomainError. The static factories compare
 * nothing: the caller has already found the mismatch and gives the expectation, and the factory
 * reads the actual values from the barrel. Intermediate classes group related failures, so one
 * instanceof test can cover them.
 */
import { type CDateTime, type CDuration, DomainError, type EntityId } from '@/domain/kernel'
import type { BarrelLocationType } from './BarrelLocation'
import type { BarrelState } from './BarrelState'
import type { BarrelDamage, BarrelHarvest, BarrelHarvestEscalation } from './contents'
import type { BarrelId } from './ids'
import {
  BarrelDirtyTimeout,
  type BarrelStatuses,
  type BarrelStatusField,
  type ExpectedBarrelStatuses,
} from './vocabulary'

/** A broken rule of one barrel. The message is for logs: screens say it in their own words. */
export class BarrelDomainError extends DomainError {
  constructor(
    readonly barrelId: BarrelId,
    message: string,
    details?: object,
  ) {
    // The details are spread last, so a barrelId key among them would replace the one given here.
    super(message, { barrelId, ...details })
  }
}

/**
 * Keeps the mismatched field names apart from both sets of values, so a handler can react to a
 * field without parsing the message.
 */
export class BarrelStatusMismatch extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly mismatches: BarrelStatusField[],
    readonly expected: ExpectedBarrelStatuses,
    readonly actual: BarrelStatuses,
  ) {
    const fields = mismatches.join(', ')
    // The values go into the message only for a single mismatch. With several, the message lists
    // just the field names, and the values are found in the details.
    const values = describeOnlyMismatch(mismatches, expected, actual)
    super(barrelId, `Barrel status mismatch: unexpected ${fields}${values}`, { mismatches, expected, actual })
  }

  /** The expected record names the mismatched statuses and no others. */
  static forBarrel(barrel: BarrelState, expected: ExpectedBarrelStatuses) {
    // Picks the three statuses out now, so a later assignment to the barrel does not change what
    // the error reports.
    const { locationStatus, contentsStatus, rfidTagStatus } = barrel
    // Object.keys is typed as string[], hence the cast. The fields appear in the message in the
    // key order of the expected record.
    const mismatches = Object.keys(expected) as BarrelStatusField[]
    return new BarrelStatusMismatch(barrel.id, mismatches, expected, { locationStatus, contentsStatus, rfidTagStatus })
  }
}

function describeOnlyMismatch(
  [field, ...others]: BarrelStatusField[],
  expected: ExpectedBarrelStatuses,
  actual: BarrelStatuses,
) {
  // An empty list leaves the field undefined and gives no text, as does a list of two or more.
  if (!field || others.length > 0) return ''
  // Alternatives are joined with a bar: two allowed values a and b with an actual c give ":
  // expected 'a' | 'b', actual: 'c'".
  const values = expected[field]?.map(value => `'${value}'`).join(' | ')
  return `: expected ${values}, actual: '${actual[field]}'`
}

/**
 * Takes the message before the barrel ID, the reverse of its parent, so mind the order when adding
 * a subclass.
 */
export class BarrelLocationMismatch extends BarrelDomainError {
  constructor(message: string, barrelId: BarrelId, details?: object) {
    super(barrelId, message, details)
  }
}

/**
 * The actual type is undefined for a barrel without a location, and the message then prints
 * 'undefined'.
 */
export class BarrelLocationTypeMismatch extends BarrelLocationMismatch {
  constructor(
    barrelId: BarrelId,
    readonly expected: BarrelLocationType,
    readonly actual?: BarrelLocationType,
  ) {
    super(`Barrel location type mismatch: expected '${expected}', actual: '${actual}'`, barrelId, { expected, actual })
  }

  static forBarrel(barrel: BarrelState, expected: BarrelLocationType) {
    return new BarrelLocationTypeMismatch(barrel.id, expected, barrel.location?.type)
  }
}

/**
 * For a barrel that is in the right type of place but not in the expected one, such as at another
 * farmer.
 */
export class BarrelLocationIdMismatch extends BarrelLocationMismatch {
  constructor(
    barrelId: BarrelId,
    readonly locationType: BarrelLocationType,
    readonly expectedId: EntityId,
    readonly actualId?: EntityId,
  ) {
    super(
      `Barrel location of type ${locationType}: ID mismatch: expected '${expectedId}', actual: '${actualId}'`,
      barrelId,
      { locationType, expectedId, actualId },
    )
  }

  static forBarrel(barrel: BarrelState, locationType: BarrelLocationType, expectedId: EntityId) {
    // The type is the caller's and is not read from the barrel, while the actual ID is that of
    // whatever location the barrel has. The message therefore makes sense only once the types are
    // known to agree.
    return new BarrelLocationIdMismatch(barrel.id, locationType, expectedId, barrel.location?.id)
  }
}

export class BarrelDirtyTimeLimitExceeded extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly barrelLabelNumber: string | undefined,
    readonly limit: CDuration,
    readonly dirtySince?: CDateTime,
  ) {
    super(barrelId, `Barrel dirty time exceeded the limit of ${limit.toISO()}`, {
      barrelLabelNumber,
      dirtySince,
      limit,
    })
  }

  /**
   * A check made against another limit must pass that limit here too, or the error reports
   * BarrelDirtyTimeout instead.
   */
  static forBarrel(barrel: BarrelState, limit = BarrelDirtyTimeout) {
    return new BarrelDirtyTimeLimitExceeded(barrel.id, barrel.labelNumber, limit, barrel.dirtySince)
  }
}

export class BarrelHarvestIdAlreadyAssigned extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly farmHarvestId: EntityId,
    readonly newFarmHarvestId?: EntityId,
  ) {
    // The second half of the message appears only when the caller names the ID it was refused.
    // BarrelFilledCollectedFromFarmer does so, BarrelFilledHarvestIdAssigned does not.
    const refused = newFarmHarvestId ? `, cannot reassign to farmHarvestId=${newFarmHarvestId}` : ''
    super(barrelId, `Farm harvest ID=${farmHarvestId} is already assigned to barrel=${barrelId}${refused}`, {
      farmHarvestId,
      newFarmHarvestId,
    })
  }
}

/**
 * The plot is optional because some checks, such as ensureFilledAtFarmer, ask for the farmer
 * alone.
 */
interface BarrelHarvestOrigin {
  farmerId: EntityId
  plotId?: EntityId
}

export class BarrelHarvestOriginMismatch extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly expected: BarrelHarvestOrigin,
    readonly actual?: BarrelHarvest,
  ) {
    super(
      barrelId,
      `Farm harvest origin mismatch for barrel ID=${barrelId}: ` +
        `expected farmerId=${expected.farmerId}, plotId=${expected.plotId}, ` +
        `actual: farmerId=${actual?.farmerId}, plotId=${actual?.plotId}`,
      { expected, actual },
    )
  }

  static fromBarrel(barrel: BarrelState, expected: BarrelHarvestOrigin) {
    // A barrel without a harvest gives undefined here, and the message then shows both actual IDs
    // as undefined.
    return new BarrelHarvestOriginMismatch(barrel.id, expected, barrel.harvest)
  }
}

export class BarrelHarvestMissing extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Farm harvest missing: barrel ID=${barrelId}`)
  }
}

/**
 * The message states a half-open range: with a maxVolume of 60, a volume of 60 lies within it and
 * 0 does not.
 */
export class BarrelHarvestVolumeOutOfRange extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly volume: number,
    readonly maxVolume: number,
  ) {
    super(barrelId, `Barrel harvest volume out of range (0..${maxVolume}]: ${volume}`, { volume, maxVolume })
  }
}

export class BarrelIsDamaged extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly damageStatus: BarrelDamage,
  ) {
    super(barrelId, `Barrel is damaged: ${damageStatus.damageDescription ?? '(no description)'}`, { damageStatus })
  }
}

export class BarrelContainsHarvest extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, 'Barrel contains harvest')
  }
}

export class BarrelHarvestIsEscalated extends BarrelDomainError {
  constructor(
    barrelId: BarrelId,
    readonly escalationStatus: BarrelHarvestEscalation,
  ) {
    super(barrelId, `Barrel harvest is escalated: ${escalationStatus.reason}`, { escalationStatus })
  }
}

export class BarrelHarvestIsNotEscalated extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, 'Barrel harvest is not escalated')
  }
}

export class BarrelHarvestWasNotCollected extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Farm harvest was not collected from farmer: barrel ID=${barrelId}`)
  }
}

export class BarrelHarvestQualityControlAlreadyDone extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Farm harvest was already controlled for quality: barrel ID=${barrelId}`)
  }
}

export class BarrelHarvestQualityControlRequired extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Farm harvest was not controlled for quality: barrel ID=${barrelId}`)
  }
}

export class BarrelHarvestWasNotWeighed extends BarrelDomainError {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Farm harvest was not weighed: barrel ID=${barrelId}`)
  }
}

/**
 * The caller does the subtraction and passes its result. A gross weight of 12000 and a tare of
 * 12500 are reported with -500, and a result of 0 counts as non-positive too. The numbers are kept
 * in the details only, not as fields of the error.
 */
export class BarrelHarvestWeightOutOfRange extends BarrelDomainError {
  constructor(barrelId: BarrelId, grossWeight: number, barrelTareWeight: number, harvestWeight: number) {
    super(
      barrelId,
      'harvest weight cannot be non-positive: ' +
        `got gross(${grossWeight}) - tare(${barrelTareWeight}) = ${harvestWeight}`,
      { harvestWeight, grossWeight, barrelTareWeight },
    )
  }
}

/**
 * The default message leaves open where the pickup should have been. The two subclasses name the
 * place, and a handler of this class catches them as well.
 */
export class BarrelWasNotPickedUp extends BarrelDomainError {
  constructor(barrelId: BarrelId, message = `Barrel with ID=${barrelId} was not picked up from facility or farmer`) {
    super(barrelId, message)
  }
}

export class BarrelWasNotPickedUpFromFacility extends BarrelWasNotPickedUp {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Barrel with ID=${barrelId} was not picked up from facility`)
  }
}

export class BarrelWasNotPickedUpFromFarmer extends BarrelWasNotPickedUp {
  constructor(barrelId: BarrelId) {
    super(barrelId, `Barrel with ID=${barrelId} was not picked up from farmer`)
  }
}
