/*
 * Opens the note whose printed code is held before the camera. The scanner passes the text to
 * open, which has it parsed, checked and looked up by findScannedGrn, then moves on to the note or
 * shows why it can't. The isBusy ref lets one code through at a time: a failure frees it at once,
 * a success only when the screen gets the focus again.
 */
import { useFocusEffect, useIsFocused } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSelector } from 'react-redux'
import { navigate, ROUTES } from '@/app/core/routes'
import { selectIsNetworkConnected } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { Screen } from '@/app/frame/screen'
import { ErrorText } from '@/app/kit/forms'
import { QRScanner, useQRScannerCopy } from '@/app/kit/scanner'
import { Grn } from '@/domain/collection'
import { err, InvalidArgument, ok, QR_CODE_PAYLOAD_TYPE_GRN, QrCodeParser, type ResultAsync } from '@/domain/kernel'

/** The code reads well, but stands on something else. */
class NotAGrnQrCode extends InvalidArgument {}

/**
 * Stops at the first step that fails, so storage is asked only for a code of the right kind. The
 * class of the error matters, as errorFor picks its text by it.
 */
const findScannedGrn = (code: string): ResultAsync<Grn> =>
  QrCodeParser.parse(code)
    .andThen(payload =>
      payload.qrCodeType === QR_CODE_PAYLOAD_TYPE_GRN ? ok(payload.grnId) : err(new NotAGrnQrCode('Not a GRN tag')),
    )
    .asyncAndThen(grnId => Grn.loadById<Grn>(grnId))

/** Finds a note by the code that was printed on it. */
export function ScanGrnScreen() {
  const isFocused = useIsFocused()
  // Compared with true, so a connection state that is not known yet counts as offline.
  const isOnline = useSelector(selectIsNetworkConnected) === true
  const guard = useScreenGuard({ isOnline, requestGeolocation: false })
  const copy = useScanGrnScreenCopy()
  const [error, setError] = useState<string>()
  // A ref and not state: the scanner may report the same code again before the next render, and
  // must find the flag already set.
  const isBusy = useRef(false)
  useFocusEffect(
    useCallback(() => {
      // After a success the flag is still set from the last visit; without this the scanner would
      // ignore all codes on return.
      isBusy.current = false
      setError(undefined)
    }, []),
  )

  const open = async (code: string) => {
    if (isBusy.current) return
    isBusy.current = true
    setError(undefined)
    const found = await findScannedGrn(code)
    // After a success the scanner rests until somebody comes back to it.
    if (found.isOk()) return navigate(ROUTES.VIEW_GRN, { farmerId: found.value.farmerId, grnId: found.value.id })
    isBusy.current = false
    setError(copy.errorFor(found.error))
  }

  return (
    <Screen guard={guard} title={copy.headerTitle}>
      <View style={styles.content}>
        <Text variant="bodyLarge" style={styles.text}>
          {copy.hint}
        </Text>
        <QRScanner isActive={isFocused && guard.isReady} onScan={code => void open(code)} style={styles.scanner} />
        <ErrorText error={error} variant="titleMedium" />
      </View>
    </Screen>
  )
}

const useScanGrnScreenCopy = () => {
  const { invalidQrCodeError } = useQRScannerCopy()
  return {
    headerTitle: t('general.scanGrn.headerTitle'),
    hint: t('general.scanGrn.hint'),
    errorFor(error: Error) {
      // Must be asked first. NotAGrnQrCode is an InvalidArgument too, so in the other order its
      // own text would never be shown.
      if (error instanceof NotAGrnQrCode) return t('general.scanGrn.notGrnError')
      return error instanceof InvalidArgument ? invalidQrCodeError : t('general.scanGrn.notFoundError')
    },
  }
}

const styles = StyleSheet.create({
  content: { flex: 1, gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
  text: { textAlign: 'center' },
  scanner: { flex: 1 },
})
