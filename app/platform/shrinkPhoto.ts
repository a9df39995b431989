/*
 * Scales a photo down to the size from `fitPhoto` and saves it as a new file, PNG for a PNG and
 * JPEG for the rest.
 */
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'
import type { ImagePickerAsset } from 'expo-image-picker'
import { fitPhoto, type PickedPhoto } from './pickedPhoto'

export async function shrinkPhoto(asset: ImagePickerAsset, type: string): Promise<Pick<PickedPhoto, 'uri' | 'size'>> {
  const small = await ImageManipulator.manipulate(asset.uri).resize(fitPhoto(asset)).renderAsync()
  return small.saveAsync({ format: type === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG })
}
