/*
 * Defines the checks and field changes behind the plot's events. A validate step looks at the plot
 * before the change, and apply may still refuse by returning an error, as it does when a geometry
 * or a date cannot be converted. Those handlers convert first and assign afterwards, so a refusal
 * leaves no half-changed plot. Notes can come along with several events and go through
 * updateNotes, which ignores missing ones.
 */
import {
  combine,
  DomainError,
  dateTimeFromISO,
  ENTITY_CHANGED_EVENT,
  ENTITY_CREATED_EVENT,
  ENTITY_DELETED_EVENT,
  type EventTable,
  ensureThat,
  eventOf,
  ifDefined,
  ok,
  PolygonGeometry,
} from '@/domain/kernel'
import { plotGeometry } from './geometry'
import type { Plot } from './Plot'
import {
  PlotApprovedPolygonRevalidationDateChangedSchema,
  PlotGeometryChangedSchema,
  PlotLegacyIdChangedSchema,
  PlotNotesChangedSchema,
  PlotPhotoAddedSchema,
  PlotPhotoRemovedSchema,
  PlotPolygonApprovedSchema,
  PlotPolygonUnapprovedSchema,
  PlotRegisteredSchema,
} from './payloads'
import { PlotManagementUserRoles as allowRoles } from './vocabulary'

const event = eventOf<Plot>()

export const plotEvents: EventTable<Plot> = {
  PlotRegistered: event({
    kind: ENTITY_CREATED_EVENT,
    allowRoles,
    schema: PlotRegisteredSchema,
    apply: (plot, { payload }) => {
      const geometry = plotGeometry(payload.geometry)
      // Ends the event before a field is set.
      if (geometry.isErr()) return geometry
      plot.geometry = geometry.value
      plot.regionId = payload.regionId
      plot.villageId = payload.villageId
      plot.legacyId = payload.legacyId
      // Without a word on it in the payload, a new plot is active.
      plot.isActive = payload.isActive ?? true
      plot.updateNotes(payload.notes)
    },
  }),
  PlotGeometryChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotGeometryChangedSchema,
    apply: (plot, { payload }) => {
      const geometry = plotGeometry(payload.geometry)
      if (geometry.isErr()) return geometry
      plot.geometry = geometry.value
      plot.updateNotes(payload.notes)
    },
  }),
  PlotPolygonApproved: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotPolygonApprovedSchema,
    // A polygon in the payload makes the plot's own shape irrelevant; otherwise that shape must be
    // a polygon already.
    validate: (plot, { payload }) =>
      payload.polygon ? ok() : plot.ensureGeometryIsPolygon('Missing polygon to approve'),
    apply: (plot, { payload, metadata }) => {
      const outline = payload.polygon
        ? PolygonGeometry.fromGeoJson(payload.polygon)
        : plot.ensureGeometryIsPolygon('Missing polygon')
      // The polygon and the date must both be good before anything changes. A date that is not
      // given passes as undefined.
      const approval = combine(outline, ifDefined(payload.revalidateAfter, dateTimeFromISO))
      if (approval.isErr()) return approval
      const [polygon, revalidateAfter] = approval.value
      plot.approvedPolygon = polygon
      // The time of the event, not of its handling, so applying it again later gives the same
      // value.
      plot.polygonApprovedAt = metadata.occurredAt
      // An approval without a date wipes the one set before it.
      plot.polygonRevalidateAfter = revalidateAfter
      plot.polygonIssues = undefined
      plot.updateNotes(payload.notes)
      // Without this flag the plot may remain a point while it has an approved polygon.
      if (payload.useAsGeometry) plot.geometry = polygon
    },
  }),
  PlotPolygonUnapproved: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotPolygonUnapprovedSchema,
    validate: plot => plot.ensureGeometryIsPolygon('Missing polygon to unapprove'),
    apply: (plot, { payload }) => {
      // The outline goes together with its two times, so no revalidation date outlives the
      // approval it belongs to.
      plot.approvedPolygon = undefined
      plot.polygonApprovedAt = undefined
      plot.polygonRevalidateAfter = undefined
      // Issues that are not given stay as they were; an empty text takes them away.
      if (payload.issues !== undefined) plot.polygonIssues = payload.issues.trim() || undefined
      plot.updateNotes(payload.notes)
    },
  }),
  PlotApprovedPolygonRevalidationDateChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotApprovedPolygonRevalidationDateChangedSchema,
    // Removing the date passes even when nothing is approved, since only a given date needs a
    // polygon to refer to.
    validate: (plot, { payload }) =>
      ensureThat(!payload.revalidateAfter || plot.approvedPolygon, DomainError, ['No approved polygon']),
    apply: (plot, { payload }) => {
      const revalidateAfter = ifDefined(payload.revalidateAfter, dateTimeFromISO)
      if (revalidateAfter.isErr()) return revalidateAfter
      plot.polygonRevalidateAfter = revalidateAfter.value
      plot.updateNotes(payload.notes)
    },
  }),
  PlotNotesChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotNotesChangedSchema,
    apply: (plot, { payload }) => plot.updateNotes(payload.notes),
  }),
  PlotLegacyIdChanged: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotLegacyIdChangedSchema,
    apply: (plot, { payload }) => {
      // An undefined id is stored as it is and so removes the old one. Uniqueness is settled
      // earlier, in changeLegacyId, because this step sees one plot only.
      plot.legacyId = payload.legacyId
    },
  }),
  PlotPhotoAdded: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotPhotoAddedSchema,
    apply: (plot, { payload }) => {
      // Building a new array means that a list handed out earlier does not change under its
      // reader.
      plot.photoFileIds = [...plot.photoFileIds, payload.photoFileId]
    },
  }),
  PlotPhotoRemoved: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    schema: PlotPhotoRemovedSchema,
    apply: (plot, { payload }) => {
      // Taking the first id from [first, second] leaves [second]; an id that is not in the list
      // changes nothing.
      plot.photoFileIds = plot.photoFileIds.filter(id => id !== payload.photoFileId)
    },
  }),
  PlotActivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    // An active plot cannot be activated again, so each recorded activation stands for a real
    // change.
    validate: plot => ensureThat(!plot.isActive),
    apply: plot => {
      plot.isActive = true
    },
  }),
  PlotDeactivated: event({
    kind: ENTITY_CHANGED_EVENT,
    allowRoles,
    validate: plot => ensureThat(plot.isActive),
    apply: plot => {
      plot.isActive = false
    },
  }),
  PlotDeleted: event({
    kind: ENTITY_DELETED_EVENT,
    allowRoles,
    // No field changes; the kind of the event is what marks the deletion.
    apply: () => {},
  }),
}
