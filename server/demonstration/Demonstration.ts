import { JuteBag, JuteBagManualLabel } from '@/domain'
import { hashPassword } from '../accounts/passwords'
import type { Backend } from '../Backend'
import { addAccounts } from './addAccounts'
import { findPassword, tellPassword } from './password'
import { type Past, type RecordedSeason, recordSeason } from './recordSeason'
import { staff } from './staff'
import { findWorkplace, newWorkplace, type Workplace } from './Workplace'

/** What a facility begins with: its staff alone, or their season's work too, or also that of ten years before it. */
export const seeds = ['staff', 'season', 'large', 'scattered'] as const
export type Seed = (typeof seeds)[number]

const pastOf: Record<Exclude<Seed, 'staff'>, Past> = { season: 'none', large: 'long', scattered: 'scattered' }

/** A facility with its staff, its farmers and a season's work. */
export class Demonstration {
  private readonly passwordHash = hashPassword(findPassword())
  private season?: RecordedSeason

  constructor(
    private readonly backend: Backend,
    private readonly seed: Seed,
  ) {}

  /** Goes on where an earlier start left off. A season that nobody worked with begins anew, so that it ends today. */
  async start(): Promise<void> {
    const { db, directory, entities } = this.backend
    const known = findWorkplace(directory)
    const workplace = known ?? newWorkplace()
    const season = entities.hasEvents() ? undefined : await this.record(workplace)
    const passwordHash = await this.passwordHash
    // Together, so that a first start that is cut short leaves nothing half done.
    db.transaction(() => {
      if (!known) addAccounts(this.backend, workplace)
      this.givePasswords(workplace, passwordHash)
      if (season) this.putBack(workplace, season)
    })
  }

  /** Tells a person at the computer how to get in. */
  introduce(): string {
    const accounts = Object.values(staff).map(({ email, roles }) => `  ${email.padEnd(30)} ${roles.join(', ')}`)
    const heading = `For development, tests and demonstrations. Sign in with ${tellPassword()} as:`
    return [heading, ...accounts].join('\n')
  }

  /** The season and the passwords as they were, whatever became of them. Handsets learn of it as of any other change. */
  async restore(): Promise<void> {
    const workplace = findWorkplace(this.backend.directory)
    if (!workplace) return
    const season = await this.record(workplace)
    const passwordHash = await this.passwordHash
    this.backend.db.transaction(() => {
      this.givePasswords(workplace, passwordHash)
      this.putBack(workplace, season)
    })
  }

  private async record(workplace: Workplace): Promise<RecordedSeason> {
    const { seed } = this
    const nothing = { entities: [], photos: [], past: [] }
    this.season ??= seed === 'staff' ? nothing : await recordSeason(workplace, this.backend.now(), pastOf[seed])
    return this.season
  }

  /** Every start tells the password, so it must be right even when somebody changed theirs, or the setting. */
  private givePasswords({ userIds }: Workplace, passwordHash: string) {
    for (const userId of Object.values(userIds)) this.backend.directory.changePassword(userId, passwordHash)
  }

  private putBack({ tenantId }: Workplace, { entities, photos, past }: RecordedSeason) {
    const { bagNumbers, contents, entities: store, now } = this.backend
    store.endAll(tenantId, now())
    contents.removeAllOf(tenantId)
    store.save(tenantId, entities, [])
    store.saveTexts(tenantId, past)
    for (const { key, contents: photo } of photos) contents.add(key, photo)
    for (const bag of entities.filter(entity => entity instanceof JuteBag)) {
      const label = JuteBagManualLabel.numberToRaw(bag.labelNumber)
      for (const batchId of bag.batchIds) label.map(({ perBatchNumber }) => bagNumbers.skipTo(batchId, perBatchNumber))
    }
  }
}
