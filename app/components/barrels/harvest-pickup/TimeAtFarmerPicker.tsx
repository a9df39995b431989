import { useState } from 'react'
import { t } from '@/app/core/texts'
import { Wheels } from '@/app/kit/pickers'

type TimeAtFarmerPickerProps = {
  initialHours: number
  /** Gets the whole hours of both wheels whenever one of them was turned. */
  onTimeChange: (hours: number) => void
}

const DAYS = [0, 1, 2, 3, 4, 5, 6]
const HOURS = [0, 4, 8, 12, 16, 20]
const STEP = 4
const LONGEST = 6 * 24 + 20

/** The days and hours on the wheels that come closest. */
export const toDaysAndHours = (hours: number) => {
  const nearest = Math.round(Math.min(LONGEST, Math.max(0, hours)) / STEP) * STEP
  return { days: Math.floor(nearest / 24), hours: nearest % 24 }
}

/** Asks how long the cocoa has been waiting. */
export function TimeAtFarmerPicker({ initialHours, onTimeChange }: TimeAtFarmerPickerProps) {
  const [time, setTime] = useState(() => toDaysAndHours(initialHours))
  const turn = (turned: Partial<typeof time>) => {
    const next = { ...time, ...turned }
    setTime(next)
    onTimeChange(next.days * 24 + next.hours)
  }
  return (
    <Wheels
      wheels={[
        {
          label: t('field.harvestPickupDialog.daysLabel'),
          values: DAYS,
          selectedValue: time.days,
          onSelect: days => turn({ days }),
        },
        {
          label: t('field.harvestPickupDialog.hoursLabel'),
          values: HOURS,
          selectedValue: time.hours,
          onSelect: hours => turn({ hours }),
        },
      ]}
    />
  )
}
