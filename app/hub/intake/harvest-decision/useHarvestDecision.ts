/*
 * Keeps the shared state of a form that decides on a harvest as a whole or on scanned barrels
 * apart. It loads the farmer and the barrel count, while scanning collects barrels that belong to
 * the harvest and are still undecided. An accepted barrel switches marking on and scrolls to the
 * end. The caller reads markedIds for its command and hands that command to submit, which fetches
 * the harvest and runs it.
 */
import { useState } from 'react'
import { useFarmHarvest } from '@/app/components/farm-harvests'
import { useFarmerPhoto } from '@/app/components/farmers'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useCurrentFacility, useLoader } from '@/app/frame/queries'
import { useScanning } from '@/app/scanning'
import {
  BARREL_CONTENTS_STATUS_FILLED,
  type Barrel,
  BarrelLocation,
  type FarmHarvest,
  type FarmHarvestId,
} from '@/domain/collection'
import {
  combineAsync,
  DomainError,
  type EntityQuery,
  errAsync,
  type FacilityId,
  okAsync,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import { Farmer } from '@/domain/registry'
import { useFormScroll } from './useFormScroll'

type HarvestDecisionOptions = {
  farmHarvestId: FarmHarvestId
  /** Whether a barrel of the harvest still waits for the decision. */
  ensureIsUndecided: (barrel: Barrel) => Result<unknown>
  /** A sheet is open that counts on the marked barrels as they are. */
  isPaused?: boolean
}

type DecidedHarvest = { farmer: Farmer; barrelsCount: number }

/**
 * Limits the manual picker to filled barrels of this harvest at this facility. The count on the
 * form comes from harvest.getBarrels() instead.
 */
const barrelsOf = (farmHarvestId: FarmHarvestId, facilityId: FacilityId): EntityQuery<Barrel> => ({
  location: BarrelLocation.facility(facilityId),
  contentsStatus: BARREL_CONTENTS_STATUS_FILLED,
  farmHarvestId,
})

/** A form about all barrels of a harvest, in which some can be marked by their tags and decided on apart. */
export const useHarvestDecision = ({ farmHarvestId, ensureIsUndecided, isPaused }: HarvestDecisionOptions) => {
  const { id: facilityId } = useCurrentFacility()
  const { getFarmHarvestById } = useFarmHarvest()
  const scroll = useFormScroll()
  const [isMarking, setIsMarking] = useState(false)

  const load = useLoader<DecidedHarvest | undefined>(
    { isOnline: true },
    {
      name: 'useHarvestDecision',
      initial: undefined,
      key: [farmHarvestId],
      // The harvest has to come first, because its farmerId is needed to load the farmer.
      read: () =>
        getFarmHarvestById(farmHarvestId)
          .andThen(harvest => combineAsync(Farmer.loadById<Farmer>(harvest.farmerId), harvest.getBarrels()))
          .map(([farmer, barrels]) => ({ farmer, barrelsCount: barrels.length })),
    },
  )
  const photo = useFarmerPhoto({ farmer: load.result?.farmer, isOnline: true })

  // The callbacks below use scan itself. That works because they run on a later scan, when the
  // constant has been assigned.
  const scan = useScanning({
    isOnline: true,
    load,
    isPaused,
    mayBeEmpty: true,
    // The harvest is checked first, so ensureIsUndecided sees only barrels of this one. Starting
    // from okAsync turns its plain Result into the async one that the other branch returns.
    accept: barrel =>
      barrel.farmHarvestId === farmHarvestId
        ? okAsync().andThen(() => ensureIsUndecided(barrel))
        : errAsync(new DomainError(t('general.refusals.barrel.otherHarvest'))),
    // Scanning a tag is enough to start marking, without touching the switch first.
    onAccepted(barrel) {
      scan.show(barrel)
      setIsMarking(true)
      scroll.toEnd()
    },
    onSubmitted: () => navigate(ROUTES.HUB_HOME),
  })
  // Empty while the barrels are not there yet. Switching marking off does not clear this list:
  // markedIds becomes empty, hasListed stays true, and the barrels count as marked again once it
  // is switched on.
  const listed = scan.barrels?.exportEntityIds() ?? []

  return {
    scan,
    scroll,
    farmer: load.result?.farmer,
    photo,
    barrelsCount: load.result?.barrelsCount,
    openPicker: scan.pickerFor(facilityId ? barrelsOf(farmHarvestId, facilityId) : undefined),
    isMarking,
    // Hides the state setter of the same name; the call inside still reaches the outer one, as a
    // method's name is not in scope in its own body.
    setIsMarking(isOn: boolean) {
      setIsMarking(isOn)
      if (isOn) scroll.toEnd()
      else scroll.toTop()
    },
    hasListed: listed.length > 0,
    /** Those that are decided on apart. */
    markedIds: isMarking ? listed : [],
    // Compares the barrels at submission with those of the render that built the command. If the
    // command was made with 3 listed and 4 are there now, it is refused, as the fourth would be
    // missing from its marked ids.
    submit: (command: (harvest: FarmHarvest) => ResultAsync<unknown>) =>
      scan.submitTogether(barrels =>
        barrels.length === listed.length
          ? getFarmHarvestById(farmHarvestId).andThen(command)
          : errAsync(new DomainError('Another barrel was scanned meanwhile')),
      ),
  }
}

/**
 * Derived from the hook, so the screens that take a decision follow its return value without a
 * second definition.
 */
export type HarvestDecision = ReturnType<typeof useHarvestDecision>
