/*
 * Shows the buttons in their plain, loading and disabled forms, and below them the controls for
 * choosing one of several values. The buttons have no handlers. Each choice is controlled from
 * here: the component gets the selected value and hands a new one to a state setter.
 */
import { useState } from 'react'
import {
  BackButton,
  CustomButton,
  FilterChips,
  RoundedButton,
  SegmentedButtons,
  ToggleButtons,
} from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { StarIcon, WarningIcon } from '@/app/kit/icons'
import { Spinner } from '@/app/kit/motion/Spinner'
import { Row, Section } from './Section'

/**
 * The first chip has no value. It matches the initial state of place, which is undefined, so no
 * filter and the All chip are the same thing.
 */
const PLACES = [
  { label: 'All' },
  { label: 'At farmer', value: 'farmer' },
  { label: 'In transit', value: 'transit' },
  { label: 'At the facility', value: 'facility' },
]
const GRADES = [
  { label: 'Premium', value: 'premium', icon: <StarIcon width={16} height={16} /> },
  { label: 'Domestic', value: 'domestic', icon: <WarningIcon width={16} height={16} /> },
]

export function ButtonPieces() {
  const [place, setPlace] = useState<string>()
  // Must be one of the values in GRADES, or the segmented buttons start with none of them
  // selected.
  const [grade, setGrade] = useState('premium')
  // Both groups of toggle buttons share this value. They have 'filled' and 'dirty' in common, so
  // pressing Finished also selects Dirty above. 'empty' exists only in the first group: pressing
  // Empty leaves the second with no matching button.
  const [view, setView] = useState('filled')
  return (
    <>
      <Section title="Buttons">
        <CustomButton label="Confirm Pickup" />
        <ButtonRow>
          <CustomButton label={'Scan\nas Empty'} variant="secondary" />
          <CustomButton label="Cancel" />
        </ButtonRow>
        <ButtonRow>
          <CustomButton label="Confirm" isLoading />
          <CustomButton label="Confirm" isLoading isDisabled />
        </ButtonRow>
        <CustomButton label="Confirm Return" isDisabled />
        <Row>
          <RoundedButton label="Log in" />
          <RoundedButton label="Log in" isDisabled />
        </Row>
        <Row>
          <BackButton label="Back to log in" />
          <Spinner />
          <Spinner size={28} />
        </Row>
      </Section>
      <Section title="Choices">
        <FilterChips chips={PLACES} selected={place} onSelect={setPlace} />
        <SegmentedButtons buttons={GRADES} selectedValue={grade} onSelect={setGrade} />
        <ToggleButtons
          buttons={[
            { label: 'Empty', value: 'empty', count: 0 },
            { label: 'Filled', value: 'filled', count: 12 },
            { label: 'Dirty', value: 'dirty', count: 3 },
          ]}
          selectedValue={view}
          onSelect={setView}
        />
        <ToggleButtons
          buttons={[
            { label: 'In progress', value: 'filled' },
            { label: 'Finished', value: 'dirty' },
          ]}
          selectedValue={view}
          onSelect={setView}
        />
      </Section>
    </>
  )
}
