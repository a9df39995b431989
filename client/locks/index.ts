export { ApiLock } from './ApiLock'
export { ApiLocker } from './ApiLocker'
export {
  BarrelCollectionLocker,
  BarrelLockFailed,
  LOCKABLE_ENTITY_TYPE_BARREL,
  type LockableOptions,
} from './BarrelCollectionLocker'
