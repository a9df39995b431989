/*
 * Runs the path from a pressed harvest to a recorded change. It turns loaded barrels into harvest
 * sources, opens the dialog on one of them, and submits the command that matches the answer. The
 * screens differ in the barrels and the findAction they pass in.
 */
import { useFarmHarvest } from '@/app/components/farm-harvests'
import { useScreenGuard } from '@/app/frame/guard'
import type { Load } from '@/app/frame/queries'
import { BarrelsSourceContext } from '@/app/scanning/sources'
import type { Barrel, FarmHarvest, FarmHarvestId } from '@/domain/collection'
import type { ResultAsync } from '@/domain/kernel'
import { type HarvestSource, useHarvestSources } from '../harvests'
import { type HarvestAction, HarvestDialogResult, useHarvestDialogController } from './HarvestDialog'

/**
 * Typed as a full Record, so a new HarvestAction does not compile until it has a command.
 */
const commands: Record<HarvestAction, (harvest: FarmHarvest) => ResultAsync<unknown>> = {
  markReadyForBatch: harvest => harvest.markReadyForBatch(),
  markNotReadyForBatch: harvest => harvest.markNotReadyForBatch(),
}

/** Harvests in closed barrels, and what a look at one of them may lead to. */
export const useFermentingHarvests = (
  barrels: Load<Barrel[]>,
  findAction: (farmHarvestId: FarmHarvestId) => Promise<HarvestAction | undefined>,
) => {
  // A successful submission loads the barrels again, since a marked harvest may belong on the
  // other list.
  const guard = useScreenGuard({ isOnline: true, onSubmitted: barrels.load })
  const load = useHarvestSources(barrels, BarrelsSourceContext.BarrelsInFermentation)
  const { getFarmHarvestById } = useFarmHarvest()
  const sheet = useHarvestDialogController()

  const openHarvest = async (source: HarvestSource) => {
    const { farmHarvestId } = source.group
    // findAction is awaited before the sheet opens, so the buttons do not change while it is
    // shown.
    const answer = await sheet.open({ source, action: await findAction(farmHarvestId) })
    if (!answer || answer === HarvestDialogResult.Close) return
    // Fetches the harvest by id only after the answer, so the command does not act on an entity
    // read before the dialog opened.
    guard.handleSubmit(() => getFarmHarvestById(farmHarvestId).andThen(commands[answer]))
  }

  return { guard, barrels, load, sheet, openHarvest }
}

export type FermentingHarvests = ReturnType<typeof useFermentingHarvests>
