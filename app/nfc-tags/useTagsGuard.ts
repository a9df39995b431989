import { useScreenGuard } from '@/app/frame/guard'
import { useIsOnlineUnlessInField } from '@/app/frame/sync'

type TagsGuardOptions = Pick<Parameters<typeof useScreenGuard>[0], 'onSubmitted' | 'onSubmitFailed'>

/** The guard of all screens about tags: where a tag was written is of no interest, and it can be done without a network. */
export const useTagsGuard = (options: TagsGuardOptions = {}) =>
  useScreenGuard({ isOnline: useIsOnlineUnlessInField(), requestGeolocation: false, ...options })
