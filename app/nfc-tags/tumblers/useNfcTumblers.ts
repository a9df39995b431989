/*
 * Supplies the tumblers' list with its query, its lookup by label number and its register command,
 * leaving the flow itself to useTagList.
 */
import { useViewBatchDetails } from '@/app/components/batches'
import { TUMBLERS_ORDER, useSdkTumblers } from '@/app/components/tumblers'
import { useSdkQuery } from '@/app/frame/queries'
import { RFID_TAG_TYPE_TUMBLER } from '@/domain/kernel'
import { Tumbler, TumblerId, tumblerLabelNumber } from '@/domain/processing'
import { useTagList } from '../lists/useTagList'
import type { TumblerRegistration } from './RegisterTumblerDialog'

/**
 * If tumblerLabelNumber refuses the number, its error is passed on and Tumbler.register is not
 * called. The tumbler starts out available but with isRfidTagReady false, because its tag is
 * written afterwards.
 */
const registerTumbler = ({ labelNumber, volumeInLitres }: TumblerRegistration) =>
  tumblerLabelNumber(labelNumber).asyncAndThen(number =>
    Tumbler.register(TumblerId.generate(), {
      labelNumber: number,
      volumeInLitres,
      isAvailable: true,
      isRfidTagReady: false,
    }),
  )

/** The tumblers of the facility and their tags. */
export const useNfcTumblers = () => {
  const list = useTagList<Tumbler, TumblerRegistration>({
    tagType: RFID_TAG_TYPE_TUMBLER,
    findByLabelNumber: useSdkTumblers().findTumblerByLabelNumber,
    register: registerTumbler,
  })
  return {
    list,
    tumblers: useSdkQuery(Tumbler, { ...list.loaderOptions, query: { ...list.filter, $orderBy: TUMBLERS_ORDER } }),
    viewBatch: useViewBatchDetails(list.sheets.info.resolve),
  }
}
