import { useState } from 'react'
import { useSentry } from '@/app/frame/crash-reports'
import { useCurrentFacility } from '@/app/frame/queries'
import { facilityBatchSequencesControllerAllocateNextValue } from '@/client'
import { type Batch, BatchLabel, JuteBagManualLabel } from '@/domain/processing'

/** The numbers that are written on plastic bags by hand. The server counts the bags of each batch. */
export const useBagNumbers = () => {
  const { capture } = useSentry('useBaggingFlow')
  const facility = useCurrentFacility()
  const [isAllocatingLabel, setIsAllocatingLabel] = useState(false)

  /** Gives nothing when no number could be had. One that is then not used is never given again. */
  const allocateManualLabelNumber = async (batch: Batch): Promise<string | undefined> => {
    const { id: facilityId } = facility
    if (!facilityId) return undefined
    setIsAllocatingLabel(true)
    const labelNumber = await facilityBatchSequencesControllerAllocateNextValue(
      facilityId,
      batch.id,
      'domestic-jute-bag-label-number',
    )
      .orTee(error => capture(error, { section: 'allocateManualLabelNumber' }))
      .andThen(({ value: perBatchNumber }) =>
        BatchLabel.numberToRaw(batch.labelNumber).andThen(parts =>
          JuteBagManualLabel.numberFromRaw({ ...parts, perBatchNumber }),
        ),
      )
    setIsAllocatingLabel(false)
    return labelNumber.unwrapOr(undefined)
  }

  return { isAllocatingLabel, allocateManualLabelNumber }
}
