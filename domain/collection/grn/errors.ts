/*
 * Defines the errors with which a note refuses a command. They share a base that puts the note's
 * id into the details, and each subclass adds the values that broke its rule, both as fields and
 * in the message. They are handed back inside results by the checks of the note and its events.
 */
import { DomainError } from '@/domain/kernel'
import type { GrnId } from './ids'
import type { GrnPaymentStatus } from './vocabulary'

/** A broken rule of one goods received note. The message is for logs: screens say it in their own words. */
export class GrnDomainError extends DomainError {
  constructor(
    readonly grnId: GrnId,
    message: string,
    details?: object,
  ) {
    // `details` is spread last, so a `grnId` in it would replace the one given here.
    super(message, { grnId, ...details })
  }
}

export class GrnPaymentStatusMismatch extends GrnDomainError {
  constructor(
    grnId: GrnId,
    readonly expected: readonly GrnPaymentStatus[],
    readonly actual: GrnPaymentStatus,
  ) {
    // Initiating a second payment during a pending one reads "expected unpaid|failed, got:
    // 'pending'".
    super(grnId, `GRN payment status mismatch: expected ${expected.join('|')}, got: '${actual}'`, { expected, actual })
  }
}

export class GrnWithoutSignatureRequiresManualNumber extends GrnDomainError {
  constructor(grnId: GrnId) {
    super(grnId, 'A GRN without a signature needs a manual number')
  }
}

export class GrnWithSignatureCannotHaveManualNumber extends GrnDomainError {
  constructor(
    grnId: GrnId,
    readonly manualNumber: string,
  ) {
    super(grnId, `A signed GRN cannot have a manual number, got ${manualNumber}`, { manualNumber })
  }
}
