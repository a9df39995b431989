/*
 * Lets somebody choose whether the simulated handset has an exact, a rough, a missing or a
 * forbidden position. A press changes the handset's shared position object, and the selected chip
 * is worked out again from that object's state, so the chips keep no state of their own.
 */
import { useSyncExternalStore } from 'react'
import { isGeolocationPrecise } from '@/app/frame/positioning/location'
import { FilterChips } from '@/app/kit/buttons'
import type { SimulatedHandset } from '@/app/platform/simulated/handset'
import { Part, type PartProps } from './Part'

type Position = SimulatedHandset['position']

const PLACES: Record<string, (position: Position) => void> = {
  Exact: position => position.moveTo({ accuracy: 8 }),
  Rough: position => position.moveTo({ accuracy: 35 }),
  None: position => position.lose(),
}
const DENIED = 'Denied'
const CHIPS = [...Object.keys(PLACES), DENIED].map(label => ({ label, value: label }))

/**
 * A refusal outranks the place, so a known place still shows as Denied while it is not allowed.
 */
const chosen = ({ place, isAllowed }: ReturnType<Position['current']>) => {
  if (!isAllowed) return DENIED
  if (!place) return 'None'
  return isGeolocationPrecise(place.accuracy) ? 'Exact' : 'Rough'
}

export function PositionPart({ handset: { position } }: PartProps) {
  const state = useSyncExternalStore(position.subscribe, position.current)
  const choose = (choice = DENIED) => {
    // Clearing the chip counts as Denied, which has no entry in PLACES, so the optional call is
    // skipped for it.
    position.allow(choice !== DENIED)
    PLACES[choice]?.(position)
  }
  return (
    <Part title="Position">
      <FilterChips chips={CHIPS} selected={chosen(state)} onSelect={choose} />
    </Part>
  )
}
