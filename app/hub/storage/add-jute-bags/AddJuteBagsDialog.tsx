/*
 * Lets somebody choose jute bags for a shipment, either one by one or as the content of one
 * cocoon, by tapping rows or by scanning. The caller opens the sheet through the controller with a
 * grade and gets the bags back as its answer. AddForm only draws: useJuteBagsChoice keeps the
 * choice, the scanner and the error, and ChoiceList shows the rows.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { SelectableRow, useJuteBagLabels, wrappableLabelNumber } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { Loaded } from '@/app/frame/screen'
import { CustomButton, SegmentedButtons } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { ErrorText } from '@/app/kit/forms'
import { QRScanner } from '@/app/kit/scanner'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { FarmHarvestGrade } from '@/domain/kernel'
import type { JuteBag } from '@/domain/processing'
import { ChoiceList } from './ChoiceList'
import { AddJuteBagsTab, useJuteBagsChoice } from './useJuteBagsChoice'

/** Only bags of the shipment's grade are offered. */
type AddJuteBagsDialogArgs = { grade: FarmHarvestGrade }
/** In the order of their label numbers. */
type AddJuteBagsDialogResult = { juteBags: readonly JuteBag[] }
type Controller = ModalController<AddJuteBagsDialogArgs, AddJuteBagsDialogResult>

/**
 * Call this where the dialog is rendered and pass the result in as controller. It ties the
 * arguments and the answer to the types above.
 */
export const useAddJuteBagsDialogController = (): Controller => useModalController()

/** Answers with the jute bags that go into a shipment. */
export function AddJuteBagsDialog({ controller }: { controller: Controller }) {
  // The sheet itself does not scroll because ChoiceList does. A FlatList inside a scroll view of
  // the same direction can no longer tell which rows are in view.
  return (
    <FormSheet controller={controller} scrolls={false}>
      {(data, onAnswer) => <AddForm grade={data.grade} onAnswer={onAnswer} />}
    </FormSheet>
  )
}

/**
 * Called without a result when the sheet is closed or cancelled. A result has at least one bag,
 * because the button that sends it is disabled while nothing is chosen.
 */
type AddFormProps = AddJuteBagsDialogArgs & { onAnswer: (result?: AddJuteBagsDialogResult) => void }

/**
 * The same as the greatest height of a ChoiceList, so the camera takes as much room as a full
 * list.
 */
const SCANNER_HEIGHT = 280

function AddForm({ grade, onAnswer }: AddFormProps) {
  const copy = useAddJuteBagsDialogCopy()
  // chosen holds the bags that are answered with, whichever tab is open. juteBagIds and cocoon
  // serve to mark the rows.
  const { loads, tab, chosen, isScanning, ...choice } = useJuteBagsChoice(grade)
  // The scanner takes the place of either list, and it appears only once the load that codes are
  // looked up in is there. The key on the cocoons' Loaded keeps React from reusing the jute bags'
  // list for them, with its scroll position. A cocoon's row also passes on isAccepted, since a
  // refused cocoon flashes too, while a scanned bag flashes only if it was taken.
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title} onClose={() => onAnswer()} />
      <View style={styles.ways}>
        <SegmentedButtons buttons={copy.tabs} selectedValue={tab} onSelect={choice.turnTo} style={styles.tabs} />
        <RoundIconButton glyph="qrcode-scan" label="Scan QR code" isOn={isScanning} onPress={choice.toggleScanner} />
      </View>
      {isScanning ? (
        <Loaded load={choice.scannable} failedLabel={copy.failedToLoadLabel}>
          <QRScanner isActive onScan={choice.scan} style={styles.scanner} />
        </Loaded>
      ) : tab === AddJuteBagsTab.JuteBags ? (
        <Loaded load={loads.juteBags} failedLabel={copy.failedToLoadLabel}>
          {juteBags => (
            <ChoiceList
              items={juteBags}
              idOf={item => item.juteBagId}
              flash={choice.flash}
              hint={copy.noJuteBagsHint}
              renderRow={(item, flash) => (
                <SelectableRow
                  role="checkbox"
                  label={wrappableLabelNumber(item.labelNumber)}
                  middle={<Text variant="bodyMedium">{copy.weightValue(item.totalWeightInGrams)}</Text>}
                  detail={item.locationLabel}
                  isSelected={choice.juteBagIds.includes(item.juteBagId)}
                  flashNonce={flash?.nonce}
                  onPress={() => choice.toggleJuteBag(item.juteBagId)}
                />
              )}
            />
          )}
        </Loaded>
      ) : (
        <Loaded key={tab} load={loads.cocoons} failedLabel={copy.failedToLoadLabel}>
          {cocoons => (
            <ChoiceList
              items={cocoons}
              idOf={item => item.storage.id}
              flash={choice.flash}
              hint={copy.noCocoonsHint}
              renderRow={(item, flash) => (
                <SelectableRow
                  label={item.label}
                  detail={copy.cocoonValue(item.totalWeightInGrams, item.juteBags.length)}
                  isSelected={item === choice.cocoon}
                  flashNonce={flash?.nonce}
                  isAccepted={flash?.isAccepted}
                  onPress={() => choice.toggleCocoon(item)}
                />
              )}
            />
          )}
        </Loaded>
      )}
      <ErrorText error={choice.error} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCta} onPress={() => onAnswer()} />
        <CustomButton
          label={choice.cocoon ? copy.addCountCtaLabel(chosen.length) : copy.addSelectedCta}
          isDisabled={isScanning || chosen.length === 0}
          onPress={() => onAnswer({ juteBags: chosen })}
        />
      </ButtonRow>
    </View>
  )
}

const useAddJuteBagsDialogCopy = () => {
  const { weightValue, weightOrTonsValue } = useJuteBagLabels()
  // The tabs' values must be those of AddJuteBagsTab, as they are compared with the open tab and
  // handed to turnTo.
  return {
    title: t('hub.shipmentProgress.addJuteBags.title'),
    tabs: [
      { label: t('hub.shipmentProgress.addJuteBags.juteBagsTab'), value: AddJuteBagsTab.JuteBags },
      { label: t('hub.shipmentProgress.addJuteBags.cocoonsTab'), value: AddJuteBagsTab.Cocoons },
    ],
    noJuteBagsHint: t('hub.shipmentProgress.addJuteBags.noJuteBagsHint'),
    noCocoonsHint: t('hub.shipmentProgress.addJuteBags.noCocoonsHint'),
    failedToLoadLabel: t('hub.shipments.failedToLoadLabel'),
    weightValue,
    // The count covers all bags in the cocoon, also those that cannot be shipped, just as the
    // weight does.
    cocoonValue: (grams: number, count: number) =>
      t('hub.shipmentProgress.addJuteBags.cocoonValue', { weight: weightOrTonsValue(grams), count }),
    cancelCta: t('hub.shipmentProgress.addJuteBags.cancelCta'),
    addSelectedCta: t('hub.shipmentProgress.addJuteBags.addSelectedCta'),
    // Used only while a cocoon is chosen: one with two bags in it reads "Add 2 Jute Bags".
    addCountCtaLabel: (count: number) => t('hub.shipmentProgress.addJuteBags.addCountCta', { count }),
  }
}

/**
 * The form may shrink, and so may the list in it. On a low screen the list gives way, and the
 * buttons below it keep their place.
 */
const styles = StyleSheet.create({
  form: { flexShrink: 1, gap: styleTokens.spacing.sm },
  ways: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  tabs: { flex: 1 },
  scanner: { height: SCANNER_HEIGHT },
})
