/*
 * Lets a supervisor settle an escalated harvest and sends everybody else back to the hub's home.
 * The outer component only checks the role; the inner one holds the form, so its hook starts no
 * loading or scanning for other users. The form's state comes from useHubEscalationResolve, and
 * HarvestDecisionScreen supplies the frame and the confirm button around it.
 */
import { useEffect } from 'react'
import { ScanList, WhichWeight } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { TextField } from '@/app/kit/forms'
import { FARM_HARVEST_GRADE_DOMESTIC } from '@/domain/kernel'
import { HarvestDecisionScreen, MarkingSwitch } from '../harvest-decision'
import { GradeButtonsList } from './GradeButtonsList'
import { useHubEscalationResolve } from './useHubEscalationResolve'
import { useIsSupervisor } from './useIsSupervisor'

/** Where a supervisor decides what becomes of cocoa that somebody had doubts about. */
export function HubEscalationResolveScreen() {
  const isSupervisor = useIsSupervisor()
  // Navigation is a side effect, so it waits until after render. It also runs if the role is lost
  // while the screen is open.
  useEffect(() => {
    if (!isSupervisor) navigate(ROUTES.HUB_HOME)
  }, [isSupervisor])
  // Returning null keeps the form from showing before the navigation takes effect.
  return isSupervisor ? <ResolveEscalation /> : null
}

function ResolveEscalation() {
  // form gathers what is left: setGrade, resolve and the props of both notes fields.
  const { copy, switchLabel, decision, grade, canMark, ...form } = useHubEscalationResolve()
  const { barrels, scannedBarrel } = decision.scan
  // The two notes fields never show together, since a domestic grade makes canMark false.
  return (
    <HarvestDecisionScreen {...copy} decision={decision} isConfirmDisabled={!grade} onConfirm={form.resolve}>
      <GradeButtonsList selectedGrade={grade} onPress={form.setGrade} />
      {grade === FARM_HARVEST_GRADE_DOMESTIC && <NotesInput {...form.notes} />}
      {canMark && <MarkingSwitch decision={decision} label={switchLabel} />}
      {canMark && decision.isMarking && barrels && (
        <>
          <ScanList barrels={barrels} scannedBarrel={scannedBarrel} withWeight={WhichWeight.Wet} scrollable={false} />
          <NotesInput {...form.separateNotes} onFocus={decision.scroll.toEnd} />
        </>
      )}
    </HarvestDecisionScreen>
  )
}

/**
 * onFocus is passed for the barrels' notes alone, which stand at the end of the form and scroll
 * into view.
 */
type NotesInputProps = { value: string; onChangeText: (text: string) => void; onFocus?: () => void }

function NotesInput(input: NotesInputProps) {
  return <TextField {...input} placeholder={t('hub.escalationResolve.notes')} multiline />
}
