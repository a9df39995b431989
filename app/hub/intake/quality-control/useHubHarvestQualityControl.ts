/*
 * Holds the state of the quality form and leads it from input to submission. Two choices, for all
 * and for the marked barrels, become decisions on each render. finish shows their counts in the
 * confirmation dialog and submits them through useHarvestDecision after a yes.
 */
import { useState } from 'react'
import { ROUTES, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import type { Barrel } from '@/domain/collection'
import { useHarvestDecision } from '../harvest-decision'
import { ConfirmationDialogResult, useConfirmationDialogController } from './ConfirmationDialog'
import {
  countBarrelsByStatus,
  decisionOf,
  finishQualityControl,
  NO_CHOICE,
  type QualityChoice,
} from './qualityDecision'

const ensureIsUndecided = (barrel: Barrel) => barrel.ensureQualityControlNeeded()

const useQualityChoice = () => {
  const [choice, setChoice] = useState(NO_CHOICE)
  // Merges into the current state and not the rendered one, so two changes in a row both survive.
  const change = (changed: Partial<QualityChoice>) => setChoice(current => ({ ...current, ...changed }))
  return { choice, change }
}

export const useHubHarvestQualityControl = () => {
  const { farmHarvestId } = useRouteParams(ROUTES.HUB_HARVEST_QUALITY_CONTROL)
  const confirmation = useConfirmationDialogController()
  // Paused for as long as the confirmation is open.
  const decision = useHarvestDecision({ farmHarvestId, ensureIsUndecided, isPaused: confirmation.isOpen })
  const { barrelsCount = 0, markedIds } = decision
  const forAll = useQualityChoice()
  const forMarked = useQualityChoice()

  const main = decisionOf(forAll.choice)
  const separate = decisionOf(forMarked.choice)
  // The separate decision is required only once a barrel is marked.
  const isComplete = main !== undefined && (markedIds.length === 0 || separate !== undefined)

  const finish = async () => {
    if (!main || !isComplete) return
    // A separate choice filled in without any marked barrels is left out, so it neither counts nor
    // gets recorded.
    const marked = separate && markedIds.length > 0 ? { barrelIds: markedIds, decision: separate } : undefined
    const answer = await confirmation.open(countBarrelsByStatus(barrelsCount, { main, marked }))
    if (answer !== ConfirmationDialogResult.Confirm) return
    // Uses the same main and marked that were counted before the wait, so what is submitted is
    // what the dialog showed.
    decision.submit(harvest => finishQualityControl(harvest, { main, marked }))
  }

  return {
    copy: {
      title: t('hub.qualityControl.headerTitle'),
      hint: t('hub.qualityControl.harvestQualityControl.hint'),
      confirmLabel: t('hub.qualityControl.harvestQualityControl.cta'),
    },
    switchLabel: t('hub.qualityControl.harvestQualityControl.switchLabel'),
    decision,
    forAll,
    forMarked,
    isComplete,
    finish,
    confirmation,
  }
}
