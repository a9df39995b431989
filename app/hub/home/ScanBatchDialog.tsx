/*
 * Scans QR codes until one leads to a batch, and answers with the id of that batch. A scanned code
 * is first parsed and checked for its type, and only then looked up. Each kind of failure gets its
 * own message below the camera while the sheet stays open for the next code. Closing or cancelling
 * answers with nothing.
 */
import { StyleSheet, View } from 'react-native'
import { useSdkBatches } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ErrorText } from '@/app/kit/forms'
import { QRScanner, useCodeSearch, useQRScannerCopy } from '@/app/kit/scanner'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { err, InvalidArgument, ok, QR_CODE_PAYLOAD_TYPE_ENTITY_ID, QrCodeParser, type Result } from '@/domain/kernel'
import { type BatchId, E_BATCH } from '@/domain/processing'

/** The code reads well, but stands on something else. */
class NotABatchQrCode extends InvalidArgument {}

/**
 * Opening takes an empty object, as the dialog needs no input.
 */
type Controller = ModalController<object, BatchId>

export const useScanBatchDialogController = (): Controller => useModalController()

/**
 * There are two ways to fail: the code can't be parsed, or it parses but names something else, as
 * a barrel's code does. The cast of the id holds only because the entity type is checked just
 * before it.
 */
const readBatchId = (code: string): Result<BatchId> =>
  QrCodeParser.parse(code).andThen(payload =>
    payload.qrCodeType === QR_CODE_PAYLOAD_TYPE_ENTITY_ID && payload.entityType === E_BATCH
      ? ok(payload.entityId as BatchId)
      : err(new NotABatchQrCode('Not a batch tag')),
  )

/** Answers with the batch whose code is held before the camera. */
export function ScanBatchDialog({ controller }: { controller: Controller }) {
  return <FormSheet controller={controller}>{(_, onAnswer) => <ScanForm onAnswer={onAnswer} />}</FormSheet>
}

/**
 * Calling the answer without an id means that the sheet was closed without a result.
 */
function ScanForm({ onAnswer }: { onAnswer: (batchId?: BatchId) => void }) {
  const copy = useScanBatchDialogCopy()
  const { getBatchById } = useSdkBatches()
  const { error, search } = useCodeSearch({
    // The lookup runs only for a code that names a batch. Others fail before it with the error
    // from parsing.
    find: code => readBatchId(code).asyncAndThen(getBatchById),
    onFound: ({ id }) => onAnswer(id),
    errorFor: copy.errorFor,
  })

  return (
    <View style={styles.form}>
      <SheetHeader title={copy.scanTitle} onClose={() => onAnswer()} />
      <QRScanner isActive onScan={search} style={styles.scanner} />
      <ErrorText error={error} />
      <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={() => onAnswer()} />
    </View>
  )
}

const useScanBatchDialogCopy = () => {
  const { invalidQrCodeError } = useQRScannerCopy()
  return {
    scanTitle: t('hub.scanBatch.title'),
    cancelCtaLabel: t('hub.scanBatch.cancelCta'),
    // The order of the checks matters: the error for other tags is itself an invalid argument, so
    // testing the general class first would hide its message. What is neither comes from the
    // lookup and is reported as not found.
    errorFor(error: Error) {
      if (error instanceof NotABatchQrCode) return t('hub.scanBatch.notBatchError')
      return error instanceof InvalidArgument ? invalidQrCodeError : t('hub.scanBatch.notFoundError')
    },
  }
}

const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.normal },
  scanner: { height: 320 },
})
