/*
 * Defines the two label kinds of jute bags: a plain number and a manual one composed of a batch
 * label number and a counter. For the manual kind fromRaw writes the text and parse reads it back,
 * and a number is valid if parse succeeds, so both must agree on the format. Label builders are
 * fetched per facility from the entity manager.
 */
import {
  type CDateTime,
  combine,
  type EntityId,
  entityManager,
  err,
  InvalidArgument,
  labelOf,
  padStart,
  positiveInteger,
  type Result,
  toNumericString,
} from '@/domain/kernel'
import { BatchLabel, type BatchLabelParts } from '../batch/label'

export const JUTE_BAG_LABEL_TYPE = 'JUT'
export const JUTE_BAG_LABEL_NUMBER_LENGTH = 6
/** The number printed on a bag's cable tie. */
export const JuteBagLabel = labelOf(JUTE_BAG_LABEL_TYPE, JUTE_BAG_LABEL_NUMBER_LENGTH)

export const JUTE_BAG_MANUAL_LABEL_TYPE = 'JBX'
/**
 * The sum of the parts: 11 characters for the batch, a hyphen and 3 digits.
 */
export const JUTE_BAG_MANUAL_LABEL_NUMBER_LENGTH = 15
export const JUTE_BAG_MANUAL_LABEL_PER_BATCH_NUMBER_LENGTH = 3

interface JuteBagManualLabelParts extends BatchLabelParts {
  /** Counts the bags of the batch, from 1. */
  perBatchNumber: number
}

/**
 * Checks the outer shape only; BatchLabel judges the first 11 characters.
 */
const NUMBER_FORM = /^(.{11})-(\d{3})$/

/** The number of the batch that fills the bag, and that of the bag within the batch: "07-20250131-004". */
export const JuteBagManualLabel = labelOf<JuteBagManualLabelParts, JuteBagManualLabelParts>(
  JUTE_BAG_MANUAL_LABEL_TYPE,
  {
    fromRaw({ perBatchNumber, ...batch }) {
      if (!batch.batchDate.isValid) return err(new InvalidArgument('Invalid juteBagManual date'))
      // Pads the counter, so 4 becomes "004".
      const digits = toNumericString(perBatchNumber).andThen(number =>
        padStart(number, JUTE_BAG_MANUAL_LABEL_PER_BATCH_NUMBER_LENGTH, '0'),
      )
      return combine(BatchLabel.numberFromRaw(batch), digits).map(parts => parts.join('-'))
    },
    toRaw: parse,
    validate: labelNumber => parse(labelNumber).isOk(),
  },
)

function parse(labelNumber: string): Result<JuteBagManualLabelParts> {
  // The fallback to an empty array lets a text of the wrong shape end as an error Result instead
  // of throwing here.
  const [, batchLabelNumber = '', digits = ''] = NUMBER_FORM.exec(labelNumber) ?? []
  // "000" fits the pattern but is refused here, as it is no positive integer.
  return combine(BatchLabel.numberToRaw(batchLabelNumber), positiveInteger(digits))
    .map(([batch, perBatchNumber]) => ({ ...batch, perBatchNumber }))
    .mapErr(() => new InvalidArgument(`Invalid juteBagManual label number: ${labelNumber}`))
}

export const newJuteBagManualLabel = (tumblerLabelNumber: string, batchDate: CDateTime, perBatchNumber: number) =>
  JuteBagManualLabel.numberFromRaw({ tumblerLabelNumber, batchDate, perBatchNumber })

export const facilityJuteBagLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(JuteBagLabel, facilityId)
export const facilityJuteBagManualLabelBuilder = (facilityId: EntityId) =>
  entityManager().getLabelBuilder(JuteBagManualLabel, facilityId)
