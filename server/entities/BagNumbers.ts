import { type EntityId, err, ok, type Result } from '@/domain'
import { Refusal } from '../http/Refusal'
import type { Database } from '../storage/Database'

/** A label has room for three digits. */
const LAST_NUMBER = 999

/** Numbers the bags of domestic cocoa within their batch. No number is given twice, even when its bag never came to be. */
export class BagNumbers {
  constructor(private readonly db: Database) {}

  next(batchId: EntityId): Result<number, Refusal> {
    const row = this.db.first<{ last: number }>('SELECT last FROM bag_numbers WHERE batch_id = ?', batchId)
    const next = (row?.last ?? 0) + 1
    if (next > LAST_NUMBER) return err(new Refusal(409, `A batch has at most ${LAST_NUMBER} numbered bags`))
    this.skipTo(batchId, next)
    return ok(next)
  }

  /** The numbers up to this one are taken. */
  skipTo(batchId: EntityId, last: number): void {
    this.db.run(
      `INSERT INTO bag_numbers (batch_id, last) VALUES (?, ?)
      ON CONFLICT (batch_id) DO UPDATE SET last = max(last, excluded.last)`,
      ...[batchId, last],
    )
  }
}
