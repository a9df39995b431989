import { allOf, type Load } from '@/app/frame/queries'
import {
  type BarrelSource,
  BarrelSourceType,
  type BarrelsSourceContext,
  useBarrelsSources,
} from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED, type Barrel } from '@/domain/collection'

/** One harvest: whose it is, and those of its barrels that the screen is about. */
export type HarvestSource = BarrelSource & {
  group: Extract<BarrelSource['group'], { type: typeof BarrelSourceType.Farm }>
}

export const isHarvestSource = (source: BarrelSource): source is HarvestSource =>
  source.group.type === BarrelSourceType.Farm

/** The barrels of a screen by their harvests, the newest first. */
export const useHarvestSources = (barrels: Load<Barrel[]>, context: BarrelsSourceContext): Load<HarvestSource[]> => {
  const sources = useBarrelsSources({
    barrels: barrels.hasAnswer ? barrels.result : undefined,
    contentStatusGroups: [BARREL_CONTENTS_STATUS_FILLED],
    context,
  })
  const found = sources.barrelSourceSets.get(BARREL_CONTENTS_STATUS_FILLED)?.sources ?? []
  return { ...allOf(barrels, sources), result: found.filter(isHarvestSource) }
}
