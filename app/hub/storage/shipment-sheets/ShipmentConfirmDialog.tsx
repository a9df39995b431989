/*
 * Asks for a last confirmation before a shipment is shipped or cancelled, in one bottom sheet that
 * serves both cases. The type in the controller's data picks the title and the label of the
 * confirm button; the rest of the sheet is the same for both. The form shows title, grade, notes
 * and totals, lets the notes be edited in place, and passes them up trimmed. Confirming resolves
 * with those notes, going back resolves with nothing, and the recording itself is left to the
 * caller.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { ShipmentGradeMark, useShipmentLabels } from '@/app/components/shipments'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { BottomSheet, type ModalController, SheetHeader, useHasStood, useModalController } from '@/app/kit/sheets'
import type { FarmHarvestGrade } from '@/domain/kernel'
import { ShipmentNotesField } from './ShipmentNotesField'

/**
 * The value and the type share one name, so a single import gives callers both
 * `ShipmentConfirmType.Ship` and the union 'ship' | 'cancel'.
 */
export const ShipmentConfirmType = { Ship: 'ship', Cancel: 'cancel' } as const
export type ShipmentConfirmType = (typeof ShipmentConfirmType)[keyof typeof ShipmentConfirmType]

type ShipmentConfirmDialogArgs = {
  type: ShipmentConfirmType
  notes: string
  title: string
  grade: FarmHarvestGrade
  juteBagsCount: number
  totalWeightInGrams: number
}
type Controller = ModalController<ShipmentConfirmDialogArgs, { notes: string }>

export const useShipmentConfirmDialogController = (): Controller => useModalController()

/** Shows what leaves, or what won't, before that is recorded. Answers with the notes, which can be changed on the way. */
export function ShipmentConfirmDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  // This hook has to stay above the early return, because React needs the same hooks in the same
  // order on each render. While there is no data the type is undefined, and the copy falls back to
  // that of Ship.
  const copy = useShipmentConfirmDialogCopy(data?.type)
  if (!data) return null
  const onBack = () => resolve()
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={onBack}>
      <SheetHeader title={copy.title} onBack={onBack} />
      <ConfirmForm key={opening} shipment={data} copy={copy} onConfirm={notes => resolve({ notes })} />
    </BottomSheet>
  )
}

/** Nothing takes either back. */
const READING_MS = 2_000

type ConfirmFormProps = {
  shipment: ShipmentConfirmDialogArgs
  copy: ReturnType<typeof useShipmentConfirmDialogCopy>
  onConfirm: (notes: string) => void
}

/**
 * The confirm button stays disabled until `useHasStood(READING_MS)` turns true, which leaves 2,000
 * ms to read before an answer counts. That hook is called inside the JSX but outside the
 * `isEditing` branch, so it runs on each render; moving it into a branch would break the order of
 * hooks.
 */
function ConfirmForm({ shipment, copy, onConfirm }: ConfirmFormProps) {
  const { colors } = useAppTheme()
  const { juteBagsValue } = useShipmentLabels()
  // Held here and not in the field, so the plain text and the input show the same draft and the
  // confirm button can read it whether or not it was edited.
  const [notes, setNotes] = useState(shipment.notes)
  // Goes from false to true and stays there for the life of this form; a new `opening` mounts the
  // form afresh and shows the notes as text again.
  const [isEditing, setIsEditing] = useState(false)
  return (
    <View style={styles.form}>
      <View style={styles.row}>
        <Text variant="headlineSmall" style={styles.wide}>
          {shipment.title}
        </Text>
        <ShipmentGradeMark grade={shipment.grade} />
      </View>
      {isEditing ? (
        <ShipmentNotesField autoFocus placeholder={copy.notesPlaceholder} value={notes} onChange={setNotes} />
      ) : (
        <View style={styles.row}>
          <Text variant="bodyLarge" style={[styles.wide, { color: colors.onSurfaceVariant }]}>
            {notes || copy.noNotesHint}
          </Text>
          <PillButton label={copy.editCta} onPress={() => setIsEditing(true)} />
        </View>
      )}
      <Text variant="titleMedium" style={styles.totals}>
        {juteBagsValue(shipment.juteBagsCount, shipment.totalWeightInGrams)}
      </Text>
      <CustomButton
        label={copy.confirmCta}
        isDisabled={!useHasStood(READING_MS)}
        onPress={() => onConfirm(notes.trim())}
      />
    </View>
  )
}

/**
 * The default covers undefined, the type before the sheet has data. Anything but Cancel gets the
 * texts for shipping, so a third type would need a case of its own here.
 */
const useShipmentConfirmDialogCopy = (type: ShipmentConfirmType = ShipmentConfirmType.Ship) => {
  const isCancel = type === ShipmentConfirmType.Cancel
  return {
    title: t(isCancel ? 'hub.shipmentProgress.confirm.cancelTitle' : 'hub.shipmentProgress.confirm.shipTitle'),
    confirmCta: t(isCancel ? 'hub.shipmentProgress.confirm.cancelShipmentCta' : 'hub.shipmentProgress.confirm.shipCta'),
    editCta: t('hub.shipmentProgress.confirm.editCta'),
    notesPlaceholder: t('hub.shipmentProgress.confirm.notesPlaceholder'),
    noNotesHint: t('hub.shipmentProgress.confirm.noNotesHint'),
  }
}

const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.normal },
  // Else a browser would not break a long word.
  wide: { flex: 1, minWidth: 0 },
  totals: { fontWeight: '700' },
})
