import type { TaproClient } from '@/client'
import type { EntityId } from '@/domain/kernel'
import { type Farmer, File } from '@/domain/registry'

export type FarmerPhotos = ReadonlyMap<EntityId, string>

/** What an image can show of each farmer. A photo that can't be had is missing, whatever the reason. */
export const findFarmerPhotos = async (
  { em, fileManager }: Pick<TaproClient, 'em' | 'fileManager'>,
  farmers: readonly Farmer[],
  isOnline: boolean,
): Promise<FarmerPhotos> => {
  const photoIds = farmers.flatMap(({ photoId }) => photoId ?? [])
  const files = (await em.findMany(File, photoIds)).unwrapOr([])
  const photos = await Promise.all(
    farmers.map(async ({ id, photoId }): Promise<[EntityId, string][]> => {
      const file = files.find(found => found.id === photoId)
      const photo = file && (await fileManager.getRemoteFile(file, { isOnline }))
      return photo?.isOk() ? [[id, photo.value.getFileUrl()]] : []
    }),
  )
  return new Map(photos.flat())
}
