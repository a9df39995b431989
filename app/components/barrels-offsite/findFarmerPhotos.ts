import type { TaproClient } from '@/client'
import type { EntityId } from '@/domain/kernel'
import { File } from '@/domain/registry'
import type { OffsiteBarrelsGroup } from './findOffsiteBarrels'

export type FarmerPhotos = ReadonlyMap<EntityId, string>

/** What an image can show of each farmer who has barrels. A photo that can't be had is missing, whatever the reason. */
export const findFarmerPhotos = async (
  { em, fileManager }: Pick<TaproClient, 'em' | 'fileManager'>,
  groups: readonly OffsiteBarrelsGroup[],
  isOnline: boolean,
): Promise<FarmerPhotos> => {
  const photoIds = groups.flatMap(({ farmer }) => farmer?.photoId ?? [])
  const files = (await em.findMany(File, photoIds)).unwrapOr([])
  const photos = await Promise.all(
    groups.map(async ({ holderId, farmer }): Promise<[EntityId, string][]> => {
      const file = files.find(({ id }) => id === farmer?.photoId)
      const photo = file && (await fileManager.getRemoteFile(file, { isOnline }))
      return photo?.isOk() ? [[holderId, photo.value.getFileUrl()]] : []
    }),
  )
  return new Map(photos.flat())
}
