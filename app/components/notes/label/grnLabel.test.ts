/*
 * Follows a note from collected harvests, through signing and loading its sources, to the texts of
 * its label, and reads its QR code back. It then fills the label again with one harvest's barrels
 * unknown, and checks the width of the fixed lines. The steps build on each other: village, farm
 * and harvests must exist before the note is signed and loaded.
 */
import { expect, it } from 'vitest'
import { FarmHarvestGrnCollection, Grn, GrnId } from '@/domain/collection'
import { CollectionDay } from '@/domain/collection/testing'
import { entityManager, Facility, FacilityId, QrCodeParser } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { FarmId, Village } from '@/domain/registry'
import { regionId, registerGrower, registerPlot } from '@/domain/registry/testing'
import { GRN_COMPANY, GRN_FOOTER } from './company'
import { fillGrnLabel } from './fillGrnLabel'
import { loadGrnLabelSources } from './grnLabelSources'

it('tells a farmer what was taken from each plot, and what it is worth', async () => {
  const day = new CollectionDay()
  const farmer = await registerGrower({ name: { first: 'Amina', last: 'Ngo' } })
  const hill = await registerPlot()
  const river = await registerPlot()
  // The village on the label is that of the first harvest's plot, so the one of the hill is
  // registered.
  await Village.register(hill.villageId, { name: 'Mukonje', regionId }, contexts.admin)._unwrapOrThrow()
  // The line break must come out as a space, while the "#" stays, as it no longer begins a line.
  const farm = { plotId: hill.id, name: 'Hill\n#QR', landRight: 'owner', isActive: true } as const
  await farmer.registerFarm(FarmId.generate(), farm)._unwrapOrThrow()

  day.farmerId = farmer.id
  // The day holds one plot at a time, so it is set before each collection.
  const collectFrom = (plot: typeof hill, litres: number[]) => {
    day.plotId = plot.id
    return day.collect(litres)
  }
  // The hill comes twice, with the river in between, to show that its harvests are joined into one
  // plot. Together they are 180 litres.
  const harvests = [await collectFrom(hill, [50, 30]), await collectFrom(river, [50]), await collectFrom(hill, [50])]
  const covered = FarmHarvestGrnCollection.new(farmer.id, harvests)
  const [grn] = await Grn.sign(GrnId.generate(), covered, { pricePerDryKg: 1500.5, signature: 'AAAA' })._unwrapOrThrow()

  const sources = await loadGrnLabelSources(entityManager(), grn)._unwrapOrThrow()
  // This facility has a name but no region, hence the empty region below.
  const facility = Object.assign(new Facility(FacilityId.generate()), { name: 'Kumba' })
  const printing = { signature: grn.signature, date: '2025-03-14 09:05', facility, userName: 'Eric Tabi' }

  // Drops the first 24 characters of an id, which leaves the short form expected on the label.
  const tail = (id: string) => id.slice(24)
  // Two full barrels of the hill weigh 33.00 kg dry and the 30 litres 9.90 kg. With 16.50 kg from
  // the river that makes 59.40 kg, times 1500.50 the total price. The river has no farm of this
  // farmer, so its name is empty.
  expect(fillGrnLabel(grn, sources, printing)).toMatchObject({
    grnId: grn.id,
    date: '2025-03-14 09:05',
    branch: 'Kumba',
    region: '',
    village: 'Mukonje',
    farmerName: 'Amina Ngo',
    momo: '237671234567',
    farmerId: tail(farmer.id),
    evacuatedBy: 'Eric Tabi',
    plots: [
      {
        farmName: 'Hill #QR',
        plotId: tail(hill.id),
        hasBarrels: true,
        barrelGroups: [{ line: '2 X 50L                     16.5       33.00' }],
        partiallyFilled: 'Not fully filled: 30L                   9.90',
      },
      { farmName: '', plotId: tail(river.id), hasBarrels: true, hasPartiallyFilled: false },
    ],
    totalDryWeight: 'Total dry weight eq.:               59.40 kg',
    pricePerKg: 'Price per kg:                    1500.50 XAF',
    totalPrice: '89129.70 XAF',
    signature: 'AAAA',
  })
  const { qrPayload } = fillGrnLabel(grn, sources, printing)
  expect(QrCodeParser.parse(qrPayload)._unwrapOrThrow()).toMatchObject({ grnId: grn.id })

  // The last harvest is in a batch already, and nobody recorded its barrels.
  const reprinted = sources.harvests.map((harvest, index) =>
    index === 2 ? { ...harvest, barrels: undefined } : harvest,
  )
  // The hill loses its barrels as a whole although its first harvest still has them. The price
  // stays the same because it rests on litres.
  expect(fillGrnLabel(grn, { ...sources, harvests: reprinted }, printing)).toMatchObject({
    plots: [{ farmName: 'Hill #QR', hasBarrels: false }, { hasBarrels: true }],
    totalPrice: '89129.70 XAF',
  })
})

it("keeps the company's own lines within the width of the paper", () => {
  const { lines, email, phone1, phone2 } = GRN_COMPANY
  // The words printed before the address and the first number take up width too, so they are
  // counted.
  const printed = [...lines, `EMAIL: ${email}`, `Cell no: ${phone1} /`, phone2, ...GRN_FOOTER]
  expect(printed.filter(line => line.length > 44)).toEqual([])
})
