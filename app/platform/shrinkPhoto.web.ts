/*
 * Redraws a photo on a canvas at its fitted size.
 */
import type { ImagePickerAsset } from 'expo-image-picker'
import { fitPhoto, type PickedPhoto } from './pickedPhoto'

export async function shrinkPhoto({ uri }: ImagePickerAsset, type: string): Promise<Pick<PickedPhoto, 'uri' | 'size'>> {
  const picture = await createImageBitmap(await (await fetch(uri)).blob())
  // Measured on the decoded picture, not taken from the asset.
  const { width, height } = fitPhoto(picture)
  const canvas = new OffscreenCanvas(width, height)
  canvas.getContext('2d')?.drawImage(picture, 0, 0, width, height)
  const small = await canvas.convertToBlob({ type })
  // The address holds the blob in memory until it is revoked or the page goes.
  return { uri: URL.createObjectURL(small), size: small.size }
}
