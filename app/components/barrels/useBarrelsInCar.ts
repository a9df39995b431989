import { useSelector } from 'react-redux'
import { selectUserId } from '@/app/core/store'
import { useSdkQuery } from '@/app/frame/queries/useSdkQuery'
import { Barrel, BarrelLocation } from '@/domain/collection'
import type { UserId } from '@/domain/kernel'

type CarOptions = {
  isOnline?: boolean
  /** Unlike elsewhere, nothing is loaded without it. */
  runWhen?: boolean
  /** Without it, the car is that of the signed-in person. */
  userId?: UserId
  key?: readonly unknown[]
}

/** The barrels that travel with a person. */
export const useBarrelsInCar = ({ isOnline, runWhen, userId, key = [] }: CarOptions) => {
  const ownId = useSelector(selectUserId)
  const id = userId ?? ownId
  return useSdkQuery(Barrel, {
    query: id ? { location: BarrelLocation.transit(id) } : undefined,
    key: [id, runWhen, ...key],
    runWhen: id !== undefined && runWhen === true,
    isOnline,
  })
}
