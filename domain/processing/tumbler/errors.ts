/*
 * Errors for refused tumbler commands. The base class puts the tumbler's id into the details; the
 * two mismatch errors add the expected and the actual value.
 */
import { DomainError, type EntityId } from '@/domain/kernel'
import type { TumblerId, TumblerStatus } from './vocabulary'

/** A broken rule of one tumbler. The message is for logs: screens say it in their own words. */
export class TumblerDomainError extends DomainError {
  constructor(
    readonly tumblerId: TumblerId,
    message: string,
    details?: object,
  ) {
    // Details come last, so a tumblerId among them would win.
    super(message, { tumblerId, ...details })
  }
}

export class TumblerStatusMismatch extends TumblerDomainError {
  constructor(
    tumblerId: TumblerId,
    readonly expectedStatus: TumblerStatus | readonly TumblerStatus[],
    readonly actualStatus: TumblerStatus,
  ) {
    // Makes a list of a single status too; a list of available and busy reads 'available|busy'.
    const expected = [expectedStatus].flat()
    super(tumblerId, `Tumbler status mismatch: expected ${expected.join('|')}, got: '${actualStatus}'`, {
      expected,
      actual: actualStatus,
    })
  }
}

export class TumblerContainsBatch extends TumblerDomainError {
  constructor(tumblerId: TumblerId) {
    super(tumblerId, 'Tumbler already contains a batch')
  }
}

export class TumblerBatchIdMismatch extends TumblerDomainError {
  constructor(tumblerId: TumblerId, expected: EntityId, actual?: EntityId) {
    // For an empty tumbler the text ends in 'batchId=undefined'.
    super(tumblerId, `Tumbler is expected to contains batchId=${expected}, actual batchId=${actual}`, {
      expected,
      actual,
    })
  }
}
