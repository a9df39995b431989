/*
 * Asks for the Bluetooth permission first and shows the drawing pad only once it is granted.
 * "Apply" reads the drawing from the pad, puts it into the store and opens the choice of a
 * printer, where it is treated like any other content to print.
 */
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useDispatch } from 'react-redux'
import { ensureBluetoothPermission, SIGNATURE_BOX } from '@/app/components/printing'
import { navigate, ROUTES } from '@/app/core/routes'
import { setContentToPrint } from '@/app/core/store'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { SignaturePad, type SignaturePadHandle } from '@/app/kit/signature'
import { AccessDenied } from '@/domain/kernel'
import { DeveloperScreen } from './DeveloperScreen'
import { tell } from './tell'

/** Where something is drawn for the printer. */
export function SignatureScreen() {
  const { colors } = useAppTheme()
  const dispatch = useDispatch()
  // Null until the permission is there, because the pad is not mounted before.
  const pad = useRef<SignaturePadHandle>(null)
  const isAllowed = useBluetoothAnswer()
  const apply = () => {
    // Read before moving on, while the pad is still mounted. The drawing lives in the pad and not
    // in React state, so this is the moment it gets out.
    if (pad.current) dispatch(setContentToPrint(pad.current.readPicture()))
    navigate(ROUTES.CHOOSE_PRINTER_SCREEN)
  }
  return (
    <DeveloperScreen>
      {isAllowed ? (
        <>
          <View style={[styles.box, { borderColor: colors.outline }]}>
            <SignaturePad
              ref={pad}
              penColor="#000000"
              backgroundColor="transparent"
              pictureWidth={SIGNATURE_BOX.width}
            />
          </View>
          <ButtonRow>
            <CustomButton label="Clear" variant="secondary" onPress={() => pad.current?.clear()} />
            <CustomButton label="Apply" onPress={apply} />
          </ButtonRow>
        </>
      ) : (
        <Text variant="bodyLarge">Waiting for bluetooth permissions...</Text>
      )}
    </DeveloperScreen>
  )
}

/**
 * False means "not yet" as well as "refused", so the waiting text stays on the screen in both
 * cases.
 */
const useBluetoothAnswer = (): boolean => {
  const [isAllowed, setIsAllowed] = useState(false)
  // With no dependencies the question is asked on mount and not again on later renders.
  useEffect(() => {
    const ask = async () => {
      const answer = await ensureBluetoothPermission()
      // A refusal is something the person can act on and gets an alert. Other errors go to the
      // console only.
      if (answer.isOk()) setIsAllowed(true)
      else if (answer.error instanceof AccessDenied) {
        tell('Permissions Required', 'Bluetooth permissions are required to scan and connect to printers.')
      } else console.error('Permission request error:', answer.error)
    }
    void ask()
  }, [])
  return isAllowed
}

const styles = StyleSheet.create({
  box: { flex: 1, borderWidth: 1, borderRadius: styleTokens.radius.md, overflow: 'hidden' },
})
