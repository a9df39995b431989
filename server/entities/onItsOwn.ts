import { type Entity, NoopEntityEventStorage, ok } from '@/domain'

// An instance of its own: entities that are bound to the shared one are dry-run copies.
const acceptsAll = new NoopEntityEventStorage()

/** Lets the entity record events without the storages of the process's entity manager, which may serve somebody else. */
export const onItsOwn = <E extends Entity>(entity: E): E =>
  entity.setEventEntityStorage(acceptsAll).setRegisterFn(() => ok())
