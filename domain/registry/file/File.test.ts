/*
 * Follows a file from attachment through upload to removal, with a farmer as an owner of one photo
 * and a plot as an owner of many. The tests look at both sides, the file and the id that its owner
 * keeps, and after a refused attachment they check that neither side holds a trace. The stores are
 * made anew before each test. The last group covers the sorting of MIME types on its own.
 */
import { beforeEach, describe, expect, test } from 'vitest'
import { contexts } from '@/domain/kernel/testing'
import { messageOf, refusal, registerGrower, registerPlot, startRegistry } from '../testing'
import { detectContentType, File, FileCollection, FileId } from '.'

let stores: ReturnType<typeof startRegistry>
beforeEach(() => {
  stores = startRegistry()
})

const farmerPhoto = { refEntityFileType: 'FarmerPhoto', mimeType: 'image/jpeg', size: 48_000 }
const plotPhoto = { ...farmerPhoto, refEntityFileType: 'PlotPhoto' }

test("a farmer's photo is attached, replaced and removed", async () => {
  const farmer = await registerGrower()
  const [photo] = await File.createAttached(FileId.generate(), farmer, farmerPhoto)._unwrapOrThrow()
  expect(photo).toMatchObject({ storageType: 'local', contentType: 'image', refEntityId: farmer.id, description: '' })
  expect(await File.of(farmer, 'FarmerPhoto')._unwrapOrThrow()).toBe(photo)
  expect(photo.getResizeArgs()._unwrapOrThrow()).toEqual({
    image: { width: 480, height: 480, crop: true, optimize: true },
  })

  // The farmer holds one photo at a time, so a second attachment is refused, and its file must not
  // be loadable afterwards either.
  const secondId = FileId.generate()
  await refusal(File.createAttached(secondId, farmer, farmerPhoto))
  expect((await File.loadById(secondId)).isErr()).toBe(true)
  // An id that the farmer does not hold cannot be detached, and the attempt leaves the held photo
  // alone.
  await refusal(farmer.detachFile(secondId, 'FarmerPhoto'))
  expect(farmer.photoId).toBe(photo.id)

  await photo.delete()._unwrapOrThrow()
  expect(farmer.photoId).toBeUndefined()
  // With the place free again, the id refused above can be used. This time the owner is found by
  // its type and id.
  await File.createAttachedByEntityId(secondId, {
    ...farmerPhoto,
    refEntityType: 'Farmer',
    refEntityId: farmer.id,
  })._unwrapOrThrow()
  expect(farmer.photoId).toBe(secondId)

  const second = await File.loadById(secondId)._unwrapOrThrow()
  await second.delete()._unwrapOrThrow()
  expect(await File.of(farmer, 'FarmerPhoto')._unwrapOrThrow()).toBeUndefined()
  // The first name, from the farmer's registration, is cut off. Two attachments and two removals
  // make the four that remain; the refused attempts recorded nothing.
  expect(stores.events.namesOf(farmer.getFullId()).slice(1)).toEqual(Array(4).fill('FarmerPhotoUpdated'))
})

test('a plot has as many photos as one takes', async () => {
  const plot = await registerPlot()
  const [first, second] = [FileId.generate(), FileId.generate()]
  const [photo] = await File.createAttached(first, plot, plotPhoto)._unwrapOrThrow()
  await File.createAttached(second, plot, plotPhoto)._unwrapOrThrow()
  expect((await FileCollection.of(plot, 'PlotPhoto')._unwrapOrThrow()).exportEntityIds()).toEqual([first, second])
  // A type that takes many files has no single one to return, so File.of fails instead of picking
  // the first.
  expect(await messageOf(File.of(plot, 'PlotPhoto'))).toBe("File type 'PlotPhoto' contains many files")

  await photo.delete()._unwrapOrThrow()
  expect(plot.photoFileIds).toEqual([second])
})

