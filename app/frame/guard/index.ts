export { isWritingStatus, ScreenGuardBlockingStatus } from './blockingStatus'
export { confirmedWrites } from './guardFlow'
export { ScreenGuard } from './ScreenGuard'
export { tellThatNothingWasSaved, tellThatRoleIsNotAllowed, useScreenGuard } from './useScreenGuard'
