/*
 * Holds the supervisor's choices for an escalated harvest and turns them into one command.
 * useHarvestDecision supplies the harvest, the scanned barrels and the submission, while this hook
 * adds the grade and two notes. On resolve these become a main resolution and, if barrels are
 * marked, a separate domestic one, which decideOnHarvest records together.
 */
import { useState } from 'react'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import type { Barrel, FarmHarvest } from '@/domain/collection'
import type { ResultAsync } from '@/domain/kernel'
import { FARM_HARVEST_GRADE_DOMESTIC, FARM_HARVEST_GRADE_PREMIUM, type FarmHarvestGrade } from '@/domain/kernel'
import { useHarvestDecision } from '../harvest-decision'
import { type Decisions, decideOnHarvest } from '../harvest-decision/decideOnHarvest'

type Resolution = { grade: FarmHarvestGrade; note: string }

/**
 * A note of blanks only is sent as undefined, not as an empty string.
 */
const payloadOf = ({ grade, note }: Resolution) => ({ grade, note: note.trim() || undefined })

/** Ends the doubts about a harvest: it goes on to ferment, as cocoa of this grade. */
const resolveEscalation = (harvest: FarmHarvest, resolutions: Decisions<Resolution>): ResultAsync<unknown> =>
  decideOnHarvest(harvest, resolutions, {
    // Also used when every barrel is marked. The resolution is then the separate one, and the main
    // one is not applied.
    takeOnAll: (controller, resolution) => controller.resolveEscalation(payloadOf(resolution)),
    // decideOnHarvest generates newId for the harvest split off, and afterwards applies the main
    // resolution to the rest.
    takeOnSome: (controller, resolution, newId, barrelIds) =>
      controller.resolveEscalationSomeBarrels(newId, barrelIds, payloadOf(resolution)),
  })

/**
 * Refuses a scanned barrel that is no longer escalated.
 */
const ensureIsUndecided = (barrel: Barrel) => barrel.ensureIsEscalated()

export const useHubEscalationResolve = () => {
  const { farmHarvestId } = useRouteParams(ROUTES.HUB_ESCALATION_RESOLVE)
  const decision = useHarvestDecision({ farmHarvestId, ensureIsUndecided })
  // Undefined until a card is pressed. Until then the confirm button is disabled and resolve does
  // nothing.
  const [grade, setGrade] = useState<FarmHarvestGrade>()
  const [note, setNote] = useState('')
  const [separateNote, setSeparateNote] = useState('')

  // Single barrels can be marked for domestic sale only while the rest is premium.
  const isPremium = grade === FARM_HARVEST_GRADE_PREMIUM
  // Choosing domestic after marking two barrels gives an empty list here, but the marks stay in
  // decision and count again if premium is chosen.
  const barrelIds = isPremium ? decision.markedIds : []

  const resolve = () => {
    if (!grade) return
    const separate: Resolution = { grade: FARM_HARVEST_GRADE_DOMESTIC, note: separateNote }
    // With five barrels and two marked, those two go domestic with separateNote and three go
    // premium with note. With none marked this is undefined, so the harvest is decided on as a
    // whole.
    const marked = barrelIds.length > 0 ? { barrelIds, decision: separate } : undefined
    decision.submit(harvest => resolveEscalation(harvest, { main: { grade, note }, marked }))
  }

  return {
    copy: {
      title: t('hub.escalationResolve.headerTitle'),
      hint: t('hub.escalationResolve.hint'),
      confirmLabel: t('hub.escalationResolve.cta'),
    },
    switchLabel: t('hub.escalationResolve.switchLabel'),
    decision,
    grade,
    setGrade,
    // Before a grade is chosen, barrels that were scanned already must be seen too.
    canMark: isPremium || (!grade && decision.hasListed),
    notes: { value: note, onChangeText: setNote },
    separateNotes: { value: separateNote, onChangeText: setSeparateNote },
    resolve,
  }
}
