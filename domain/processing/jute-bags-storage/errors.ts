import { DomainError } from '@/domain/kernel'
import type { JuteBagsStorageId, JuteBagsStorageType } from './vocabulary'

/** A broken rule of one storage. The message is for logs: screens say it in their own words. */
export class JuteBagsStorageDomainError extends DomainError {
  constructor(
    readonly juteBagsStorageId: JuteBagsStorageId,
    message: string,
    details?: object,
  ) {
    super(message, { juteBagsStorageId, ...details })
  }
}

export class JuteBagsStorageTypeCapacityMismatch extends JuteBagsStorageDomainError {
  /** `expected` tells whether the type has a capacity limit. */
  constructor(
    juteBagsStorageId: JuteBagsStorageId,
    storageType: JuteBagsStorageType,
    expected: boolean,
    actual?: number,
  ) {
    // Two blanks stand before "capacity" in either case: the message is known with them.
    const limit = `${expected ? '' : 'no '} capacity limit`
    super(juteBagsStorageId, `Storage type ${storageType} is expected to have ${limit}, got ${actual}`, {
      storageType,
      expected,
      actual,
    })
  }
}

export class JuteBagsStorageIsBusy extends JuteBagsStorageDomainError {
  constructor(juteBagsStorageId: JuteBagsStorageId) {
    super(juteBagsStorageId, 'Is busy')
  }
}

export class JuteBagsStorageIsNotAvailable extends JuteBagsStorageDomainError {
  constructor(juteBagsStorageId: JuteBagsStorageId) {
    super(juteBagsStorageId, 'Is not available')
  }
}
