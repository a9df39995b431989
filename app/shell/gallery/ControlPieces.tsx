/*
 * Shows progress displays, and below them fields, switches and menu entries. Some fields have a
 * fixed value and only show a look, such as an error or a unit, while others are controlled by
 * state. Part of that state is shared on purpose between several controls, so using one of them
 * changes another.
 */
import { useState } from 'react'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'
import {
  CustomProgressBar,
  CustomSwitch,
  InfoPanel,
  LabelNumberSearch,
  MenuItem,
  SearchButton,
  SearchField,
  Stepper,
  VerticalStepper,
} from '@/app/kit/controls'
import { TextField } from '@/app/kit/forms'
import { WifiIcon } from '@/app/kit/icons'
import { Row, Section } from './Section'

export function ControlPieces() {
  const { colors } = useAppTheme()
  // Drives two switches in opposite senses. It starts true, so the seal switch is on and the one
  // for small barrels off. That second switch shows !isSealed and must negate again when it
  // writes: a press that hands over true stores false, which turns the first one off.
  const [isSealed, setIsSealed] = useState(true)
  // Shared by the label search and the numeric field, so what is typed in one appears in the
  // other. The name search writes here too, although the text it shows is fixed.
  const [label, setLabel] = useState('')
  const [notes, setNotes] = useState('')
  // The two bars cover both sides of the limit: 12 of 40 is 30 percent, and 45 of 40 goes past the
  // maximum. Of the three vertical steps, the first has content and its own colours, the second
  // only a date, and the last neither, so each optional part is also seen absent.
  return (
    <>
      <Section title="Progress">
        <CustomProgressBar currentValue={12} maxValue={40} label="L" width={300} />
        <CustomProgressBar currentValue={45} maxValue={40} width={300} />
        <Stepper totalSteps={3} currentStep={2} />
        <VerticalStepper
          steps={[
            {
              key: 'created',
              label: 'In fermentation',
              trailingLabel: '12 May 2025',
              content: <Text variant="bodyMedium">Tumbler 7, 1450 L from 9 farmers</Text>,
              colors: { background: colors.tertiaryContainer, foreground: colors.onTertiaryContainer },
            },
            { key: 'drying', label: 'Drying', trailingLabel: '18 May 2025' },
            { key: 'bagged', label: 'Bagged' },
          ]}
        />
      </Section>
      <Section title="Fields and menus">
        <SearchButton label="Search by name" />
        <LabelNumberSearch value={label} onChange={setLabel} placeholder="Label Number" />
        <SearchField value="Kofi" onChange={setLabel} placeholder="Search by name" />
        <TextField label="Title" value="May, second half" error="A shipment has this title already" />
        <TextField placeholder="Number" inputMode="numeric" maxLength={4} value={label} onChangeText={setLabel} />
        <Row>
          <TextField
            aria-label="Gross weight"
            inputMode="decimal"
            unit="kg"
            value="64.5"
            isDense
            style={{ width: 120 }}
          />
          <TextField placeholder="Moisture Level" inputMode="decimal" unit="%" value="" style={{ flex: 1 }} />
        </Row>
        <TextField placeholder="Shipment notes" multiline value={notes} onChangeText={setNotes} />
        <CustomSwitch label="Seal the jute bag" isSelected={isSealed} onPress={setIsSealed} />
        <CustomSwitch label="Only small barrels" isSelected={!isSealed} onPress={value => setIsSealed(!value)} />
        <CustomSwitch label="Can't be changed now" isSelected isDisabled />
        <MenuItem icon={<WifiIcon color={colors.onSurface} />} label="NFC Tags" />
        <InfoPanel
          title="Notes"
          icon="note-text-outline"
          actionLabel="Add note"
          onActionPress={() => {}}
          footerLabel="View all notes (3)"
          onFooterPress={() => {}}
        >
          <Text variant="bodyMedium">Turned twice today. Smells of acid, as it should on the third day.</Text>
        </InfoPanel>
      </Section>
    </>
  )
}
