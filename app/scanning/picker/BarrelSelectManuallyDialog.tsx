import { type RefObject, useCallback, useEffect, useRef, useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type Barrels, type BarrelsRequest, usePagedBarrels } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useSentry } from '@/app/frame/crash-reports'
import { useSettled } from '@/app/frame/queries'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { CustomSwitch, LabelNumberSearch } from '@/app/kit/controls'
import { useHasRoomForTitle } from '@/app/kit/keyboard'
import { Spinner } from '@/app/kit/motion/Spinner'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { BARREL_RFID_TAG_STATUS_OK, type Barrel } from '@/domain/collection'
import { entityManager } from '@/domain/kernel'
import { type BarrelSelectManuallyDisplayMode, BarrelSelectManuallyList } from './BarrelSelectManuallyList'

export type BarrelSelectManuallyRequest = BarrelsRequest & {
  /** The barrels that the screen has already. */
  collected?: Barrels
  displayMode?: BarrelSelectManuallyDisplayMode
}

export const useBarrelSelectManuallyController = () => useModalController<BarrelSelectManuallyRequest, Barrel>()
type BarrelSelectManuallyController = ReturnType<typeof useBarrelSelectManuallyController>

/** Finds a barrel by its label when its tag can't be read, and answers with it. */
export function BarrelSelectManuallyDialog({ controller }: { controller: BarrelSelectManuallyController }) {
  const { data, opening, resolve } = controller
  return data && <BarrelPicker key={opening} controller={controller} request={data} onAnswer={resolve} />
}

type Choice = {
  barrel: Barrel
  /** What stood in the search field by then. */
  typed: string
  isTagDamaged: boolean
}

type BarrelPickerProps = {
  controller: BarrelSelectManuallyController
  request: BarrelSelectManuallyRequest
  onAnswer: (barrel?: Barrel) => void
}

function BarrelPicker({ controller: { ref, isOpen }, request, onAnswer }: BarrelPickerProps) {
  const copy = useBarrelSelectManuallyDialogCopy()
  const hasTitle = useHasRoomForTitle()
  const [search, setSearch] = useState('')
  const barrels = usePagedBarrels(isOpen ? request : undefined, search)
  const [choice, setChoice] = useState<Choice>()
  const typed = useRef('')
  const reportTagDamage = useReportTagDamage()
  const isAnswering = useRef(false)

  const find = useCallback((text: string) => {
    setSearch(text)
    // Nobody should take a barrel that they don't see any more. But who types its number may press it before the search
    // has begun.
    setChoice(current => (current?.typed === text && current.barrel.labelNumber.includes(text) ? current : undefined))
  }, [])
  const toggle = (barrel: Barrel) => {
    // The search is over, and what comes next lies under the keyboard's place.
    Keyboard.dismiss()
    const isChosen = barrel.id === choice?.barrel.id
    setChoice(isChosen ? undefined : { barrel, typed: typed.current, isTagDamaged: false })
  }
  const answer = async (chosen?: Choice) => {
    // A report takes a moment, in which nothing else may be answered.
    if (isAnswering.current) return
    isAnswering.current = true
    if (chosen?.isTagDamaged) await reportTagDamage(chosen.barrel)
    onAnswer(chosen?.barrel)
  }
  const cancel = () => void answer()

  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel} scrolls={false} disableDynamicSizing>
      <SheetHeader title={copy.titleLabel} style={!hasTitle && styles.hidden} />
      <Search placeholder={copy.labelNumberPlaceholder} typed={typed} onSearch={find} />
      <View style={styles.list}>
        {barrels.isReady ? (
          <BarrelSelectManuallyList {...request} barrels={barrels} selectedBarrel={choice?.barrel} onSelect={toggle} />
        ) : (
          <View style={styles.loading}>
            <Spinner />
            <Text variant="titleMedium">{copy.loadingLabel}</Text>
          </View>
        )}
      </View>
      {barrels.isReady && (
        <View style={styles.actions}>
          {choice?.barrel.rfidTagStatus === BARREL_RFID_TAG_STATUS_OK && (
            <CustomSwitch
              label={copy.reportTagDamageLabel}
              isSelected={choice.isTagDamaged}
              onPress={isTagDamaged => setChoice({ ...choice, isTagDamaged })}
            />
          )}
          <ButtonRow>
            <CustomButton label={copy.cancelLabel} variant="secondary" onPress={cancel} />
            <CustomButton label={copy.selectLabel} isDisabled={!choice} onPress={() => void answer(choice)} />
          </ButtonRow>
        </View>
      )}
    </BottomSheet>
  )
}

type SearchProps = {
  placeholder: string
  /** Gets the text as it stands. */
  typed: RefObject<string>
  /** Gets it once nobody types. */
  onSearch: (text: string) => void
}

/** Draws by itself what is typed, or each key would draw all rows anew. */
function Search({ placeholder, typed, onSearch }: SearchProps) {
  const [text, setText] = useState('')
  typed.current = text.trim()
  const search = useSettled(text.trim())
  useEffect(() => onSearch(search), [search, onSearch])
  return (
    <LabelNumberSearch inBottomSheet value={text} onChange={setText} placeholder={placeholder} style={styles.search} />
  )
}

/** Records it at once. The barrel can be taken all the same, so a failure is told and holds nobody up. */
const useReportTagDamage = () => {
  const { capture } = useSentry('BarrelSelectManuallyDialog')
  const { showErrorToast } = useCustomToast()
  return async (barrel: Barrel) => {
    const reported = await entityManager().do(() => barrel.markRfidTagDamaged())
    if (reported.isOk()) return
    capture(reported.error, { section: 'markRfidTagDamaged', barrelId: barrel.id })
    showErrorToast(t('general.barrelSelectManuallyDialog.tagDamageFailed'))
  }
}

const useBarrelSelectManuallyDialogCopy = () => ({
  titleLabel: t('general.barrelSelectManuallyDialog.title'),
  labelNumberPlaceholder: t('general.barrelSelectManuallyDialog.labelNumberPlaceholder'),
  loadingLabel: t('general.barrelSelectManuallyDialog.loadingLabel'),
  reportTagDamageLabel: t('general.barrelSelectManuallyDialog.reportTagDamage'),
  cancelLabel: t('general.barrelSelectManuallyDialog.cancelButton'),
  selectLabel: t('general.barrelSelectManuallyDialog.selectButton'),
})

const styles = StyleSheet.create({
  // It still names the sheet for screen readers.
  hidden: { display: 'none' },
  search: { marginTop: styleTokens.spacing.sm, marginBottom: styleTokens.spacing.normal },
  list: { flex: 1 },
  loading: { margin: 'auto', alignItems: 'center', gap: styleTokens.spacing.normal },
  actions: { gap: styleTokens.spacing.sm, paddingTop: styleTokens.spacing.normal },
})
