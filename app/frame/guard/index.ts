export { isWritingStatus, ScreenGuardBlockingStatus } from './blockingStatus'
export { ScreenGuard } from './ScreenGuard'
export { tellThatNothingWasSaved, useScreenGuard } from './useScreenGuard'
