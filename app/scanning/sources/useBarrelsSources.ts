import { useLoader } from '@/app/frame/queries'
import { type FacilityUsers, useSdk } from '@/client'
import type { Barrel, BarrelContentsStatus } from '@/domain/collection'
import { groupBy, okAsync, ResultAsync } from '@/domain/kernel'
import { buildSourceSets } from './buildSourceSets'
import type { BarrelSourceSets, BarrelsSourceContext } from './vocabulary'

/** The contents that take part, or under which contents each is shown. Without it, each is shown under its own. */
type ContentStatusGroups = readonly BarrelContentsStatus[] | Partial<Record<BarrelContentsStatus, BarrelContentsStatus>>

type BarrelsSourcesOptions = {
  /** Missing while they are loaded: what is shown stays. The same list makes no new search. */
  barrels?: readonly Barrel[]
  contentStatusGroups?: ContentStatusGroups
  context: BarrelsSourceContext
}

const NONE: BarrelSourceSets = new Map()

const viewOf = (status: BarrelContentsStatus, groups?: ContentStatusGroups): BarrelContentsStatus | undefined => {
  if (!groups) return status
  if ('length' in groups) return groups.includes(status) ? status : undefined
  return groups[status]
}

const findSources = (
  { barrels = [], contentStatusGroups, context }: BarrelsSourcesOptions,
  findUsers: () => ResultAsync<FacilityUsers>,
): ResultAsync<BarrelSourceSets> => {
  const views = groupBy(barrels, ({ contentsStatus }) => viewOf(contentsStatus, contentStatusGroups))
  const builds = [...views].flatMap(([status, shown]) =>
    status ? buildSourceSets(shown, status, context, findUsers).map(set => [status, set] as const) : [],
  )
  return builds.length > 0 ? ResultAsync.combine(builds).map(sets => new Map(sets)) : okAsync(NONE)
}

/** Where the barrels of a screen came from or went to. It is a load of its own: it can fail, and be tried again. */
export const useBarrelsSources = (options: BarrelsSourcesOptions) => {
  const sdk = useSdk()
  const { barrels, contentStatusGroups, context } = options
  const load = useLoader<BarrelSourceSets>(
    { runWhen: barrels !== undefined },
    {
      name: 'useBarrelsSources',
      initial: NONE,
      // Screens write the groups out at each drawing.
      key: [barrels, context, JSON.stringify(contentStatusGroups)],
      read: () => findSources(options, () => sdk.client.getFacilityUsers()),
    },
  )
  return { ...load, barrelSourceSets: load.result }
}
