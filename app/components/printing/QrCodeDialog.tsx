/*
 * Shows a QR code with its caption in a bottom sheet and prints the same two as a label. Opening
 * the controller supplies the data, and closing resolves it without a value. `Buttons` runs the
 * print, keeps its own busy state and turns a failure into a toast, while the sheet stays open so
 * that the user can try again.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { AccessDenied } from '@/domain/kernel'
import { BluetoothPermissionBlocked } from './bluetoothPermission'
import { QrCode } from './QrCode'
import { usePrinter } from './usePrinter'

/**
 * The title heads the sheet and is not printed.
 */
type QrCodeDialogData = {
  title: string
  /** What the code says. */
  payload: string
  /** Stands under the code, on the display and on paper. */
  caption: string
}

export const useQrCodeDialogController = () => useModalController<QrCodeDialogData>()
type QrCodeDialogController = ReturnType<typeof useQrCodeDialogController>

export const useQrCodeDialogCopy = () => ({
  closeCtaLabel: t('general.qrCode.closeCta'),
  printCtaLabel: t('general.qrCode.printCta'),
  printFailedLabel: (reason: string) => t('general.qrCode.printFailedLabel', { reason }),
  noPermissionLabel: t('general.qrCode.noPermissionLabel'),
})

/**
 * Width and height of the square on the display; it is not handed to the printer.
 */
const CODE_SIZE = 220
// Whatever the theme: a camera must read it.
const CODE_COLOR = '#000000'
/**
 * Also fills the padding around the code, which gives it the light margin a scanner needs to find
 * its edges, even in a dark theme.
 */
const CODE_BACKGROUND_COLOR = '#FFFFFF'

/** Shows a code and prints it as a label. */
export function QrCodeDialog({ controller }: { controller: QrCodeDialogController }) {
  const { ref, isOpen, data, resolve } = controller
  // There is nothing to draw until the controller has been opened with data.
  if (!data) return null

  // The back button, the header and the close button share this, so each way out ends the opening
  // alike.
  const close = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={data.title} onClose={close} />
      <View style={styles.code}>
        <QrCode text={data.payload} size={CODE_SIZE} color={CODE_COLOR} backgroundColor={CODE_BACKGROUND_COLOR} />
        <Text variant="titleMedium" style={styles.caption}>
          {data.caption}
        </Text>
      </View>
      <Buttons label={data} onClose={close} />
    </BottomSheet>
  )
}

type ButtonsProps = { label: QrCodeDialogData; onClose: () => void }

/** They are new at each opening, so a print that never ended keeps nobody from another one. */
function Buttons({ label: { payload, caption }, onClose }: ButtonsProps) {
  const copy = useQrCodeDialogCopy()
  const { showErrorToast } = useCustomToast()
  const { printQrCode } = usePrinter()
  // Kept here and not in the dialog, so that it goes away together with the buttons.
  const [isPrinting, setIsPrinting] = useState(false)

  const tellFailure = (error: Error) => {
    // The user has been told already, and a blocked permission is a denied one too.
    if (error instanceof BluetoothPermissionBlocked) return
    // A refused permission gets its own text, as the user can do something about it. Any other
    // error is shown with its message as the reason.
    showErrorToast(error instanceof AccessDenied ? copy.noPermissionLabel : copy.printFailedLabel(error.message))
  }
  const print = async () => {
    // Set before the wait begins, so the button is disabled while the printer works and a second
    // press starts no second label.
    setIsPrinting(true)
    const printed = await printQrCode({ payload, caption })
    // Cleared after success and failure alike, which frees the button for another try. Success
    // shows no toast.
    setIsPrinting(false)
    if (printed.isErr()) tellFailure(printed.error)
  }

  return (
    <ButtonRow>
      <CustomButton label={copy.closeCtaLabel} variant="secondary" onPress={onClose} />
      <CustomButton label={copy.printCtaLabel} isLoading={isPrinting} isDisabled={isPrinting} onPress={print} />
    </ButtonRow>
  )
}

/**
 * The caption takes the fixed dark colour of the code because it stands on the same fixed light
 * ground. A theme colour could become unreadable there.
 */
const styles = StyleSheet.create({
  code: {
    alignSelf: 'center',
    alignItems: 'center',
    gap: styleTokens.spacing.md,
    marginVertical: styleTokens.spacing.lg,
    padding: styleTokens.spacing.xl,
    borderRadius: styleTokens.radius.lg,
    backgroundColor: CODE_BACKGROUND_COLOR,
  },
  caption: { fontWeight: '700', textAlign: 'center', color: CODE_COLOR },
})
