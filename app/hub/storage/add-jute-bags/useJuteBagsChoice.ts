/*
 * Keeps the choice behind the sheet: the open tab, the picked ids, the scanner, the flashing row
 * and the error. Taps and scans both end in the same state, but a tap can take a choice back,
 * while a scan only adds or sets one. Only ids are stored, and the bags and the cocoon are found
 * again in the loads on each render.
 */
import { useRef, useState } from 'react'
import { readCableTieCode, readStorageCode, useRowFlash, useSdkJuteBags } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import type { Load } from '@/app/frame/queries'
import { withReason } from '@/app/frame/refusals'
import { useQRScannerCopy } from '@/app/kit/scanner'
import type { FarmHarvestGrade } from '@/domain/kernel'
import type { JuteBag, JuteBagId, JuteBagsStorageId } from '@/domain/processing'
import { type ShippableCocoon, useShippableJuteBags } from './useShippableJuteBags'

export const AddJuteBagsTab = { JuteBags: 'juteBags', Cocoons: 'cocoons' } as const
export type AddJuteBagsTab = (typeof AddJuteBagsTab)[keyof typeof AddJuteBagsTab]

/** Which jute bags go into a shipment: some of them one by one, or all of one cocoon. */
export const useJuteBagsChoice = (grade: FarmHarvestGrade) => {
  const copy = useJuteBagsChoiceCopy()
  const { findJuteBagByLabelNumber } = useSdkJuteBags()
  const loads = useShippableJuteBags(grade)
  const juteBags = loads.juteBags.result
  const cocoons = loads.cocoons.result
  const [tab, setTab] = useState<AddJuteBagsTab>(AddJuteBagsTab.JuteBags)
  const [juteBagIds, setJuteBagIds] = useState<readonly JuteBagId[]>([])
  const [cocoonId, setCocoonId] = useState<JuteBagsStorageId>()
  /** What a code is looked up in: one that came before it would be refused. */
  const scannable: Load<unknown> = tab === AddJuteBagsTab.Cocoons ? loads.cocoons : loads.allJuteBags
  const [flash, startFlash] = useRowFlash()
  const [isScanning, setIsScanning] = useState(false)
  const [error, setError] = useState('')

  // What was looked up for a scan is nothing to somebody who did something else meanwhile.
  const steps = useRef(0)
  // Every turn of the scanner makes a running lookup outdated. If a lookup holds step 4 and the
  // scanner is closed, steps becomes 5 and its answer is dropped.
  const turnScanner = (isOn: boolean) => {
    steps.current++
    setIsScanning(isOn)
  }
  // An empty reason ends the scan without an error and clears the one before.
  const end = (reason: string) => {
    turnScanner(false)
    setError(reason)
  }

  const turnTo = (next: AddJuteBagsTab) => {
    end('')
    // Tapping the open tab closes the scanner and keeps what is picked. Only a real change empties
    // both choices, since a shipment takes either single bags or a cocoon here.
    if (next === tab) return
    setTab(next)
    setJuteBagIds([])
    setCocoonId(undefined)
  }

  const toggleJuteBag = (id: JuteBagId) => {
    setError('')
    setJuteBagIds(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]))
  }

  // All or nothing: a single refused bag refuses the cocoon, and a cocoon chosen before is dropped
  // as well. The answer tells scanCocoon how the row should flash.
  const chooseCocoon = ({ storage: { id }, juteBags: stored }: ShippableCocoon): boolean => {
    const refused = stored.filter(juteBag => juteBag.ensureCanBeAddedToShipment(grade).isErr())
    const isAccepted = refused.length === 0
    setError(isAccepted ? '' : copy.cannotShipError(refused, grade))
    setCocoonId(isAccepted ? id : undefined)
    return isAccepted
  }
  const toggleCocoon = (cocoon: ShippableCocoon) => {
    if (cocoon.storage.id !== cocoonId) return void chooseCocoon(cocoon)
    setError('')
    setCocoonId(undefined)
  }

  const scanJuteBag = async (code: string) => {
    const labelNumber = readCableTieCode(code).unwrapOr(undefined)
    if (!labelNumber) return end(copy.invalidQrCodeError)
    // Found here, the bag needs no lookup, as the list holds only sealed, undamaged bags of the
    // grade.
    const listed = juteBags.find(item => item.labelNumber === labelNumber)
    if (listed) {
      end('')
      // The set keeps a bag that is scanned twice, where toggling would drop it.
      setJuteBagIds(ids => [...new Set([...ids, listed.juteBagId])])
      return startFlash(listed.juteBagId)
    }
    // An unlisted bag is looked up only to say why it cannot go along. The scanner stays on until
    // the answer is there.
    const step = ++steps.current
    // A lookup that fails ends up like a bag that does not exist, with the error for not found.
    const found = await findJuteBagByLabelNumber(labelNumber).unwrapOr(undefined)
    if (step === steps.current) end(found ? copy.cannotShipError([found], grade) : copy.notFoundError)
  }

  const scanCocoon = (code: string) => {
    const id = readStorageCode(code).unwrapOr(undefined)
    if (!id) return end(copy.invalidQrCodeError)
    const cocoon = cocoons.find(({ storage }) => storage.id === id)
    if (!cocoon) return end(copy.cocoonNotFoundError)
    // Not end, because chooseCocoon sets or clears the error itself.
    turnScanner(false)
    // chooseCocoon runs first, as its answer is an argument. A refused cocoon flashes too, so that
    // its row can be seen next to the error.
    startFlash(id, chooseCocoon(cocoon))
  }

  // Looked up by id, so after a new load it has the contents of that load, or is undefined if the
  // cocoon is gone.
  const cocoon = cocoons.find(({ storage }) => storage.id === cocoonId)
  return {
    loads,
    scannable,
    tab,
    turnTo,
    juteBagIds,
    toggleJuteBag,
    cocoon,
    toggleCocoon,
    /** In the order of their labels, however they were picked. */
    chosen:
      tab === AddJuteBagsTab.Cocoons
        ? (cocoon?.juteBags ?? [])
        : juteBags.flatMap(({ juteBag }) => (juteBag && juteBagIds.includes(juteBag.id) ? juteBag : [])),
    isScanning,
    toggleScanner: () => turnScanner(!isScanning),
    scan: tab === AddJuteBagsTab.Cocoons ? scanCocoon : scanJuteBag,
    flash,
    error,
  }
}

const useJuteBagsChoiceCopy = () => ({
  ...useQRScannerCopy(),
  notFoundError: t('hub.shipmentProgress.addJuteBags.notFoundError'),
  cocoonNotFoundError: t('hub.shipmentProgress.addJuteBags.cocoonNotFoundError'),
  // Needs at least one bag, since the count is the others plus one. Two refused bags give only
  // their number, and a single one gives its label and the reason.
  cannotShipError([first, ...others]: readonly JuteBag[], grade: FarmHarvestGrade) {
    const count = others.length + 1
    if (count > 1) return t('hub.shipmentProgress.addJuteBags.cannotShipManyError', { count })
    const refusal = t('hub.shipmentProgress.addJuteBags.cannotShipOneError', { label: first?.labelNumber })
    // Checked again to get at the reason. If the bag passes by now, the refusal is shown without
    // one.
    const accepted = first?.ensureCanBeAddedToShipment(grade)
    return accepted?.isErr() ? withReason(refusal, accepted.error) : refusal
  },
})
