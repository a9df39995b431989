/*
 * Models a plot with its shape, notes, photos and the approval of its outline. The changing
 * methods record events, and the handlers in plotEvents check them and set the fields. What a
 * single plot cannot know, whether another one holds a legacy id, is looked up here before the
 * event is recorded. Photos come in through the file handlers, which File calls on when it
 * attaches or deletes a file.
 */
import {
  type CDateTime,
  DomainError,
  Entity,
  type EntityEvent,
  type EventContext,
  ensureThat,
  entityManager,
  err,
  type FileHandlerTable,
  fullEntityContextOverrides,
  ifDefinedAsync,
  NotFound,
  ok,
  PolygonGeometry,
  type RegionId,
  type Result,
  type ResultAsync,
} from '@/domain/kernel'
import { FILE_CONTENT_TYPE_IMAGE, type FileId } from '../file/vocabulary'
import { ensureNoneFound, unlessItsOwn } from '../uniqueness'
import type { VillageId } from '../village/vocabulary'
import { PlotEntityConflict } from './errors'
import { plotEvents } from './events'
import { type PlotGeometry, plotGeometryData } from './geometry'
import type {
  PlotApprovedPolygonRevalidationDateChangedPayload,
  PlotGeometryChangedPayload,
  PlotGeometryData,
  PlotLegacyIdChangedPayload,
  PlotNotesChangedPayload,
  PlotPolygonApprovedPayload,
  PlotPolygonUnapprovedPayload,
  PlotRegisteredPayload,
} from './payloads'
import { E_PLOT, PLOT_FILE_TYPE_PLOT_PHOTO, type PlotId } from './vocabulary'

/**
 * Tells the file methods of Entity how a plot keeps its photos: images only, as many as wanted,
 * each change recorded as an event of the plot. As hasMany is set, File.of fails for this type and
 * FileCollection.of reads it.
 */
const plotFileHandlers: FileHandlerTable<Plot> = {
  [PLOT_FILE_TYPE_PLOT_PHOTO]: {
    accept: [FILE_CONTENT_TYPE_IMAGE],
    hasMany: true,
    get: plot => plot.photoFileIds,
    attach: (plot, photoFileId, context) => plot.recordThat('PlotPhotoAdded', { photoFileId }, context),
    detach: (plot, photoFileId, context) => plot.recordThat('PlotPhotoRemoved', { photoFileId }, context),
  },
}

/** A parcel of land that harvests come from. */
export class Plot extends Entity {
  // A plot that is loaded or created always has these.
  regionId!: RegionId
  villageId!: VillageId
  /**
   * Separate from approvedPolygon: an approval replaces this shape only when useAsGeometry is set.
   */
  geometry!: PlotGeometry

  /** The plot's id in an earlier registry. */
  legacyId?: string = undefined
  isActive = true
  notes = ''
  /**
   * The photo events put a new array here instead of changing the old one. Ids stand in the order
   * of attaching.
   */
  photoFileIds: readonly FileId[] = []

  approvedPolygon?: PolygonGeometry = undefined
  /**
   * Set and cleared together with approvedPolygon.
   */
  polygonApprovedAt?: CDateTime = undefined
  /** After this time the approved outline is to be checked again. */
  polygonRevalidateAfter?: CDateTime = undefined
  /**
   * Cleared by an approval; an unapproval may set it.
   */
  polygonIssues?: string = undefined

  override get _events() {
    return plotEvents
  }

  override get _fileHandlers() {
    return plotFileHandlers
  }

  static register(
    id: PlotId,
    payload: PlotRegisteredPayload,
    context?: EventContext,
  ): ResultAsync<[Plot, EntityEvent]> {
    // The lookup comes before the creation, so a conflict leaves no plot behind. Without a legacy
    // id it is skipped.
    return ifDefinedAsync(payload.legacyId, legacyId => this.ensureLegacyIdIsUnique(legacyId, context)).andThen(() =>
      this.createWith(id, 'PlotRegistered', payload, context),
    )
  }

  changeGeometry(payload: PlotGeometryChangedPayload, context?: EventContext) {
    return this.recordThat('PlotGeometryChanged', payload, context)
  }

