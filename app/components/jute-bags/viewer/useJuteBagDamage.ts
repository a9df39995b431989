/*
 * Runs the two damage dialogs of a jute bag and turns their answers into commands. Each open
 * function waits for the earlier sheet to close, opens its dialog with the label number, and
 * submits only if an answer comes back. The commands run through the caller's handleSubmit, which
 * also deals with how they end.
 */
import { afterSheetClose } from '@/app/kit/sheets'
import type { ResultAsync } from '@/domain/kernel'
import { JuteBag } from '@/domain/processing'
import { useReportJuteBagDamageDialogController } from '../damage/ReportJuteBagDamageDialog'
import {
  ResolveJuteBagDamageResult,
  useResolveJuteBagDamageDialogController,
} from '../damage/ResolveJuteBagDamageDialog'
import type { HandleSubmit } from './useMoveJuteBag'

/** Asks about the damage of a jute bag, and records the answer. */
export const useJuteBagDamage = ({ handleSubmit }: { handleSubmit: HandleSubmit }) => {
  const reportDamageController = useReportJuteBagDamageDialogController()
  const resolveDamageController = useResolveJuteBagDamageDialogController()

  /** On the bag as it is then: a synchronisation may have brought news of it. */
  const submit = ({ id }: JuteBag, command: (juteBag: JuteBag) => ResultAsync<unknown>) =>
    handleSubmit(() => JuteBag.loadById<JuteBag>(id).andThen(command))

  const openReportDamage = async (juteBag: JuteBag): Promise<void> => {
    await afterSheetClose()
    const damageDescription = await reportDamageController.open({ labelNumber: juteBag.labelNumber })
    // Without a description, be it undefined or empty, nothing is submitted and the bag stays as
    // it is.
    if (damageDescription) submit(juteBag, bag => bag.markDamaged({ damageDescription }))
  }

  const openResolveDamage = async (juteBag: JuteBag): Promise<void> => {
    await afterSheetClose()
    const answer = await resolveDamageController.open({ labelNumber: juteBag.labelNumber })
    // Any answer other than these two submits nothing.
    if (answer === ResolveJuteBagDamageResult.Discard) submit(juteBag, bag => bag.discardDamaged())
    if (answer === ResolveJuteBagDamageResult.Fix) submit(juteBag, bag => bag.markDamageFixed())
  }

  return { reportDamageController, resolveDamageController, openReportDamage, openResolveDamage }
}
