export { isWritingStatus, ScreenGuardBlockingStatus } from './blockingStatus'
export { ScreenGuard } from './ScreenGuard'
export { reasonOf, tellThatNothingWasSaved, useScreenGuard } from './useScreenGuard'
