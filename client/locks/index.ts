export { ApiLock } from './ApiLock'
export { ApiLocker } from './ApiLocker'
export {
  BarrelCollectionLocker,
  BarrelLockFailed,
  type BarrelLockFailure,
  LOCKABLE_ENTITY_TYPE_BARREL,
  type LockableOptions,
} from './BarrelCollectionLocker'
