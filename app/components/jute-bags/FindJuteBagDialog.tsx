/*
 * Takes the number of a jute bag, typed or scanned from a QR code, looks the bag up and answers
 * with it. Both ways first turn their input into a label number and then meet in `find`, which
 * does the lookup and checks the bag against the permitted ones. Whatever fails on the way becomes
 * an error text in the form, which stays open for another try. Going back or cancelling answers
 * with nothing.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { ErrorText, TextField } from '@/app/kit/forms'
import { dismissKeyboard } from '@/app/kit/keyboard'
import { QRScanner, useIsLeft, useQRScannerCopy } from '@/app/kit/scanner'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { err, InvalidArgument, ok, type Result } from '@/domain/kernel'
import { type JuteBag, type JuteBagId, JuteBagManualLabel } from '@/domain/processing'
import { labelNumberOfDigits, readCableTieCode } from './juteBagCodes'
import { useSdkJuteBags } from './useSdkJuteBags'

type FindJuteBagDialogArgs = {
  /** The only bags that count as found. */
  juteBagIds?: readonly JuteBagId[]
  /** Whether the bag has a label written by hand, or a cable tie. Either is found without it. */
  isManual?: boolean
}
type Controller = ModalController<FindJuteBagDialogArgs, JuteBag>

export const useFindJuteBagDialogController = (): Controller => useModalController()

/** Answers with the jute bag whose number is typed or scanned. */
export function FindJuteBagDialog({ controller }: { controller: Controller }) {
  return <FormSheet controller={controller}>{(data, onAnswer) => <FindForm {...data} onAnswer={onAnswer} />}</FormSheet>
}

type FindFormProps = FindJuteBagDialogArgs & { onAnswer: (juteBag?: JuteBag) => void }

const SCANNER_HEIGHT = 300

function FindForm({ isManual, juteBagIds, onAnswer }: FindFormProps) {
  const copy = useFindJuteBagDialogCopy()
  const { invalidQrCodeError } = useQRScannerCopy()
  const { findJuteBagByLabelNumber } = useSdkJuteBags()
  const [typed, setTyped] = useState('')
  const [isScanning, setIsScanning] = useState(false)
  const [error, setError] = useState('')
  const isLeft = useIsLeft()

  // Answers only when the bag exists and is permitted. Every other outcome leaves the sheet open.
  const find = async (labelNumber: string) => {
    // A lookup that fails and a bag that does not exist both end as undefined here, so the user
    // reads the same text for both.
    const found = await findJuteBagByLabelNumber(labelNumber).unwrapOr(undefined)
    // The sheet can be closed while the lookup runs. The ref is read after the wait, so that a
    // late result neither sets an error nor answers a second time.
    if (isLeft.current) return
    if (!found) return setError(copy.notFoundError)
    // Without a list any bag will do, but an empty list permits none, because an empty array is
    // still truthy.
    if (juteBagIds && !juteBagIds.includes(found.id)) return setError(copy.notInBatchError)
    onAnswer(found)
  }
  // The old error goes first, so that it does not stand there while the new lookup runs.
  const findTyped = () => {
    setError('')
    readLabelNumber(typed.trim(), isManual).match(find, () => setError(copy.notFoundError))
  }
  const findScanned = (code: string) => {
    setError('')
    // The scanner closes after any code, readable or not, which brings the text field and the
    // buttons back. Another scan needs the scanner to be switched on again.
    setIsScanning(false)
    readCableTieCode(code).match(find, () => setError(invalidQrCodeError))
  }
  const toggleScanner = async () => {
    // The scanner takes the place of the text field, so the keyboard is put away before the
    // switch. The updater below flips the state as it is after this wait, not as it was at the
    // press.
    await dismissKeyboard()
    setIsScanning(isOn => !isOn)
  }

  return (
    <View style={styles.form}>
      <SheetHeader
        title={copy.title}
        onBack={() => onAnswer()}
        right={
          !isManual && (
            <RoundIconButton glyph="qrcode-scan" label="Scan QR code" isOn={isScanning} onPress={toggleScanner} />
          )
        }
      />
      {isScanning ? (
        <QRScanner isActive onScan={findScanned} style={styles.scanner} />
      ) : (
        <>
          <Text variant="bodyLarge">{copy.juteBagLabel}</Text>
          <TextField
            aria-label={copy.juteBagLabel}
            placeholder={copy.placeholder}
            inputMode={keypadFor(isManual)}
            value={typed}
            onChangeText={setTyped}
          />
        </>
      )}
      <ErrorText error={error} />
      {!isScanning && (
        <ButtonRow>
          <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={() => onAnswer()} />
          <CustomButton label={copy.findCtaLabel} isDisabled={typed.trim() === ''} onPress={findTyped} />
        </ButtonRow>
      )}
    </View>
  )
}

/** The pad with digits alone has no hyphen on Android, and a label written by hand has two. */
const keypadFor = (isManual?: boolean) => {
  if (isManual) return 'text'
  // Undefined means that either kind of number may be typed, so the hyphen must be within reach.
  // Only an explicit `false` gets the pad with digits alone.
  return isManual === undefined ? 'tel' : 'numeric'
}

/**
 * `isManual` has three states. A valid handwritten number passes unchanged, unless it is `false`.
 * Other text is refused when it is `true`, and is otherwise read as the digits of a cable tie. The
 * messages of these errors are not shown, since `findTyped` puts its own text in their place.
 */
const readLabelNumber = (text: string, isManual?: boolean): Result<string> => {
  if (JuteBagManualLabel.isValidNumber(text)) {
    return isManual === false ? err(new InvalidArgument('Not a cable tie number')) : ok(text)
  }
  return isManual ? err(new InvalidArgument('Not a jute bag number')) : labelNumberOfDigits(text)
}

const useFindJuteBagDialogCopy = () => ({
  title: t('hub.batchProgress.findJuteBag.title'),
  juteBagLabel: t('hub.batchProgress.findJuteBag.juteBagLabel'),
  placeholder: t('hub.batchProgress.findJuteBag.placeholder'),
  notFoundError: t('hub.batchProgress.findJuteBag.notFoundError'),
  notInBatchError: t('hub.batchProgress.findJuteBag.notInBatchError'),
  cancelCtaLabel: t('hub.batchProgress.findJuteBag.cancelCta'),
  findCtaLabel: t('hub.batchProgress.findJuteBag.findCta'),
})

const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.normal },
  scanner: { height: SCANNER_HEIGHT },
})
