/*
 * Shows the camera picture with a frame over it and passes on the QR codes that it reads.
 * Activation asks for permission first; the answer decides between the camera and a hint. Each
 * read then goes through a filter for repeated codes before it reaches `onScan`.
 */
import { CameraView } from 'expo-camera'
import { useCallback, useEffect, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { simulatedCamera } from '@/app/platform/simulatedCamera'
import { createRepeatedCodes } from './repeatedCodes'
import { useCamera } from './useCamera'

type QRScannerProps = {
  /** The camera runs only while this is set. */
  isActive: boolean
  /**
   * Never gets an empty code, but gets a held one again every 1500 ms, so the caller must cope
   * with repeats.
   */
  onScan: (code: string) => void
  style?: StyleProp<ViewStyle>
}

const QR_ONLY = { barcodeTypes: ['qr' as const] }

export function QRScanner({ isActive, onScan, style }: QRScannerProps) {
  const styles = getStyles(useAppTheme())
  const { noPermissionHint } = useQRScannerCopy()
  // Undefined until the answer is there. The box stays empty meanwhile, which is why both branches
  // below compare with true and false.
  const isAllowed = useCameraAnswer(isActive)
  const onRead = useCodeReads(onScan)
  return (
    <View style={[styles.container, style]}>
      {isActive && isAllowed === true && (
        <>
          <Camera onRead={onRead} />
          <View style={styles.frame}>
            <View style={styles.laser} />
          </View>
        </>
      )}
      {isActive && isAllowed === false && (
        <Text variant="bodyLarge" style={styles.hint}>
          {noPermissionHint}
        </Text>
      )}
    </View>
  )
}

function Camera({ onRead }: { onRead: (code: string) => void }) {
  // What `watch` returns becomes the cleanup of the effect. `onRead` must keep its identity, or
  // the watch would start anew at each render.
  useEffect(() => simulatedCamera?.watch(onRead), [onRead])
  if (simulatedCamera) return null
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      facing="back"
      flash="auto"
      barcodeScannerSettings={QR_ONLY}
      onBarcodeScanned={({ data }) => onRead(data)}
    />
  )
}

/** Whether the camera may be used, asked anew at each activation. An answer that comes too late is dropped. */
const useCameraAnswer = (isActive: boolean) => {
  const { checkCameraPermission } = useCamera()
  const [isAllowed, setIsAllowed] = useState<boolean>()
  useEffect(() => {
    if (!isActive) return
    // Belongs to this run of the effect alone, so a late answer to an earlier activation can't
    // pass for the current one.
    let isWaiting = true
    checkCameraPermission().then(answer => {
      if (isWaiting) setIsAllowed(answer)
    })
    // Forgetting the answer keeps the next activation from showing the camera on the strength of
    // the old one.
    return () => {
      isWaiting = false
      setIsAllowed(undefined)
    }
  }, [isActive, checkCameraPermission])
  return isAllowed
}

/** The browser's camera keeps the first listener that it gets, so that one must call the latest. */
const useCodeReads = (onScan: (code: string) => void) => {
  const latest = useRef(onScan)
  latest.current = onScan
  // Lives as long as the scanner, not as long as one activation: a code read just before a pause
  // still doesn't count again within 1500 ms.
  const [codes] = useState(createRepeatedCodes)
  // `codes` never changes, so this stays one and the same function while `latest` leads it to the
  // newest `onScan`.
  return useCallback(
    (code: string) => {
      if (codes.counts(code, Date.now())) latest.current(code)
    },
    [codes],
  )
}

export const useQRScannerCopy = () => ({
  noPermissionHint: t('general.qrScanner.noPermissionHint'),
  invalidQrCodeError: t('general.qrScanner.invalidQrCodeError'),
})

/**
 * The camera fills the whole container, so `overflow` is what cuts it to the rounded corners.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    container: {
      minHeight: 220,
      justifyContent: 'center',
      alignItems: 'center',
      borderRadius: styleTokens.radius.lg,
      backgroundColor: colors.surfaceVariant,
      overflow: 'hidden',
    },
    frame: {
      width: 180,
      height: 180,
      justifyContent: 'center',
      borderWidth: 4,
      borderColor: colors.primary,
      borderRadius: styleTokens.radius.lg,
      pointerEvents: 'none',
    },
    laser: { height: 2, marginHorizontal: styleTokens.spacing.sm, backgroundColor: 'white' },
    hint: { padding: styleTokens.spacing.lg, textAlign: 'center' },
  })
