/*
 * Lets somebody pair a Bluetooth printer, unpair it, or choose it for printing. Two lists are
 * held: the paired printers, read when the screen opens and updated after each success, and those
 * found by the last search that had any. The found list is drawn without the paired ones, so a
 * printer changes lists without a new search. Choosing one puts it in the store and opens the
 * print preview.
 */
import { useEffect, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useDispatch } from 'react-redux'
import { ZebraPrinter } from '@/app/components/printing'
import { navigate, ROUTES } from '@/app/core/routes'
import { type PrinterDevice, setPrinter } from '@/app/core/store'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { DeveloperScreen } from './DeveloperScreen'
import { PrinterRow } from './PrinterRow'
import { tell } from './tell'

/**
 * Compares addresses, because pairing and searching give separate objects for the same printer.
 */
const isAmong = (printers: readonly PrinterDevice[], { address }: PrinterDevice) =>
  printers.some(printer => printer.address === address)

/** Where a printer is paired, let go, and chosen for all later labels. */
export function ChoosePrinterScreen() {
  const { colors } = useAppTheme()
  const dispatch = useDispatch()
  const [paired, setPaired] = useState<readonly PrinterDevice[]>([])
  const [found, setFound] = useState<readonly PrinterDevice[]>([])
  const [isSearching, setIsSearching] = useState(false)
  // Runs once, on opening. The paired printers are read only after Bluetooth is ready; if either
  // step fails, the list stays empty.
  useEffect(() => {
    void ZebraPrinter.ensureBluetooth().andThen(ZebraPrinter.pairedDevices).map(setPaired)
  }, [])

  // The store is updated before the preview opens, so the choice is already there when that screen
  // is drawn.
  const choose = (printer: PrinterDevice) => {
    dispatch(setPrinter(printer))
    navigate(ROUTES.PRINT_PREVIEW_SCREEN)
  }
  // The row goes only after the unpairing succeeded. The filter works on the latest list, so a
  // pairing that ended during the wait is kept.
  const unpair = async (printer: PrinterDevice) => {
    const unpaired = await ZebraPrinter.unpairDevice(printer.address)
    if (unpaired.isOk()) setPaired(printers => printers.filter(({ address }) => address !== printer.address))
  }
  const pair = async (printer: PrinterDevice) => {
    const done = await ZebraPrinter.pairDevice(printer.address)
    if (done.isOk()) setPaired(printers => [...printers, printer])
    else tell('Error', 'Failed to pair device')
  }
  // The flag falls before the answer is looked at, so the button works again after a failure too.
  // A search that finds nothing leaves the earlier finds in place.
  const search = async () => {
    setIsSearching(true)
    const answer = await ZebraPrinter.scanDevices()
    setIsSearching(false)
    if (answer.isErr()) {
      console.error(answer.error)
      tell('Error', 'Failed to scan for devices. Please check Bluetooth permissions.')
    } else if (answer.value.length === 0) tell('No devices found')
    else setFound(answer.value)
  }

  // Worked out on each drawing: with A and B found and B paired, just A is offered. Once B is
  // unpaired it is offered again.
  const unpaired = found.filter(printer => !isAmong(paired, printer))
  return (
    <DeveloperScreen>
      <Text variant="titleMedium">Choose a device for printing:</Text>
      <ScrollView style={styles.lists}>
        <View style={[styles.box, { borderColor: colors.outline }]}>
          {paired.length === 0 && <Text variant="bodyLarge">No connected devices</Text>}
          {paired.map(printer => (
            <PrinterRow
              key={printer.address}
              printer={printer}
              onPress={() => choose(printer)}
              action="Unpair"
              onAction={() => unpair(printer)}
            />
          ))}
        </View>
        {found.length > 0 && (
          <View style={styles.found}>
            <Text variant="titleMedium">Found devices:</Text>
            {unpaired.map(printer => (
              <PrinterRow
                key={printer.address}
                printer={printer}
                action="Pair"
                busyAction="Pairing..."
                onAction={() => pair(printer)}
              />
            ))}
          </View>
        )}
      </ScrollView>
      <CustomButton
        label={isSearching ? 'Scanning...' : 'Search for devices'}
        isDisabled={isSearching}
        onPress={() => void search()}
      />
    </DeveloperScreen>
  )
}

const styles = StyleSheet.create({
  lists: { flex: 1 },
  box: { padding: styleTokens.spacing.normal, borderWidth: 1, borderRadius: styleTokens.radius.md },
  found: { gap: styleTokens.spacing.sm, padding: styleTokens.spacing.normal },
})
