/*
 * Turns a scanned cable tie into a bag that the batch can go into. A code is read into a label
 * number, the bag is looked up by it, and `ensureTakes` decides; an err at any of these steps is
 * shown as text and the camera stays active. A match switches the camera off, shows a short
 * confirmation and is then answered through the controller.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { readCableTieCode, useSdkJuteBags } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ErrorText } from '@/app/kit/forms'
import { QRScanner, useCodeSearch, useIsLeft, useQRScannerCopy } from '@/app/kit/scanner'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { type FarmHarvestGrade, InvalidArgument, ok, type Result, sleep } from '@/domain/kernel'
import type { BatchId, JuteBag } from '@/domain/processing'
import { useJuteBagErrorsCopy } from './useJuteBagErrorsCopy'
import type { ChosenBag } from './useJuteBagSheet'

/** What is to go into the bag. */
type ScanJuteBagDialogArgs = { grade: FarmHarvestGrade; batchId: BatchId }
/**
 * The answer carries the label number in any case, and the bag only if one was found.
 */
type Controller = ModalController<ScanJuteBagDialogArgs, ChosenBag>

export const useScanJuteBagDialogController = (): Controller => useModalController()

/** Answers with the bag whose cable tie is held before the camera, when it can take the batch. */
export function ScanJuteBagDialog({ controller }: { controller: Controller }) {
  return <FormSheet controller={controller}>{(data, onAnswer) => <ScanForm {...data} onAnswer={onAnswer} />}</FormSheet>
}

type ScanFormProps = ScanJuteBagDialogArgs & { onAnswer: (chosen?: ChosenBag) => void }

const SCANNER_HEIGHT = 320
/** Long enough to see that the code was taken. */
const ACCEPTED_MS = 150

function ScanForm({ grade, batchId, onAnswer }: ScanFormProps) {
  const copy = useScanJuteBagDialogCopy()
  const { findJuteBagByLabelNumber } = useSdkJuteBags()
  // Changes the banner and also switches the scanner off, so no second code is read during the
  // pause.
  const [isAccepted, setIsAccepted] = useState(false)
  // A ref, as it is read after a pause, when a plain value captured by the callback would be out
  // of date.
  const isLeft = useIsLeft()
  // The steps are chained, so a code that cannot be read never reaches the lookup, and a failed
  // lookup never reaches the check.
  const { error, search } = useCodeSearch({
    find: code =>
      readCableTieCode(code).asyncAndThen(labelNumber =>
        findJuteBagByLabelNumber(labelNumber).andThen(juteBag => ensureTakes({ grade, batchId }, labelNumber, juteBag)),
      ),
    // The order matters: accept first, so that the banner is seen during the pause, then check
    // whether the user has left. Without that check a cancelled sheet would be answered a second
    // time.
    async onFound(chosen) {
      setIsAccepted(true)
      await sleep(ACCEPTED_MS)
      if (!isLeft.current) onAnswer(chosen)
    },
    errorFor: copy.errorFor,
  })

  const cancel = () => onAnswer()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.scanTitle} onClose={cancel} />
      <Banner hint={copy.scanHint} isAccepted={isAccepted} />
      <QRScanner isActive={!isAccepted} onScan={search} style={styles.scanner} />
      <ErrorText error={error} />
      <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={cancel} />
    </View>
  )
}

function Banner({ hint, isAccepted }: { hint: string; isAccepted: boolean }) {
  const { banner, text } = getBannerStyles(useAppTheme(), isAccepted)
  return (
    <View role="status" style={banner}>
      <Glyph name={isAccepted ? 'check' : 'qrcode-scan'} size={24} color={text.color} />
      <Text variant="bodyLarge" style={text}>
        {hint}
      </Text>
    </View>
  )
}

/** A bag that already holds the batch is opened again, whatever else is true of it. */
const ensureTakes = (
  { grade, batchId }: ScanJuteBagDialogArgs,
  labelNumber: string,
  juteBag?: JuteBag,
): Result<ChosenBag> => {
  // An unknown label number passes without a bag, which stands for one yet to be registered. The
  // batch check comes before `ensureCanAddContents`, so a sealed bag that holds this batch is
  // accepted where another sealed bag is refused.
  if (!juteBag || juteBag.hasHarvestFromBatch(batchId)) return ok({ labelNumber, juteBag })
  // Only the success value is replaced; a refusal goes on unchanged to `errorFor`.
  return juteBag.ensureCanAddContents(grade, batchId).map(() => ({ labelNumber, juteBag }))
}

const useScanJuteBagDialogCopy = () => {
  const { invalidQrCodeError } = useQRScannerCopy()
  const { cannotAddError } = useJuteBagErrorsCopy()
  return {
    scanTitle: t('hub.batchProgress.scanJuteBag.title'),
    scanHint: t('hub.batchProgress.scanJuteBag.hint'),
    cancelCtaLabel: t('hub.batchProgress.scanJuteBag.cancelCta'),
    // `InvalidArgument` is shown as a wrong code, and every other error as a reason why the bag
    // cannot be filled.
    errorFor: (error: Error) => (error instanceof InvalidArgument ? invalidQrCodeError : cannotAddError(error)),
  }
}

const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.normal },
  scanner: { height: SCANNER_HEIGHT },
})

const getBannerStyles = ({ colors }: AppTheme, isAccepted: boolean) =>
  StyleSheet.create({
    banner: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.normal,
      padding: styleTokens.spacing.normal,
      borderRadius: styleTokens.radius.md,
      backgroundColor: isAccepted ? colors.success : colors.surfaceContainer,
    },
    text: { flex: 1, color: isAccepted ? colors.onSuccess : colors.onSurface },
  })
