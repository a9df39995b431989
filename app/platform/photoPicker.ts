import { type ImagePickerAsset, launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker'
import { asyncResult, err, ok, type ResultAsync, RuntimeError } from '@/domain/kernel'
import { describePhoto, type PickedPhoto, USABLE_TYPES } from './pickedPhoto'
import { shrinkPhoto } from './shrinkPhoto'

const launchers = { library: launchImageLibraryAsync, camera: launchCameraAsync }

/** Lets the person choose or take one photo, and makes it small. Nothing when they think better of it. */
export const pickPhoto = (from: keyof typeof launchers): ResultAsync<PickedPhoto | undefined> =>
  asyncResult(async () => {
    const { canceled, assets } = await launchers[from]({ mediaTypes: ['images'] })
    if (canceled) return ok(undefined)
    const [asset] = assets
    return asset ? ok(await toPhoto(asset)) : err(new RuntimeError('The picker gave no photo'))
  })

/** A photo of a kind that we can't use stays as it is: whoever sends it refuses it. */
async function toPhoto(asset: ImagePickerAsset): Promise<PickedPhoto> {
  const described = describePhoto(asset)
  const isUsable = USABLE_TYPES.includes(described.type)
  const file = isUsable ? await shrinkPhoto(asset, described.type) : { uri: asset.uri, size: asset.fileSize }
  return { ...file, ...described }
}
