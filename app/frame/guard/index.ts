export { isWritingStatus, ScreenGuardBlockingStatus } from './blockingStatus'
export { ScreenGuard } from './ScreenGuard'
export { useScreenGuard } from './useScreenGuard'
