import { useCallback, useEffect, useRef, useState } from 'react'
import { Keyboard, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type Barrels, type BarrelsRequest, usePagedBarrels } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useSentry } from '@/app/frame/crash-reports'
import { useSettled } from '@/app/frame/queries'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { CustomSwitch, LabelNumberSearch } from '@/app/kit/controls'
import { useKeyboardInset } from '@/app/kit/keyboard'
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

/** What lies above the keyboard must be higher than this, or the title takes the room of the first barrels. */
const HEIGHT_WITH_TITLE = 420

type BarrelPickerProps = {
  controller: BarrelSelectManuallyController
  request: BarrelSelectManuallyRequest
  onAnswer: (barrel?: Barrel) => void
}

function BarrelPicker({ controller: { ref, isOpen }, request, onAnswer }: BarrelPickerProps) {
  const copy = useBarrelSelectManuallyDialogCopy()
  const { height } = useWindowDimensions()
  const { keyboardInset } = useKeyboardInset()
  const hasTitle = height - keyboardInset > HEIGHT_WITH_TITLE
  const [search, setSearch] = useState('')
  const barrels = usePagedBarrels(isOpen ? request : undefined, search)
  const [selected, setSelected] = useState<Barrel>()
  const [isTagDamaged, setIsTagDamaged] = useState(false)
  const reportTagDamage = useReportTagDamage()
  const isAnswering = useRef(false)

  const find = useCallback((text: string) => {
    setSearch(text)
    // The new rows may lack the chosen one, and nobody should take a barrel that they don't see.
    setSelected(undefined)
    setIsTagDamaged(false)
  }, [])
  const toggle = (barrel: Barrel) => {
    // The search is over, and what comes next lies under the keyboard's place.
    Keyboard.dismiss()
    setIsTagDamaged(false)
    setSelected(barrel.id === selected?.id ? undefined : barrel)
  }
  const answer = async (barrel?: Barrel) => {
    // A report takes a moment, in which nothing else may be answered.
    if (isAnswering.current) return
    isAnswering.current = true
    if (barrel && isTagDamaged) await reportTagDamage(barrel)
    onAnswer(barrel)
  }
  const cancel = () => void answer()

  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel} scrolls={false} disableDynamicSizing>
      <SheetHeader title={copy.titleLabel} style={!hasTitle && styles.hidden} />
      <Search placeholder={copy.labelNumberPlaceholder} onSearch={find} />
      <View style={styles.list}>
        {barrels.isReady ? (
          <BarrelSelectManuallyList {...request} barrels={barrels} selectedBarrel={selected} onSelect={toggle} />
        ) : (
          <View style={styles.loading}>
            <Spinner />
            <Text variant="titleMedium">{copy.loadingLabel}</Text>
          </View>
        )}
      </View>
      {barrels.isReady && (
        <View style={styles.actions}>
          {selected?.rfidTagStatus === BARREL_RFID_TAG_STATUS_OK && (
            <CustomSwitch label={copy.reportTagDamageLabel} isSelected={isTagDamaged} onPress={setIsTagDamaged} />
          )}
          <ButtonRow>
            <CustomButton label={copy.cancelLabel} variant="secondary" onPress={cancel} />
            <CustomButton label={copy.selectLabel} isDisabled={!selected} onPress={() => void answer(selected)} />
          </ButtonRow>
        </View>
      )}
    </BottomSheet>
  )
}

/** Keeps what is typed to itself, or each key would draw all rows anew. */
function Search({ placeholder, onSearch }: { placeholder: string; onSearch: (text: string) => void }) {
  const [typed, setTyped] = useState('')
  const search = useSettled(typed.trim())
  useEffect(() => onSearch(search), [search, onSearch])
  return (
    <LabelNumberSearch
      inBottomSheet
      value={typed}
      onChange={setTyped}
      placeholder={placeholder}
      style={styles.search}
    />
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
