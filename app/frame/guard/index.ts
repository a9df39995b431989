export { isWritingStatus, ScreenGuardBlockingStatus } from './blockingStatus'
export { ScreenGuard } from './ScreenGuard'
export { tellThatNothingWasSaved, tellThatRoleIsNotAllowed, useScreenGuard } from './useScreenGuard'
