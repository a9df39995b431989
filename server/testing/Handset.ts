import {
  Barrel,
  type Entity,
  type EntityClass,
  type EntityEvent,
  EntityId,
  entityManager,
  NoopEntityEventStorage,
  ok,
  okAsync,
  type ResultAsync,
  type StaticEventContext,
  serializer,
} from '@/domain'

/** Works offline as its user, and keeps what it did until it is sent. */
export class Handset extends NoopEntityEventStorage {
  events: [text: string, version: number][] = []

  constructor(readonly user: StaticEventContext) {
    super()
  }

  override append(event: EntityEvent, expectedVersion = -1): ResultAsync<number> {
    const version = expectedVersion + 1
    this.events.push([serializer.serialize(event), version])
    return okAsync(version)
  }

  async registerBarrel(labelNumber: string): Promise<Barrel> {
    const payload = { barrelType: 'standard', labelNumber, isRfidTagReady: true }
    return this.create(Barrel, 'BarrelRegistered', payload)
  }

  /** Without the checks of the class's own creator, which look into a store. */
  async create<E extends Entity>(type: EntityClass<E>, which: string, payload: object): Promise<E> {
    const made = entityManager().entityFactory.makeFromEventContext(type, EntityId().generate(), this.user)
    const entity = this.hold(made._unwrapOrThrow())
    await entity.recordThat(which, payload, this.user)._unwrapOrThrow()
    return entity
  }

  /** An entity as an exchange gave it. */
  open<E extends Entity>(text = ''): E {
    return this.hold(entityManager().deserialize(text) as E)
  }

  private hold<E extends Entity>(entity: E): E {
    return entity.setEventEntityStorage(this).setRegisterFn(() => ok())
  }
}
