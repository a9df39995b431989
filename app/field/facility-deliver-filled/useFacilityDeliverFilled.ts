/*
 * Lets a driver pick signed notes and delivers all their barrels in one go. The filled barrels in
 * the car are grouped by source, sources with a note become rows, and the ticked ids decide both
 * the totals and what is delivered. A refusal is traced back to the farmer whose note caused it.
 */
import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { useBarrelsInCar } from '@/app/components/barrels/useBarrelsInCar'
import { t } from '@/app/core/texts'
import { tellThatNothingWasSaved, useScreenGuard } from '@/app/frame/guard'
import { allOf, useCurrentFacility } from '@/app/frame/queries'
import { refusedBecause } from '@/app/frame/refusals'
import { BarrelSourceType, BarrelsSourceContext, useBarrelsSources } from '@/app/scanning/sources'
import {
  BARREL_CONTENTS_STATUS_DIRTY,
  BARREL_CONTENTS_STATUS_EMPTY,
  BARREL_CONTENTS_STATUS_FILLED,
  type Barrel,
  BarrelCollection,
  BarrelDomainError,
  deliverGrnsToFacility,
  FarmHarvestDomainError,
} from '@/domain/collection'
import type { EntityId } from '@/domain/kernel'
import { useGoOnDelivering } from '../facility-deliver/useGoOnDelivering'

const FILLED = [BARREL_CONTENTS_STATUS_FILLED] as const
const WITHOUT_COCOA = [BARREL_CONTENTS_STATUS_EMPTY, BARREL_CONTENTS_STATUS_DIRTY] as const

/** The way of signed harvests from the driver's car to the facility. What nobody has signed for stays in the car. */
export const useFacilityDeliverFilled = () => {
  const { facilityLabel } = useCurrentFacility()
  const goOn = useGoOnDelivering(WITHOUT_COCOA)
  // A ref, because a confirm from an earlier render must see the change at once; state would reach
  // it only after the next render. It is set before goOn, which still has to count barrels before
  // it navigates.
  const isDelivered = useRef(false)
  const guard = useScreenGuard({
    isOnline: true,
    onSubmitted() {
      isDelivered.current = true
      void goOn()
    },
    // nameFarmer is declared further down, which works because this callback runs only after a
    // submit, when the render is over.
    onSubmitFailed: error => tellThatNothingWasSaved(nameFarmer(error)),
  })
  const car = useBarrelsInCar({ isOnline: true, runWhen: useIsFocused() })
  const sources = useBarrelsSources({
    barrels: car.hasAnswer ? car.result : undefined,
    contentStatusGroups: FILLED,
    context: BarrelsSourceContext.BarrelsInCar,
  })

  const [ticked, setTicked] = useState<readonly EntityId[]>([])
  // With A and B ticked, toggling A leaves B, and toggling C gives A, B, C.
  const toggle = (grnId: EntityId) =>
    setTicked(ticked.includes(grnId) ? ticked.filter(id => id !== grnId) : [...ticked, grnId])
  // A source that is no farmer, or a farmer without a note id, yields an empty array and so drops
  // out of the rows.
  const notes = (sources.barrelSourceSets.get(BARREL_CONTENTS_STATUS_FILLED)?.sources ?? []).flatMap(source => {
    const grnId = source.group.type === BarrelSourceType.Farmer ? source.group.grnId : undefined
    return grnId ? [{ grnId, source, isSelected: ticked.includes(grnId), toggle: () => toggle(grnId) }] : []
  })
  // A note that somebody else has delivered meanwhile is ticked no more.
  const selected = notes.filter(({ isSelected }) => isSelected)
  /** Of several notes, people must know which one to leave out. */
  const nameFarmer = (cause: Error): Error => {
    // Only ticked notes are searched, since no others were sent. An error that fits none of their
    // barrels, or a farmer without a name, is passed on unchanged.
    const refused = selected.find(({ source: { subgroups } }) =>
      subgroups.some(({ barrels }) => barrels.exportArray().some(barrel => isAbout(cause, barrel))),
    )
    const group = refused?.source.group
    const farmer = group?.type === BarrelSourceType.Farmer && group.farmer?.name.getFullName()
    return farmer ? refusedBecause(t('facility.deliverFilled.refusedError', { farmer }), cause) : cause
  }
  // Without the length check an empty list would count as fully selected, as zero equals zero.
  const isAllSelected = notes.length > 0 && selected.length === notes.length

  return {
    copy: {
      title: t('facility.deliverFilled.headerTitle'),
      subtitle: facilityLabel,
      hint: t('facility.deliverFilled.hint'),
      selectAll: t('facility.deliverFilled.selectAll'),
      confirmLabel: t('facility.deliverFilled.confirmCta'),
    },
    guard,
    load: allOf(car, sources),
    notes,
    isAllSelected,
    // With one of three notes ticked this ticks all three; a second press clears them.
    toggleAll: () => setTicked(isAllSelected ? [] : notes.map(({ grnId }) => grnId)),
    barrels: new BarrelCollection(
      selected.flatMap(({ source }) => source.subgroups.flatMap(({ barrels }) => barrels.exportArray())),
    ),
    confirm() {
      // A finger that is still on the button must not deliver what is at the facility.
      if (!isDelivered.current) guard.handleSubmit(() => deliverGrnsToFacility(selected.map(({ grnId }) => grnId)))
    },
  }
}

/**
 * A barrel error is matched by barrel id, a harvest error by harvest id, so any barrel of that
 * harvest finds the note. Other errors match nothing.
 */
const isAbout = (error: Error, { id, farmHarvestId }: Barrel): boolean =>
  error instanceof BarrelDomainError
    ? error.barrelId === id
    : error instanceof FarmHarvestDomainError && error.farmHarvestId === farmHarvestId
