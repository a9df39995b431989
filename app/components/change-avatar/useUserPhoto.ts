import { useRef, useState } from 'react'
import { useDispatch } from 'react-redux'
import { USER_LOCAL_PROFILE_FIELDS, updateUserLocalProfile } from '@/app/core/session'
import { setUserPhotoUrl } from '@/app/core/store'
import { useSentry } from '@/app/frame/crash-reports'
import { checkIsNetworkError } from '@/app/kit/toasts'
import { type PickedPhoto, USABLE_TYPES } from '@/app/platform/pickedPhoto'
import { userProfileControllerDeleteUserPhoto, userProfileControllerUploadUserPhoto } from '@/client'
import type { ResultAsync } from '@/domain/kernel'

export const USER_PHOTO_ERROR = {
  TOO_LARGE: 'tooLarge',
  UNSUPPORTED_TYPE: 'unsupportedType',
  NO_INTERNET: 'noInternet',
  FAILED: 'failed',
} as const
export type UserPhotoError = (typeof USER_PHOTO_ERROR)[keyof typeof USER_PHOTO_ERROR]

const MAX_BYTES = 1_048_576

type Outcome = { isOk: true } | { isOk: false; error: UserPhotoError }

const failWith = (error: UserPhotoError): Outcome => ({ isOk: false, error })

/** Changes the person's photo on the server and wherever the application shows it. One change runs at a time. */
export const useUserPhoto = () => {
  const dispatch = useDispatch()
  const { capture } = useSentry('useUserPhoto')
  const isRunning = useRef(false)
  const [isBusy, setIsBusy] = useState(false)

  /** Nothing while another change runs. */
  const change = async (
    action: 'upload' | 'delete',
    askServer: () => ResultAsync<string>,
  ): Promise<Outcome | undefined> => {
    if (isRunning.current) return undefined
    isRunning.current = true
    setIsBusy(true)
    const changed = await askServer().andThen(photoUrl => {
      dispatch(setUserPhotoUrl(photoUrl))
      return updateUserLocalProfile(USER_LOCAL_PROFILE_FIELDS.PHOTO_URL, photoUrl)
    })
    isRunning.current = false
    setIsBusy(false)
    if (changed.isOk()) return { isOk: true }
    capture(changed.error, { action })
    return failWith(checkIsNetworkError(changed.error) ? USER_PHOTO_ERROR.NO_INTERNET : USER_PHOTO_ERROR.FAILED)
  }

  return {
    isBusy,
    async uploadUserPhoto({ size = 0, ...file }: PickedPhoto): Promise<Outcome | undefined> {
      if (!USABLE_TYPES.includes(file.type)) return failWith(USER_PHOTO_ERROR.UNSUPPORTED_TYPE)
      if (size > MAX_BYTES) return failWith(USER_PHOTO_ERROR.TOO_LARGE)
      return change('upload', () => userProfileControllerUploadUserPhoto({ file }).map(({ photoUrl }) => photoUrl))
    },
    deleteUserPhoto: () => change('delete', () => userProfileControllerDeleteUserPhoto().map(() => '')),
  }
}
