/*
 * Turns the countryside into registered zones, villages, farmers, plots and farms, and draws the
 * farmers' photos. registerGrowers walks the villages in order and hands each person to
 * registerGrower, which also serves callers that bring their own number and home. That number
 * decides the personal data and the plot, so reordering the villages gives people other data.
 * Photos come back as keys with contents, which the caller has to store.
 */
import { Farmer, File, Plot, type Position, type RegionId, Village, type VillageId, Zone } from '@/domain'
import { FileContents } from '../files/FileContents'
import { Contents } from '../http/Contents'
import { farmersOf, type Neighbour, zones } from './countryside'
import { moved, outlineAround } from './land'
import { drawPortrait } from './pictures/portrait'
import type { Season } from './Season'

/** A farmer, and the plot that the cocoa has come from so far. */
export interface Grower {
  farmer: Farmer
  plot: Plot
  position: Position
}

interface Home {
  /** Counts the growers. */
  number: number
  regionId: RegionId
  villageId: VillageId
  position: Position
}

/** Registers the villages and everybody who grows cocoa there. */
export async function registerGrowers(season: Season, regionId: RegionId): Promise<Grower[]> {
  const growers: Grower[] = []
  for (const [zoneName, villages] of Object.entries(zones)) {
    // Registering growers moves the time and the place on, so each zone turns back to 9000 hours
    // ago first.
    season.turnTo(9000, 'agent')
    const [zone] = await Zone.register(season.newId('Zone'), { regionId, name: zoneName })._unwrapOrThrow()
    for (const village of villages) {
      const { name, position: geolocation } = village
      const registered = Village.register(season.newId('Village'), { name, regionId, zoneId: zone.id, geolocation })
      const [{ id: villageId }] = await registered._unwrapOrThrow()
      for (const [index, neighbour] of farmersOf(village).entries()) {
        const number = growers.length
        // Puts the homes on a circle of 900 m around the village: index 1 lies about 241 m east
        // and 867 m north. Five steps of 1.3 radians pass the full turn, so a sixth home would
        // come within 200 m of the first.
        const position = moved(geolocation, 900 * Math.cos(index * 1.3), 900 * Math.sin(index * 1.3))
        // Each grower is registered a day after the one before: number 0 at 8000 hours ago, number
        // 39 at 7064.
        season.turnTo(8000 - number * 24, 'agent', position)
        growers.push(await registerGrower(season, neighbour, { number, regionId, villageId, position }))
      }
    }
  }
  return growers
}

/**
 * Sets no time or place of its own, so the events fall under whatever the caller turned to. A step
 * that fails throws and leaves the earlier steps recorded. Only the first plot is answered, even
 * for farmers with several.
 */
export async function registerGrower(season: Season, neighbour: Neighbour, home: Home): Promise<Grower> {
  const { number, regionId, position } = home
  const { firstName: first, lastName: last } = neighbour
  // The number must be unique, since equal numbers give equal phone numbers and national ids.
  // Number 12 gives the phone number 237671654932 and a birth in year 1962, month 04, day 13. The
  // remainders keep months within 01 to 09 and days within 10 to 18, so the date exists in any
  // year. Up to number 217 the part after the prefix keeps its eight digits.
  const registered = Farmer.register(season.newId('Farmer'), {
    type: 'farmer',
    regionId,
    name: { first, last, full: `${first} ${last}` },
    phoneNumber: `2376${70_000_000 + number * 137_911}`,
    gender: neighbour.isWoman ? 'F' : 'M',
    birthDate: `${1958 + ((number * 7) % 40)}-0${1 + (number % 9)}-1${number % 9}`,
    nationalId: `10${4_503_117 + number * 8_713}`,
    isRfidTagReady: true,
    paymentMethod: { method: 'momo', confirmed: true },
  })
  const [farmer] = await registered._unwrapOrThrow()
  await farmer.confirmPhoneNumber()._unwrapOrThrow()

  const plot = await registerFarm(season, farmer, home)
  // Begins at 1 because the first plot exists already. With 3 plots, the others lie 400 m and 800
  // m further north; they share the number, hence size and shape, and are too small to overlap at
  // that distance.
  for (let further = 1; further < neighbour.plots; further++)
    await registerFarm(season, farmer, { ...home, position: moved(position, 0, 400 * further) })
  await farmer.onboard()._unwrapOrThrow()
  await farmer.signContract()._unwrapOrThrow()
  return { farmer, plot, position }
}

async function registerFarm(season: Season, farmer: Farmer, home: Home): Promise<Plot> {
  const plot = await registerPlot(season, home)
  const landRight = home.number % 5 === 0 ? 'lease' : 'owner'
  await farmer.registerFarm(season.newId('Farm'), { plotId: plot.id, landRight, isActive: true })._unwrapOrThrow()
  return plot
}

/**
 * What is left in "place" is the region and the village, and it goes into the payload as it is: a
 * field added to Home would end up there too.
 */
async function registerPlot(season: Season, { number, position, ...place }: Home): Promise<Plot> {
  // Runs from 0.8 hectares for number 0 to 3.5 for number 6, then begins again.
  const hectares = 0.8 + (number % 7) * 0.45
  // The centre is some 277 m from the home and the largest outline reaches about 125 m, so the
  // home stays outside.
  const geometry = outlineAround(moved(position, 250, 120), hectares, number)
  const [plot] = await Plot.register(season.newId('Plot'), { ...place, geometry })._unwrapOrThrow()
  return plot
}

export interface StoredFile {
  key: string
  contents: Contents
}

/** Takes a picture of most growers. */
export async function photographGrowers(season: Season, growers: readonly Grower[]): Promise<StoredFile[]> {
  const photos: StoredFile[] = []
  for (const [number, { farmer }] of growers.entries()) {
    // Leaves out 7, 15, 23 and so on: of forty growers, five have no photo.
    if (number % 8 === 7) continue
    const picture = new Contents('image/png', drawPortrait({ number, isWoman: farmer.gender === 'F' }))
    const attached = File.createAttached(season.newId('File'), farmer, {
      refEntityFileType: 'FarmerPhoto',
      storageType: 'remote',
      mimeType: picture.mimeType,
      size: picture.bytes.length,
    })
    const [file] = await attached._unwrapOrThrow()
    photos.push({ key: FileContents.keyOf(file), contents: picture })
  }
  return photos
}
