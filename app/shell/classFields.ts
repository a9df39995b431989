class Loaded {
  constructor() {
    this.load()
  }
  load() {}
}

class Entity extends Loaded {
  filledByBase?: number
  ownWithValue: number | undefined = undefined

  override load() {
    this.filledByBase = 1
    this.ownWithValue = 1
  }
}

/**
 * Entities are filled by the constructor of their base class. A bundler that then sets every declared field to
 * undefined would wipe what was loaded, and the next write would store the loss: such a build must not start.
 */
export function checkClassFields() {
  const entity = new Entity()
  if (entity.filledByBase !== 1 || entity.ownWithValue !== undefined)
    throw new Error('This build treats class fields differently from the sources it was made of.')
}