test('a dry run changes neither the file nor its owner', async () => {
  const farmer = await registerGrower()
  // The farmer is not in a dry run itself, yet stays untouched because the file class is.
  await File.pretend().createAttached(FileId.generate(), farmer, farmerPhoto)._unwrapOrThrow()
  expect(farmer.photoId).toBeUndefined()

  // This owner is in a dry run of its own, so it shows the new photo id while the farmer behind it
  // still has none.
  const tried = farmer.pretend()
  const [triedPhoto] = await File.pretend().createAttached(FileId.generate(), tried, farmerPhoto)._unwrapOrThrow()
  expect([tried.photoId, farmer.photoId]).toEqual([triedPhoto.id, undefined])

  const [photo] = await File.createAttached(FileId.generate(), farmer, farmerPhoto)._unwrapOrThrow()
  // A real deletion would clear photoId on the farmer; the dry run must not reach that far.
  await photo.pretend().delete()._unwrapOrThrow()
  expect(farmer.photoId).toBe(photo.id)
})

// Each row changes one field of a payload that is otherwise accepted. A PDF counts as an
// attachment, which the farmer's photo type does not take.
test.each([
  ['a type that the owner does not know', { refEntityFileType: 'PlotPhoto' }, 'Unsupported file type: PlotPhoto'],
  ['something that is no picture', { mimeType: 'application/pdf' }, 'Content type attachment is not accepted'],
  ['nothing in it', { size: 0 }, 'Too small'],
])('a file with %s is refused on both sides', async (_, changes, message) => {
  const farmer = await registerGrower()
  const id = FileId.generate()
  const error = await refusal(File.createAttached(id, farmer, { ...farmerPhoto, ...changes }))
  expect(error.message).toContain(message)
  expect(farmer.photoId).toBeUndefined()
  expect((await File.loadById(id)).isErr()).toBe(true)
})

test('a position comes from the file, else from where it was attached, and may be missing', async () => {
  const plot = await registerPlot()
  const here = { ...contexts['field-agent'], geolocation: [11.4, 3.8] as [number, number] }
  const attach = async (geolocation?: [number, number]) => {
    const payload = { ...plotPhoto, ...(geolocation && { geolocation }) }
    const [file] = await File.createAttached(FileId.generate(), plot, payload, here)._unwrapOrThrow()
    return file
  }
  expect((await attach([11.5, 3.9])).geolocation?.coords).toEqual([11.5, 3.9])
  const file = await attach()
  expect(file.geolocation?.coords).toEqual([11.4, 3.8])
  // A position that is given but out of range yields none; the place of attachment does not step
  // in for it.
  expect((await attach([500, 3.9])).geolocation).toBeUndefined()

  // The longitude 500 is dropped and the earlier position stays, while the metadata of the same
  // payload is still applied.
  await file.updateMetadata({ geolocation: [500, 0], metadata: { tree: 4 } })._unwrapOrThrow()
  expect(file).toMatchObject({ geolocation: { coords: [11.4, 3.8] }, metadata: { tree: 4 } })
})

test('a file is uploaded once and stays of its kind', async () => {
  const plot = await registerPlot()
  const [file] = await File.createAttached(FileId.generate(), plot, plotPhoto)._unwrapOrThrow()
  expect(await messageOf(file.markUploaded({ mimeType: 'image/gif' }))).toBe(
    'Incompatible mime type change: image/jpeg -> image/gif',
  )
  // The size goes from 48,000 to 20,000; the MIME type is not given and stays.
  await file.markUploaded({ size: 20_000 })._unwrapOrThrow()
  expect(file).toMatchObject({ storageType: 'remote', size: 20_000, mimeType: 'image/jpeg' })
  // Both rules are broken now, the storage and the kind, and the storage mismatch is the one
  // reported.
  expect(await messageOf(file.markUploaded({ mimeType: 'image/gif' }))).toBe(
    "File storage type mismatch: expected 'local', actual: 'remote'",
  )
})

describe('detectContentType', () => {
  test.each([
    ['image', ['image/PNG', 'image/jpeg', 'image/heif']],
    ['video', ['video/mp4', 'video/anything']],
    ['attachment', ['image/gif', 'image/svg+xml', 'IMAGE/png', 'application/pdf', 'image', '']],
  ])('knows %s', (contentType, mimeTypes) => {
    expect(mimeTypes.map(detectContentType)).toEqual(mimeTypes.map(() => contentType))
  })
})
