/*
 * Loads the plastic bags in bagging status, each paired with its location, and starts with an
 * empty list.
 */
import { type JuteBagLocation, readJuteBagLocation, useSdkJuteBags } from '@/app/components/jute-bags'
import { useLoader } from '@/app/frame/queries'
import { combineAsync } from '@/domain/kernel'
import { JUTE_BAG_STATUS_BAGGING, JUTE_BAG_TYPE_PLASTIC, type JuteBag } from '@/domain/processing'

export type OpenBag = { juteBag: JuteBag; location: JuteBagLocation }

/** The plastic bags of the facility that are being filled, by their numbers. */
export const useOpenPlasticBags = () => {
  const { getJuteBagsOfType } = useSdkJuteBags()
  return useLoader<readonly OpenBag[]>(
    {},
    {
      name: 'useOpenPlasticBags',
      initial: [],
      key: [],
      // The locations are read together and combined into one result: if one of them can't be
      // read, the whole load fails rather than showing a list with a bag missing.
      read: () =>
        getJuteBagsOfType(JUTE_BAG_TYPE_PLASTIC, { status: JUTE_BAG_STATUS_BAGGING }).andThen(juteBags =>
          combineAsync(
            ...juteBags.map(juteBag =>
              readJuteBagLocation(juteBag).map((location): OpenBag => ({ juteBag, location })),
            ),
          ),
        ),
    },
  )
}
