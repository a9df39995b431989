import { type CDateTime, dateTimeFromFormat, err, InvalidArgument, labelOf, ok, type Result } from '@/domain/kernel'
import type { Tumbler } from '../tumbler/Tumbler'
import { TumblerLabel } from '../tumbler/vocabulary'

export const BATCH_LABEL_TYPE = 'BAT'
export const BATCH_LABEL_NUMBER_LENGTH = 11

/** A tumbler begins one batch a day at most, so the two name a batch. */
export interface BatchLabelParts {
  tumblerLabelNumber: string
  batchDate: CDateTime
}

const DATE_FORMAT = 'yyyyLLdd'
const NUMBER_FORM = /^(\d\d)-(\d{8})$/

/** "07-20250131" */
export const BatchLabel = labelOf<BatchLabelParts, BatchLabelParts>(BATCH_LABEL_TYPE, {
  fromRaw({ tumblerLabelNumber, batchDate }) {
    if (!batchDate.isValid) return err(new InvalidArgument('Invalid batch date'))
    return ok(`${tumblerLabelNumber}-${batchDate.toFormat(DATE_FORMAT)}`)
  },
  toRaw: parse,
  validate: labelNumber => parse(labelNumber).isOk(),
})

function parse(labelNumber: string): Result<BatchLabelParts> {
  const [, tumblerLabelNumber = '', date = ''] = NUMBER_FORM.exec(labelNumber) ?? []
  const batchDate = dateTimeFromFormat(date, DATE_FORMAT)
  if (batchDate.isOk() && TumblerLabel.isValidNumber(tumblerLabelNumber)) {
    return ok({ tumblerLabelNumber, batchDate: batchDate.value })
  }
  return err(new InvalidArgument(`Invalid batch label number: ${labelNumber}`))
}

/** For a batch that begins in the tumbler on that day, as the date-time's own zone counts days. */
export const newBatchLabelNumber = (tumbler: Pick<Tumbler, 'labelNumber'>, batchDate: CDateTime): Result<string> =>
  BatchLabel.numberFromRaw({ tumblerLabelNumber: tumbler.labelNumber, batchDate })
