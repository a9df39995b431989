import { useState } from 'react'
import { Text } from 'react-native-paper'
import { useAppTheme } from '@/app/core/theme'
import { CustomProgressBar, CustomSwitch, MenuItem, SearchButton, Stepper, VerticalStepper } from '@/app/kit/controls'
import { InfoPanel } from '@/app/kit/controls/InfoPanel'
import { LabelNumberSearch } from '@/app/kit/controls/label-number-search'
import { WifiIcon } from '@/app/kit/icons'
import { Section } from './Section'

export function ControlPieces() {
  const { colors } = useAppTheme()
  const [isSealed, setIsSealed] = useState(true)
  const [label, setLabel] = useState('')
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
        <LabelNumberSearch value="1024" onChange={setLabel} placeholder="Label Number" />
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
