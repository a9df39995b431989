/*
 * Shows the simulated label printers with switches for Bluetooth, pairing and paper, the answer to
 * the Bluetooth permission, and the printed labels with the newest first. The state of the
 * printers and the permissions lives in the handset's own stores, and the controls only send
 * changes there. Pressing a printed label reads the QR code from its drawn picture and shows it to
 * the handset's simulated codes, after which the outcome appears at the bottom.
 */
import { useState, useSyncExternalStore } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { FilterChips } from '@/app/kit/buttons'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { CustomSwitch } from '@/app/kit/controls'
import { Spinner } from '@/app/kit/motion/Spinner'
import { prepareCodeReader } from '@/app/platform/codeReader'
import type { PrintedLabel } from '@/app/platform/simulated/printer'
import { Part, type PartProps } from './Part'
import { HELD_MS } from './Tray'
import { useLabelPicture } from './useLabelPicture'

const ANSWERS = [
  { label: 'Allowed', value: 'granted' },
  { label: 'Refused', value: 'denied' },
  { label: 'Blocked', value: 'blocked' },
] as const

/** The label printers in the car, and what came out of them. */
export function PrinterPart({ handset: { printer, permissions, codes } }: PartProps) {
  const { isBluetoothOn, devices, hasPaper, printed, waiting } = useSyncExternalStore(
    printer.subscribe,
    printer.current,
  )
  // While BLUETOOTH_CONNECT has no answer the chips show 'granted', and clearing the selected chip
  // sends 'granted' too.
  const { answers } = useSyncExternalStore(permissions.subscribe, permissions.current)
  const [outcome, setOutcome] = useState('')
  const showCode = async (picture: string) => {
    const code = await readCode(picture)
    // The order of the && matters: codes.showCode needs a string, so it is called only when the
    // picture yielded a code. Any answer other than 'taken' leads to the second message.
    const isRead = code !== undefined && (await codes.showCode(code, HELD_MS)) === 'taken'
    setOutcome(isRead ? 'The code was read' : 'Nobody asked for a code')
  }
  // Builds a new list and a new object for the matching device instead of changing the snapshot,
  // because useSyncExternalStore notices a change by identity. The other devices keep their
  // objects.
  const togglePaired = (address: string) =>
    printer.change({
      devices: devices.map(device => (device.address === address ? { ...device, isPaired: !device.isPaired } : device)),
    })

  return (
    <Part title="Label printers">
      <CustomSwitch
        label={isBluetoothOn ? 'Bluetooth is on' : 'Bluetooth is off'}
        isSelected={isBluetoothOn}
        onPress={() => printer.change({ isBluetoothOn: !isBluetoothOn })}
      />
      <Text variant="bodyLarge">May the application use it?</Text>
      <FilterChips
        chips={ANSWERS}
        selected={answers.BLUETOOTH_CONNECT ?? 'granted'}
        onSelect={answer => permissions.answerBluetooth(answer ?? 'granted')}
      />
      {devices.map(({ address, name, isPaired }) => (
        <CustomSwitch
          key={address}
          label={`${name} is ${isPaired ? 'paired' : 'not paired'}`}
          isSelected={isPaired}
          onPress={() => togglePaired(address)}
        />
      ))}
      <CustomSwitch
        label={hasPaper ? 'There is paper' : `Out of paper, ${waiting.length} waiting`}
        isSelected={hasPaper}
        onPress={hasPaper ? printer.takePaper : printer.fillPaper}
      />
      {printed.length > 0 && (
        <ScrollView style={styles.labels} contentContainerStyle={styles.roll}>
          {printed.toReversed().map(label => (
            <Label key={label.printedAt} label={label} onPress={showCode} />
          ))}
        </ScrollView>
      )}
      <Text role="status">{outcome}</Text>
    </Part>
  )
}

type LabelProps = { label: PrintedLabel; onPress: (picture: string) => void }

/** A press holds its code before the phone's camera. */
function Label({ label: { text, printedAt }, onPress }: LabelProps) {
  const { colors } = useAppTheme()
  // The picture has three states that must stay apart: undefined while it is being drawn, null
  // when drawing failed, and otherwise an address. Only the last can be pressed, since a code
  // can't be read from the plain text shown for null.
  const picture = useLabelPicture(text)
  if (picture === undefined) return <Spinner />
  if (picture === null) return <Text variant="bodySmall">{text}</Text>
  return (
    <TouchArea onPress={() => onPress(picture)} style={[styles.label, { borderColor: colors.outlineVariant }]}>
      <img src={picture} alt={`Label printed at ${new Date(printedAt).toLocaleTimeString()}`} width="100%" />
    </TouchArea>
  )
}

/** What the code on a picture says. */
const readCode = async (picture: string): Promise<string | undefined> => {
  // Both awaits come before the constructor below, because BarcodeDetector is a global that may
  // exist only after the import.
  await prepareCodeReader()
  // Brings the reader into browsers that have none.
  await import('barcode-detector')
  // decode() settles once the picture is loaded and decoded, so detect() doesn't get an empty
  // image. It rejects for a broken picture, and that rejection passes on to the caller.
  const image = new Image()
  image.src = picture
  await image.decode()
  // Only the first code found counts. A picture without a QR code gives an empty list, so code and
  // the result are undefined.
  const [code] = await new BarcodeDetector({ formats: ['qr_code'] }).detect(image)
  return code?.rawValue
}

const styles = StyleSheet.create({
  labels: { maxHeight: 480 },
  roll: { gap: styleTokens.spacing.sm },
  label: { borderWidth: 1, borderRadius: styleTokens.radius.xs, backgroundColor: 'white' },
})
