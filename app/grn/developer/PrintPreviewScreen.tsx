/*
 * Renders the content held in the store and sends it to the printer held there, so both have to be
 * set before a print can start. A string that begins as an image data URI is drawn as a picture
 * and converted as one, and anything else is handled as plain text. A press runs conversion and
 * printing as one chain, whose first failure ends in an alert.
 */
import { useState } from 'react'
import { Image, ScrollView, StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { useSelector } from 'react-redux'
import { imageCplConverter, textCplConverter, ZebraPrinter } from '@/app/components/printing'
import { selectContentToPrint, selectDeviceForPrinting } from '@/app/core/store'
import { CustomButton } from '@/app/kit/buttons'
import { okAsync } from '@/domain/kernel'
import { DeveloperScreen } from './DeveloperScreen'
import { tell } from './tell'

/**
 * Both the preview and the conversion ask this, so what is shown and what is printed can't take
 * different branches.
 */
const isPicture = (content: string) => content.startsWith('data:image/')

/**
 * The text converter answers directly, so its label is wrapped to let `print` chain either kind in
 * the same way.
 */
const toLabel = (content: string) =>
  isPicture(content) ? imageCplConverter(content) : okAsync(textCplConverter(content))

/** Shows what goes to the chosen printer, and sends it. */
export function PrintPreviewScreen() {
  const content = useSelector(selectContentToPrint)
  const address = useSelector(selectDeviceForPrinting)?.address
  const [isPrinting, setIsPrinting] = useState(false)

  const print = async () => {
    // An empty string counts as missing content, and the button then never changes to
    // "Printing...".
    if (!content || !address) return
    setIsPrinting(true)
    // A failed conversion skips the printer and comes out as the same kind of result, so the one
    // check below covers both steps.
    const printed = await toLabel(content).andThen(label => ZebraPrinter.print(address, label))
    setIsPrinting(false)
    if (printed.isErr()) tell('Error', printed.error.message || JSON.stringify(printed.error))
  }
  return (
    <DeveloperScreen>
      <Text variant="titleMedium">Content to print:</Text>
      <ScrollView style={styles.content}>
        {content && isPicture(content) ? (
          <Image source={{ uri: content }} resizeMode="contain" style={styles.picture} />
        ) : (
          <Text variant="bodyLarge">{content}</Text>
        )}
      </ScrollView>
      <CustomButton label={isPrinting ? 'Printing...' : 'Print'} isDisabled={isPrinting} onPress={() => void print()} />
    </DeveloperScreen>
  )
}

const styles = StyleSheet.create({
  content: { flex: 1 },
  picture: { width: '100%', height: 300 },
})
