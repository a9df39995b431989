/*
 * Takes a title, a grade and optional notes, registers a shipment from them and replaces the form
 * with the progress screen of that shipment. The entries live in local state until the button
 * hands them to create, which runs the registration through the screen guard. The id made during
 * the submission is kept in a ref, and the guard's callback reads it afterwards to know where to
 * go.
 */
import { StackActions, useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { GradeMark } from '@/app/components/batches'
import { useShipmentLabels } from '@/app/components/shipments'
import { ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { reasonOf } from '@/app/frame/refusals'
import { Screen, ScreenActions, ScreenScroll } from '@/app/frame/screen'
import { CustomButton, SegmentedButtons } from '@/app/kit/buttons'
import { TextField } from '@/app/kit/forms'
import { useCustomToast } from '@/app/kit/toasts'
import { FARM_HARVEST_GRADE_PREMIUM, type FarmHarvestGrade, FarmHarvestGrades } from '@/domain/kernel'
import { SHIPMENT_NOTES_MAX_LENGTH, SHIPMENT_TITLE_MAX_LENGTH, Shipment, ShipmentId } from '@/domain/processing'

/** Where a shipment begins, before anything is in it. */
export function NewShipmentScreen() {
  const copy = useNewShipmentScreenCopy()
  const [title, setTitle] = useState('')
  const [grade, setGrade] = useState<FarmHarvestGrade>(FARM_HARVEST_GRADE_PREMIUM)
  const [notes, setNotes] = useState('')
  const { guard, create } = useCreateShipment()
  // A title of spaces counts as empty and keeps the button off. Notes of spaces become undefined,
  // so they register as no notes rather than as an empty text.
  return (
    <Screen
      guard={guard}
      title={copy.headerTitle}
      footer={
        <ScreenActions>
          <CustomButton
            label={copy.createCtaLabel}
            isDisabled={title.trim() === ''}
            onPress={() => create({ grade, title: title.trim(), notes: notes.trim() || undefined })}
          />
        </ScreenActions>
      }
    >
      <ScreenScroll>
        <TextField
          label={copy.titleLabel}
          maxLength={SHIPMENT_TITLE_MAX_LENGTH}
          value={title}
          onChangeText={setTitle}
        />
        <View style={styles.grade}>
          <Text variant="bodyLarge">{copy.gradeLabel}</Text>
          <SegmentedButtons buttons={copy.grades} selectedValue={grade} onSelect={setGrade} style={styles.grades} />
        </View>
        <TextField
          label={copy.notesLabel}
          multiline
          maxLength={SHIPMENT_NOTES_MAX_LENGTH}
          value={notes}
          onChangeText={setNotes}
        />
      </ScreenScroll>
    </Screen>
  )
}

/** Registers a shipment and goes on to it. Back from there leads to where the form was opened. */
const useCreateShipment = () => {
  const navigation = useNavigation()
  const { showInfoToast } = useCustomToast()
  // A ref, since handleSubmit writes it and onSubmitted reads it later: state could hand the
  // callback the value of an older render.
  const created = useRef<ShipmentId>(undefined)
  const guard = useScreenGuard({
    isOnline: true,
    requestGeolocation: false,
    // When lost holds the new id the form stays open, with what was typed still in it, rather than
    // go on to a shipment under that id.
    onSubmitted(lost) {
      if (!created.current || lost.has(created.current)) return
      navigation.dispatch(StackActions.replace(ROUTES.HUB_SHIPMENT_PROGRESS, { shipmentId: created.current }))
    },
    onSubmitFailed: error => showInfoToast(t('hub.newShipment.failedToCreateLabel', { reason: reasonOf(error) })),
  })
  // The payload type is read off the second parameter of Shipment.register, so a change there
  // reaches the form through the type check.
  const create = (payload: Parameters<typeof Shipment.register>[1]) =>
    guard.handleSubmit(() => {
      // Made here, since the guard lets only the first press of two through.
      created.current = ShipmentId.generate()
      return Shipment.register(created.current, payload)
    })
  return { guard, create }
}

/**
 * Builds the grade buttons from FarmHarvestGrades, so a grade added there shows up here without a
 * change to the form.
 */
const useNewShipmentScreenCopy = () => {
  const { gradeValue } = useShipmentLabels()
  return {
    headerTitle: t('hub.newShipment.headerTitle'),
    titleLabel: t('hub.newShipment.titleLabel'),
    gradeLabel: t('hub.newShipment.gradeLabel'),
    grades: FarmHarvestGrades.map(value => ({
      value,
      label: gradeValue(value),
      icon: <GradeMark grade={value} size={16} />,
    })),
    notesLabel: t('hub.newShipment.notesLabel'),
    createCtaLabel: t('hub.newShipment.createCtaLabel'),
  }
}

const styles = StyleSheet.create({
  grade: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: styleTokens.spacing.md },
  grades: { flexGrow: 1, flexShrink: 1 },
})
