import { type EntityId, RuntimeError } from '@/domain/kernel'

/** Keeps a barrel off the list without a word: whoever scanned it has just said so, or can't be asked now. */
export class RejectSilently extends RuntimeError<{ barrelId: EntityId }> {
  constructor(barrelId: EntityId) {
    super('Rejected silently', { barrelId })
  }
}
