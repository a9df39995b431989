/*
 * Registers farmers for tests, alike but for their generated ids and phone numbers, and can attach
 * a local photo to one.
 */
import { entityManager, RegionId } from '@/domain/kernel'
import { Farmer, FarmerId, FileId } from '@/domain/registry'
import type { FileManager } from '../files/FileManager'

let phones = 670_000_000

export async function registerFarmer(): Promise<Farmer> {
  const name = { first: 'Amina', last: 'Ngo' }
  // The counter belongs to the module, so numbers don't repeat between calls: 237670000001, then
  // 237670000002.
  const phoneNumber = `237${++phones}`
  const payload = { type: 'farmer', regionId: RegionId.generate(), name, phoneNumber } as const
  const [farmer] = await entityManager()
    .do(() => Farmer.register(FarmerId.generate(), payload))
    ._unwrapOrThrow()
  return farmer
}

/** A new farmer with a photo that the server doesn't have yet. */
export async function photographFarmer(files: FileManager) {
  // Registered in a step of its own, because the photo refers to the farmer.
  const refEntity = await registerFarmer()
  const photo = { fileId: FileId.generate(), refEntity, refEntityFileType: 'FarmerPhoto' }
  return entityManager()
    .do(() => files.createLocalFile('data:image/png;base64,AAAA', photo))
    ._unwrapOrThrow()
}
