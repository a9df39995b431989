/*
 * Sets up a registry for tests and fills it through the same commands that the application's
 * entities offer. A test calls `startRegistry` first, since the register helpers need the stores
 * and the registered packages. These helpers unwrap their results, so a command that is refused
 * unexpectedly throws and fails the test; `refusal` does the reverse and throws when a command
 * succeeds.
 */
import { RegionId, type ResultAsync, serializable } from '@/domain/kernel'
import { contexts, startInMemory } from '@/domain/kernel/testing'
import {
  Farmer,
  FarmerId,
  type FarmerRegisteredPayload,
  FarmId,
  Plot,
  PlotId,
  registerFarmerPackage,
  registerFarmPackage,
  registerFilePackage,
  registerPlotPackage,
  registerVillagePackage,
  registerZonePackage,
  registryValues,
  VillageId,
} from '..'

/**
 * Generated once when the module loads, so all that the helpers register lies in the same region.
 */
export const regionId = RegionId.generate()

/** An empty registry over stores in memory, with a field agent signed in. */
export function startRegistry() {
  const stores = startInMemory(contexts['field-agent'])
  serializable(registryValues)
  registerFarmerPackage()
  registerFarmPackage()
  registerPlotPackage()
  registerFilePackage()
  registerVillagePackage()
  registerZonePackage()
  return stores
}

/**
 * Narrows the union of registration payloads to the variant for farmers, so that `changes` can't
 * bring in fields of another.
 */
type GrowerPayload = Extract<FarmerRegisteredPayload, { type: 'farmer' }>

/**
 * `changes` comes last and wins over the defaults. The merge is shallow: a given `name` replaces
 * both its parts.
 */
export const grower = (changes: Partial<GrowerPayload> = {}): GrowerPayload => ({
  type: 'farmer',
  regionId,
  name: { first: 'Amina', last: 'Ngo' },
  phoneNumber: '237671234567',
  ...changes,
})

export async function registerGrower(changes?: Partial<GrowerPayload>): Promise<Farmer> {
  // Registering answers with the entity and its event; only the entity is of use here.
  const [farmer] = await Farmer.register(FarmerId.generate(), grower(changes))._unwrapOrThrow()
  return farmer
}

/** One who can be visited: paid by phone, with an active farm. */
export async function registerActiveGrower(changes?: Partial<GrowerPayload>): Promise<Farmer> {
  // A `paymentMethod` in `changes` replaces this one, confirmation included.
  const farmer = await registerGrower({ paymentMethod: { method: 'momo', confirmed: true }, ...changes })
  // The plot id is freshly made and no plot is registered for it here.
  const farm = { plotId: PlotId.generate(), landRight: 'owner', isActive: true } as const
  await farmer.confirmPhoneNumber()._unwrapOrThrow()
  await farmer.registerFarm(FarmId.generate(), farm)._unwrapOrThrow()
  await farmer.onboard()._unwrapOrThrow()
  return farmer
}

export async function registerPlot(): Promise<Plot> {
  // The casts keep the literal `'Point'` and the pair of coordinates; without them TypeScript
  // would infer `string` and `number[]`, which the payload type doesn't take.
  const geometry = { type: 'Point' as const, coordinates: [11.5, 3.9] as [number, number], area: 2.5 }
  const payload = { regionId, villageId: VillageId.generate(), geometry }
  const [plot] = await Plot.register(PlotId.generate(), payload)._unwrapOrThrow()
  return plot
}

/** The error that a refused command answers with. */
export async function refusal(command: ResultAsync<unknown>): Promise<Error> {
  // Awaiting gives the result itself, so a refusal arrives here as a value and not as an
  // exception.
  const outcome = await command
  if (outcome.isOk()) throw new Error('The command was accepted')
  return outcome.error
}

/** What that error says. */
export const messageOf = async (refused: ResultAsync<unknown>): Promise<string> => (await refusal(refused)).message
