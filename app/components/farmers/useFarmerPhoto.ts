import { Debug } from '@/app/core/config'
import { ownAnswer, useLoader } from '@/app/frame/queries'
import { useSdk } from '@/client'
import { okAsync, type ResultAsync } from '@/domain/kernel'
import { type Farmer, File } from '@/domain/registry'

type FarmerPhotoOptions = {
  farmer?: Farmer
  /** Without it, only photos that were fetched before the trip are there. */
  isOnline?: boolean
  runWhen?: boolean
}

/** The address of a farmer's photo, or nothing while there is none to show. */
export const useFarmerPhoto = ({ farmer, isOnline = false, runWhen = true }: FarmerPhotoOptions) => {
  const sdk = useSdk()
  const findPhoto = (): ResultAsync<string | undefined> => {
    if (!farmer?.photoId) return okAsync(undefined)
    return File.loadById<File>(farmer.photoId, farmer.getFullEntityIdContext())
      .andThen(file => sdk.client.fileManager.getRemoteFile(file, { isOnline }))
      .map((photo): string | undefined => photo.getFileUrl())
      .orElse(error => {
        Debug.log('useFarmerPhoto', 'no photo', error)
        return okAsync(undefined)
      })
  }

  const load = useLoader<string | undefined>(
    { runWhen: runWhen && farmer !== undefined },
    { name: 'useFarmerPhoto', initial: undefined, key: [farmer?.id, farmer?.photoId, isOnline], read: findPhoto },
  )
  return ownAnswer(load, undefined).result
}
