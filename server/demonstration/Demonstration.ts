import { hashPassword } from '../accounts/passwords'
import type { Backend } from '../Backend'
import { addAccounts } from './addAccounts'
import { findPassword, tellPassword } from './password'
import { type RecordedSeason, recordSeason } from './recordSeason'
import { staff } from './staff'
import { findWorkplace, newWorkplace, type Workplace } from './Workplace'

/** A facility with its staff, its farmers and a season's work. */
export class Demonstration {
  private season?: RecordedSeason

  constructor(
    private readonly backend: Backend,
    private readonly withSeason: boolean,
  ) {}

  /** Goes on where an earlier start left off. A season that nobody worked with begins anew, so that it ends today. */
  async start(): Promise<void> {
    if (!findWorkplace(this.backend.directory)) await this.begin()
    else if (!this.backend.entities.hasEvents()) await this.restore()
  }

  /** Tells a person at the computer how to get in. */
  introduce(): string {
    const accounts = Object.values(staff).map(({ email, roles }) => `  ${email.padEnd(30)} ${roles.join(', ')}`)
    const heading = `For development, tests and demonstrations. Sign in with ${tellPassword()} as:`
    return [heading, ...accounts].join('\n')
  }

  private async begin(): Promise<void> {
    const workplace = newWorkplace()
    const hashing = hashPassword(findPassword())
    const season = await this.record(workplace)
    const passwordHash = await hashing
    // Together, so that a first start that is cut short leaves nothing half done.
    this.backend.db.transaction(() => {
      addAccounts(this.backend, workplace, passwordHash)
      this.putBack(workplace, season)
    })
  }

  /** The season's data as they were, whatever became of them. Handsets learn of it as of any other change. */
  async restore(): Promise<void> {
    const workplace = findWorkplace(this.backend.directory)
    if (workplace) this.putBack(workplace, await this.record(workplace))
  }

  private async record(workplace: Workplace): Promise<RecordedSeason> {
    const nothing = { entities: [], photos: [] }
    this.season ??= this.withSeason ? await recordSeason(workplace, this.backend.now()) : nothing
    return this.season
  }

  private putBack({ tenantId }: Workplace, { entities, photos }: RecordedSeason) {
    const { contents, db, entities: store, now } = this.backend
    db.transaction(() => {
      store.endAll(tenantId, now())
      contents.removeAllOf(tenantId)
      store.save(tenantId, entities, [])
      for (const { key, contents: photo } of photos) contents.add(key, photo)
    })
  }
}
