/*
 * Takes plots through the approval of an outline, changes of shape and notes, switching on and
 * off, and the rule that a legacy id has one holder. A registered plot starts as a point, so the
 * tests bring their own outline where a polygon is needed. They also check what stays behind:
 * values that were not given are kept, and a refused registration leaves neither plot nor event.
 */
import { beforeEach, expect, test } from 'vitest'
import { CDateTime, entityManager } from '@/domain/kernel'
import { contexts } from '@/domain/kernel/testing'
import { messageOf, refusal, regionId, registerPlot, startRegistry } from '../testing'
import { VillageId } from '../village'
import { FullPlotId, Plot, PlotEntityConflict, type PlotGeometryData, PlotId } from '.'

let stores: ReturnType<typeof startRegistry>
beforeEach(() => {
  stores = startRegistry()
})

/**
 * Four positions, the last equal to the first, are the fewest that PolygonDataSchema takes.
 */
const ring: [number, number][] = [
  [11.5, 3.9],
  [11.6, 3.9],
  [11.6, 4],
  [11.5, 3.9],
]
const outline = { type: 'Polygon' as const, coordinates: [ring] as [typeof ring] }

test('an outline is approved, checked again, withdrawn and approved anew', async () => {
  const plot = await registerPlot()
  // The plot is still a point and the payload brings no polygon, so there is nothing to approve.
  expect(await messageOf(plot.approvePolygon({}))).toBe('Missing polygon to approve')
  expect(await messageOf(plot.changeApprovedPolygonRevalidationDate({ revalidateAfter: '2031-01-01' }))).toBe(
    'No approved polygon',
  )
  // Only setting a date needs an approved polygon; a payload without one passes.
  await plot.changeApprovedPolygonRevalidationDate({})._unwrapOrThrow()

  await plot.approvePolygon({ polygon: outline })._unwrapOrThrow()
  // Approval alone leaves the plot's own geometry as it was; useAsGeometry, further down, replaces
  // it.
  expect(plot.geometry.type).toBe('Point')
  expect(await messageOf(plot.unapprovePolygon({}))).toBe('Missing polygon to unapprove')

  const dateTime = CDateTime.fromISO('2030-04-01T08:00:00Z')
  const approval = { polygon: outline, useAsGeometry: true, revalidateAfter: '2031-01-01T00:00:00Z' }
  await plot.approvePolygon(approval, { dateTime })._unwrapOrThrow()
  expect(plot.getGeometryData()).toEqual(outline)
  // The approval takes the time of its event, set here through the context.
  expect(plot.polygonApprovedAt).toEqual(dateTime)
  expect(plot.polygonRevalidateAfter?.toUTC().toISODate()).toBe('2031-01-01')

  await plot.unapprovePolygon({ issues: ' Crosses the river ' })._unwrapOrThrow()
  expect(plot).toMatchObject({ approvedPolygon: undefined, polygonIssues: 'Crosses the river' })
  // Undefined and blank differ: the first keeps the issues, the second clears them.
  await plot.unapprovePolygon({ issues: undefined })._unwrapOrThrow()
  expect(plot.polygonIssues).toBe('Crosses the river')
  await plot.unapprovePolygon({ issues: ' ' })._unwrapOrThrow()
  expect(plot.polygonIssues).toBeUndefined()

  await plot.unapprovePolygon({ issues: 'Crosses the road' })._unwrapOrThrow()
  // The plot's own polygon is approved this time, and the approval clears the issues noted just
  // before.
  await plot.approvePolygon({})._unwrapOrThrow()
  expect(plot).toMatchObject({
    approvedPolygon: plot.geometry,
    polygonRevalidateAfter: undefined,
    polygonIssues: undefined,
  })
})

test('a plot keeps its shape and its notes', async () => {
  const plot = await registerPlot()
  expect(plot).toMatchObject({ isActive: true, notes: '' })
  const shape = plot.getGeometryData()
  expect(shape).toEqual({ type: 'Point', coordinates: [11.5, 3.9], area: 2.5 })
  await plot.changeNotes({ notes: '  Steep ' })._unwrapOrThrow()
  await plot.changeGeometry({ geometry: outline })._unwrapOrThrow()
  // The new geometry came without notes, so the trimmed ones remain.
  expect(plot.notes).toBe('Steep')

  await entityManager().flush()._unwrapOrThrow()
  stores.entities.reset()
  const stored = await Plot.loadById(plot.id)._unwrapOrThrow()
  expect(stored.getGeometryData()).toEqual(outline)

  await stored.deactivate()._unwrapOrThrow()
  // Switching to the state that the plot is already in is refused, in both directions.
  await refusal(stored.deactivate())
  await stored.activate()._unwrapOrThrow()
  await refusal(stored.activate())
})

test('a legacy id belongs to one plot', async () => {
  const [first, second] = [await registerPlot(), await registerPlot()]
  await first.changeLegacyId({ legacyId: 'AB12CD34' })._unwrapOrThrow()
  // A plot may be given its own legacy id again without a conflict.
  await first.changeLegacyId({ legacyId: 'AB12CD34' })._unwrapOrThrow()

  const conflict = await refusal(second.changeLegacyId({ legacyId: 'AB12CD34' }))
  expect(conflict).toBeInstanceOf(PlotEntityConflict)
  expect(conflict.message).toBe(`Plot with legacy ID=AB12CD34 is already registered, existing plot ID=${first.id}`)
  // A payload without the id gives it up, which frees it for the other plot.
  await first.changeLegacyId({})._unwrapOrThrow()
  await second.changeLegacyId({ legacyId: 'AB12CD34' })._unwrapOrThrow()
})

// Cutting the first position off the ring leaves three, one too few. Rows without a third value
// add nothing to the payload, since spreading undefined is harmless.
test.each<[string, PlotGeometryData, object?]>([
  ['a short ring', { ...outline, coordinates: [ring.slice(1)] }],
  ['a place that is not on earth', { type: 'Point', coordinates: [500, 3.9] }],
  ['an area below nothing', { type: 'Point', coordinates: [11.5, 3.9], area: -1 }],
  ['a damaged legacy id', outline, { legacyId: 'ab12cd34' }],
])('a plot with %s is refused and leaves no event', async (_, geometry, changes) => {
  const id = PlotId.generate()
  await refusal(Plot.register(id, { regionId, villageId: VillageId.generate(), geometry, ...changes }))
  expect((await Plot.loadById(id)).isErr()).toBe(true)
  expect(stores.events.namesOf(FullPlotId(id, contexts.system))).toEqual([])
})
