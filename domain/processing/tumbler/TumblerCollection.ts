/*
 * Holds tumblers and loads them from storage, with E_TUMBLER telling the base class which entity
 * it deals with.
 */
import { EntityCollection, type EventContext, fullEntityContextOverrides, type ResultAsync } from '@/domain/kernel'
import type { Tumbler } from './Tumbler'
import { E_TUMBLER } from './vocabulary'

export class TumblerCollection extends EntityCollection<Tumbler> {
  constructor(tumblers?: readonly Tumbler[]) {
    super(E_TUMBLER, tumblers)
  }

  /** Every tumbler of the facility. */
  static load(context?: EventContext): ResultAsync<TumblerCollection> {
    // The empty query filters nothing out.
    return new TumblerCollection().load({}, fullEntityContextOverrides(context))
  }
}
