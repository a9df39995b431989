import { useLoader } from '@/app/frame/queries'
import { useSdk } from '@/client'
import { ResultAsync } from '@/domain/kernel'
import { type FarmerPhotos, findFarmerPhotos } from './findFarmerPhotos'
import { findOffsiteBarrels, type OffsiteBarrelsGroup } from './findOffsiteBarrels'

const NO_PHOTOS: FarmerPhotos = new Map()

/** Who has the barrels that are not at the facility. The photos of the farmers follow when they are there. */
export const useOffsiteBarrels = ({ isOnline }: { isOnline: boolean }) => {
  const { client } = useSdk()
  const groups = useLoader<OffsiteBarrelsGroup[]>(
    {},
    { name: 'useOffsiteBarrels', initial: [], key: [], read: () => findOffsiteBarrels(client.em) },
  )
  const photos = useLoader(
    { runWhen: groups.hasAnswer },
    {
      name: 'useOffsiteBarrels',
      initial: NO_PHOTOS,
      key: [groups.result, isOnline],
      read: () => ResultAsync.fromSafePromise(findFarmerPhotos(client, groups.result, isOnline)),
    },
  )
  return { groups, farmerPhotos: photos.result }
}
