/*
 * Lets a person choose where a bag goes, from a list or by scanning a code. The state of that
 * choice, from the open tab to the scanner and its error, comes from useMoveChoice; the form draws
 * it and turns the buttons into an answer. While the scanner is on, it takes the place of the tabs
 * and the list, and moving is disabled. The answer has three shapes: nothing when cancelled, an
 * empty object for the greenhouse, and an object with a storage otherwise.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { RoundIconButton } from '@/app/kit/buttons/RoundIconButton'
import { ErrorText } from '@/app/kit/forms'
import { QRScanner } from '@/app/kit/scanner'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { JuteBag, JuteBagsStorage } from '@/domain/processing'
import { MoveTargetTabs } from './MoveTargetTabs'
import { StorageList } from './StorageList'
import { GREENHOUSE, useMoveChoice } from './useMoveChoice'

type MoveJuteBagDialogArgs = {
  juteBag: JuteBag
  labelNumber: string
  currentLocationLabel: string
  /**
   * Handed to useMoveChoice as it is; the caller decides whether this bag may go into a cocoon.
   */
  allowCocoon: boolean
}
/** Without a storage the bag goes back to the greenhouse. */
type MoveJuteBagDialogResult = { storage?: JuteBagsStorage }
type Controller = ModalController<MoveJuteBagDialogArgs, MoveJuteBagDialogResult>

export const useMoveJuteBagDialogController = (): Controller => useModalController()

/** Answers with the place to which a jute bag goes. */
export function MoveJuteBagDialog({ controller }: { controller: Controller }) {
  // The sheet's own scrolling is turned off because the list of storages scrolls inside the form.
  return (
    <FormSheet controller={controller} scrolls={false}>
      {(data, onAnswer) => <MoveForm {...data} onAnswer={onAnswer} />}
    </FormSheet>
  )
}

/**
 * Calling onAnswer without an argument means cancelled, while an empty object means the
 * greenhouse. Callers have to check for undefined before they look at the storage, or a cancelled
 * move would read as a move to the greenhouse.
 */
type MoveFormProps = MoveJuteBagDialogArgs & { onAnswer: (result?: MoveJuteBagDialogResult) => void }

const SCANNER_HEIGHT = 260
/**
 * An upper limit only: the list can be lower, both when it is short and when the sheet lacks room.
 */
const STORAGES_MAX_HEIGHT = 260

function MoveForm({ juteBag, labelNumber, currentLocationLabel, allowCocoon, onAnswer }: MoveFormProps) {
  const styles = getStyles(useAppTheme())
  const copy = useMoveJuteBagDialogCopy()
  // Everything besides these three stays together in choice, which is also spread into
  // StorageList. A field added to the hook's return value therefore reaches the list as a prop
  // too.
  const { tab, selected, isScanning, ...choice } = useMoveChoice(juteBag, allowCocoon)
  // The greenhouse is a tab without a list, so it needs no selected storage before the bag can be
  // moved.
  const isGreenhouse = tab === GREENHOUSE
  // The error stands outside the switch between scanner and list, so it shows in either mode. The
  // move button needs the scanner to be off and, on a storage tab, a selected storage. On the
  // greenhouse tab the answer is an empty object even if a storage is still selected.
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title(labelNumber)} onBack={() => onAnswer()} />
      <View style={styles.location}>
        <Text variant="bodyLarge" style={styles.muted}>
          {copy.currentLocation}
        </Text>
        <Text variant="bodyLarge" style={styles.current}>
          {currentLocationLabel}
        </Text>
      </View>
      <View style={styles.moveTo}>
        <Text variant="bodyLarge" style={styles.moveToLabel}>
          {copy.moveToLabel}
        </Text>
        <RoundIconButton glyph="qrcode-scan" label="Scan QR code" isOn={isScanning} onPress={choice.toggleScanner} />
      </View>
      {isScanning ? (
        <QRScanner isActive onScan={choice.scan} style={styles.scanner} />
      ) : (
        <>
          <MoveTargetTabs tabs={choice.tabs} selected={tab} onSelect={choice.setTab} />
          {isGreenhouse ? (
            <Text variant="bodyLarge" style={styles.hint}>
              {copy.greenhouseHint}
            </Text>
          ) : (
            <ScrollView style={styles.storages}>
              <StorageList type={tab} selected={selected} {...choice} />
            </ScrollView>
          )}
        </>
      )}
      <ErrorText error={choice.error} />
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCta} onPress={() => onAnswer()} />
        <CustomButton
          label={copy.moveCta}
          isDisabled={isScanning || (!isGreenhouse && !selected)}
          onPress={() => onAnswer(isGreenhouse ? {} : { storage: selected })}
        />
      </ButtonRow>
    </View>
  )
}

const useMoveJuteBagDialogCopy = () => ({
  title: (labelNumber: string) => t('general.juteBags.moveJuteBag.title', { labelNumber }),
  currentLocation: t('general.juteBags.moveJuteBag.currentLocation'),
  moveToLabel: t('general.juteBags.moveJuteBag.moveToLabel'),
  greenhouseHint: t('general.juteBags.moveJuteBag.greenhouseHint'),
  cancelCta: t('general.juteBags.moveJuteBag.cancelCta'),
  moveCta: t('general.juteBags.moveJuteBag.moveCta'),
})

/**
 * The form and the list may both shrink, so in a low sheet the list gives way before the buttons
 * are pushed out. Setting flexGrow to 0 undoes the default growth of a ScrollView, and a short
 * list takes just the height of its content.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    form: { flexShrink: 1, gap: styleTokens.spacing.sm },
    location: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      gap: styleTokens.spacing.sm,
      paddingTop: styleTokens.spacing.normal,
      borderTopWidth: 1,
      borderColor: colors.outlineVariant,
    },
    muted: { color: colors.onSurfaceVariant },
    current: { fontWeight: '700' },
    moveTo: { flexDirection: 'row', alignItems: 'center' },
    moveToLabel: { flex: 1 },
    scanner: { height: SCANNER_HEIGHT },
    storages: { flexGrow: 0, flexShrink: 1, maxHeight: STORAGES_MAX_HEIGHT },
    hint: { paddingVertical: styleTokens.spacing.xl, textAlign: 'center', color: colors.onSurfaceVariant },
  })
