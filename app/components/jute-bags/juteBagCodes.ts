import { err, InvalidArgument, ok, QrCodeParser, type Result, toNumericString } from '@/domain/kernel'
import { E_JUTE_BAGS_STORAGE, JuteBagLabel, type JuteBagsStorageId } from '@/domain/processing'

/** The label number of a standard bag, whatever zeros stand before its digits. */
export const labelNumberOfDigits = (text: string): Result<string> =>
  toNumericString(text).andThen(digits => JuteBagLabel.numberFromRaw(Number(digits)))

/** Reads the code on the cable tie that closes a bag. */
export const readCableTieCode = (code: string): Result<string> =>
  QrCodeParser.parse(code).andThen(payload =>
    payload.qrCodeType === 'raw'
      ? labelNumberOfDigits(payload.labelNumber)
      : err(new InvalidArgument('Not a cable tie tag')),
  )

/** Reads the code on a cocoon, a pallet or a grid cell. */
export const readStorageCode = (code: string): Result<JuteBagsStorageId> =>
  QrCodeParser.parse(code).andThen(payload =>
    payload.qrCodeType === 'entity-id' && payload.entityType === E_JUTE_BAGS_STORAGE
      ? ok(payload.entityId)
      : err(new InvalidArgument('Not a storage tag')),
  )