  /**
   * With no polygon in the payload the plot's own geometry is approved, which must then be a
   * polygon.
   */
  approvePolygon(payload: PlotPolygonApprovedPayload = {}, context?: EventContext) {
    return this.recordThat('PlotPolygonApproved', payload, context)
  }

  /**
   * Leaving out the date removes the present one.
   */
  changeApprovedPolygonRevalidationDate(
    payload: PlotApprovedPolygonRevalidationDateChangedPayload,
    context?: EventContext,
  ) {
    return this.recordThat('PlotApprovedPolygonRevalidationDateChanged', payload, context)
  }

  unapprovePolygon(payload: PlotPolygonUnapprovedPayload = {}, context?: EventContext) {
    return this.recordThat('PlotPolygonUnapproved', payload, context)
  }

  changeNotes(payload: PlotNotesChangedPayload, context?: EventContext) {
    return this.recordThat('PlotNotesChanged', payload, context)
  }

  changeLegacyId(payload: PlotLegacyIdChangedPayload, context?: EventContext) {
    // The check lets a plot keep the legacy id that it has already. Without an id in the payload
    // the check is skipped and the present id is removed.
    return ifDefinedAsync(payload.legacyId, legacyId =>
      unlessItsOwn(this.id, Plot.ensureLegacyIdIsUnique(legacyId, context)),
    ).andThen(() => this.recordThat('PlotLegacyIdChanged', payload, context))
  }

  activate(context?: EventContext) {
    return this.recordThat('PlotActivated', {}, context)
  }

  deactivate(context?: EventContext) {
    return this.recordThat('PlotDeactivated', {}, context)
  }

  delete(context?: EventContext) {
    return this.recordThat('PlotDeleted', {}, context)
  }

  /**
   * Methods are given by name, so renaming one means changing its string here. The two photo
   * events are absent because photos are added and removed through File, which keeps both sides in
   * step.
   */
  static {
    Plot.Command('PlotRegistered', 'register')
    Plot.Command('PlotGeometryChanged', 'changeGeometry')
    Plot.Command('PlotPolygonApproved', 'approvePolygon')
    Plot.Command('PlotApprovedPolygonRevalidationDateChanged', 'changeApprovedPolygonRevalidationDate')
    Plot.Command('PlotPolygonUnapproved', 'unapprovePolygon')
    Plot.Command('PlotNotesChanged', 'changeNotes')
    Plot.Command('PlotLegacyIdChanged', 'changeLegacyId')
    Plot.Command('PlotActivated', 'activate')
    Plot.Command('PlotDeactivated', 'deactivate')
    Plot.Command('PlotDeleted', 'delete')
  }

  /** Notes that are not given stay as they were. */
  updateNotes(notes?: string): void {
    // A blank text is not the same as none: it is trimmed to nothing and so clears the notes.
    if (notes !== undefined) this.notes = notes.trim()
  }

  getGeometryData(): PlotGeometryData {
    return plotGeometryData(this.geometry)
  }

  /**
   * Hands back the polygon itself, typed as such, so that an approval can go on with it. The
   * caller words the error.
   */
  ensureGeometryIsPolygon(message: string): Result<PolygonGeometry> {
    return this.geometry instanceof PolygonGeometry ? ok(this.geometry) : err(new DomainError(message))
  }

  static findByLegacyId(legacyId: string, context?: EventContext): ResultAsync<Plot> {
    // Takes the first match. An empty list leaves plot undefined, which becomes NotFound.
    return entityManager()
      .findMany<Plot>(E_PLOT, { legacyId }, fullEntityContextOverrides(context))
      .andThen(([plot]) => ensureThat(plot, NotFound, [`Plot not found by legacy ID: ${legacyId}`]))
  }

  static ensureLegacyIdIsUnique(legacyId: string, context?: EventContext): ResultAsync<void> {
    // Turns the search round: NotFound is the good outcome here, and a plot that is found becomes
    // a conflict that names it.
    return ensureNoneFound(Plot.findByLegacyId(legacyId, context), ({ id }) => {
      const message = `Plot with legacy ID=${legacyId} is already registered, existing plot ID=${id}`
      return new PlotEntityConflict(id, message)
    })
  }
}
