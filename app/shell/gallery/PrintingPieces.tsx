/*
 * Shows what ends up on paper: a plot group of a note, a QR code dialog and a signature pad. The
 * pad is worked through its ref: one button clears it, and the other reads its picture into state,
 * which is then drawn below as an image.
 */
import { useRef, useState } from 'react'
import { Image, View } from 'react-native'
import { Text } from 'react-native-paper'
import {
  GRN_DIVIDER_HEIGHT,
  GRN_ROW_HEIGHT,
  GrnPlotGroup,
  QrCodeDialog,
  useQrCodeDialogController,
} from '@/app/components'
import { useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { SignaturePad, type SignaturePadHandle } from '@/app/kit/signature'
import { Section } from './Section'

export function PrintingPieces() {
  const { colors } = useAppTheme()
  const code = useQrCodeDialogController()
  // Null until the pad is mounted, so the buttons use optional calls; a read without a pad leaves
  // the signature undefined and no image is drawn.
  const pad = useRef<SignaturePadHandle>(null)
  // A copy taken when Picture is pressed. Clearing the pad does not touch it, so the old image
  // stays until the next read.
  const [signature, setSignature] = useState<string>()
  const showCode = () =>
    code.open({
      title: 'Batch QR Code',
      payload: 'Batch:017f22e2-79b0-7cc3-98c4-dc0c0c07398f',
      caption: 'KUM-BAT-07-20250314',
    })

  // The divider belongs to the row below it and is skipped for index 0, so two rows get one
  // divider. The litres are the React keys and must differ.
  return (
    <Section title="Notes and labels">
      <GrnPlotGroup farmName="Hill behind the school">
        {['50 L', '42 L'].map((litres, index) => (
          <View key={litres}>
            {index > 0 && <View style={{ height: GRN_DIVIDER_HEIGHT, backgroundColor: colors.primaryContainer }} />}
            <View style={{ height: GRN_ROW_HEIGHT, justifyContent: 'center', alignItems: 'center' }}>
              <Text variant="titleMedium">{litres}</Text>
            </View>
          </View>
        ))}
      </GrnPlotGroup>
      <CustomButton label="QR code" variant="secondary" onPress={showCode} />
      <View testID="pad" style={{ height: 160 }}>
        <SignaturePad ref={pad} penColor="#000000" backgroundColor="#FFFFFF" pictureWidth={360} />
      </View>
      <ButtonRow>
        <CustomButton label="Clear" variant="secondary" onPress={() => pad.current?.clear()} />
        <CustomButton label="Picture" variant="secondary" onPress={() => setSignature(pad.current?.readPicture())} />
      </ButtonRow>
      {signature && <Image source={{ uri: signature }} style={{ height: 160 }} resizeMode="contain" />}
      <QrCodeDialog controller={code} />
    </Section>
  )
}
