import { InvalidArgument, RuntimeError } from '../errors'
import { err, ok, type Result } from '../result'
import type { CDateTime } from '../values/datetime'
import type { EntityId } from '../values/entityId'
import type { FacilityId, FullEntityId, FullEntityIdContext, TenantId } from '../values/fullEntityId'

/** The state of an entity as a record. */
export type EntityProps = Record<string, unknown>

/**
 * Which entity it is, and what it holds. A field that begins with an underscore is a cache or a binding: never stored,
 * copied or sent.
 */
export class EntityState {
  /** The type name under which the class is registered. */
  static _entityType?: string

  id!: EntityId
  tenantId!: TenantId
  facilityId!: FacilityId
  /** That of the last applied event; -1 before the first. */
  entityVersion = -1
  archivedAt?: CDateTime = undefined
  deletedAt?: CDateTime = undefined

  constructor(fullId?: FullEntityId) {
    if (!fullId) return
    if (!this._entityType) throw new RuntimeError(`Entity is not registered: ${this.constructor.name}`)
    this.id = fullId.entityId
    this.tenantId = fullId.tenantId
    this.facilityId = fullId.facilityId
  }

  get _entityType(): string {
    return (this.constructor as typeof EntityState)._entityType ?? ''
  }

  getFullId(): FullEntityId {
    return { tenantId: this.tenantId, facilityId: this.facilityId, entityId: this.id, entityType: this._entityType }
  }

  getFullEntityIdContext(): FullEntityIdContext {
    return { tenantId: this.tenantId, facilityId: this.facilityId }
  }

  matchesContext({ tenantId, facilityId }: FullEntityIdContext): boolean {
    return tenantId === this.tenantId && facilityId === this.facilityId
  }

  ensureMatchesContext(context: FullEntityIdContext): Result<void> {
    if (this.matchesContext(context)) return ok()
    const message = `Entity ${this._entityType} with ID=${this.id} does not match the context`
    return err(new InvalidArgument(message, { expected: context, actual: this.getFullEntityIdContext() }))
  }

  exportEntityProps(): EntityProps {
    const props: EntityProps = {}
    for (const field of Object.keys(this)) {
      if (!field.startsWith('_')) props[field] = this[field as keyof this]
    }
    return props
  }

  /**
   * Takes over a state that `exportEntityProps` gave. The state may come from outside, so nothing else is taken: no
   * binding, no method, no other identity.
   */
  importEntityProps(props: EntityProps): this {
    const fields = this as unknown as EntityProps
    const methods = Object.getPrototypeOf(this)
    for (const field in props) {
      if (field.startsWith('_') || IDENTITY_FIELDS.has(field) || field in methods) continue
      fields[field] = props[field]
    }
    return this
  }
}

const IDENTITY_FIELDS = new Set(['id', 'tenantId', 'facilityId'])
