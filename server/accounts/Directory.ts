/*
 * Reads and writes the users, facilities, tenants and regions, and who belongs to which facility.
 * Roles and facility data lie in single columns as JSON text: the queries give rows typed by Row,
 * and toUser or toFacility parses them before they leave. Directory keeps no copy of its own, so a
 * changed password or photo is read from the database the next time somebody asks.
 */
import type { FacilityData, FacilityId, RegionId, TenantId, UserId, UserRole } from '@/domain'
import type { Database } from '../storage/Database'

export interface User {
  id: UserId
  tenantId: TenantId
  email: string
  passwordHash: string
  roles: UserRole[]
  firstName: string
  lastName: string
  photoId: string | null
}

export interface FacilityRecord extends FacilityData {
  region: { id: RegionId; name: string }
}

export interface ServedFacility {
  /** Counts the facilities of this server. */
  number: number
  tenantId: TenantId
  data: FacilityRecord
}

/**
 * The aliases give the columns the names of the fields of User, so a row needs nothing but its
 * roles parsed. A new field of User has to be added here and in addUser.
 */
const USER = `users.id, users.tenant_id AS tenantId, email, password_hash AS passwordHash, roles,
  first_name AS firstName, last_name AS lastName, photo_id AS photoId`

/**
 * T as the database gives it: the fields named in Texts are still JSON text, the others are as
 * they will be.
 */
type Row<T, Texts extends keyof T> = Omit<T, Texts> & Record<Texts, string>

const toUser = (row: Row<User, 'roles'>): User => ({ ...row, roles: JSON.parse(row.roles) })
const toFacility = (row: Row<ServedFacility, 'data'>): ServedFacility => ({ ...row, data: JSON.parse(row.data) })

/** Who works where. */
export class Directory {
  constructor(private readonly db: Database) {}

  /**
   * Gives undefined for an unknown id, as the other find methods do, since the first of no rows is
   * undefined.
   */
  findUser(id: UserId): User | undefined {
    return this.db.all<Row<User, 'roles'>>(`SELECT ${USER} FROM users WHERE id = ?`, id).map(toUser)[0]
  }

  findUserByEmail(email: string): User | undefined {
    return this.db.all<Row<User, 'roles'>>(`SELECT ${USER} FROM users WHERE email = ?`, email.trim()).map(toUser)[0]
  }

  findFacility(id: FacilityId): ServedFacility | undefined {
    const rows = this.db.all<Row<ServedFacility, 'data'>>(
      'SELECT number, tenant_id AS tenantId, data FROM facilities WHERE id = ?',
      id,
    )
    return rows.map(toFacility)[0]
  }

  /** The first is where the user works now. */
  facilitiesOf(userId: UserId): ServedFacility[] {
    const rows = this.db.all<Row<ServedFacility, 'data'>>(
      `SELECT number, tenant_id AS tenantId, data FROM facilities JOIN facility_users ON facility_id = id
      WHERE user_id = ? ORDER BY number`,
      userId,
    )
    return rows.map(toFacility)
  }

  /**
   * In no particular order, unlike facilitiesOf.
   */
  usersOf(facilityId: FacilityId): User[] {
    const rows = this.db.all<Row<User, 'roles'>>(
      `SELECT ${USER} FROM users JOIN facility_users ON user_id = users.id WHERE facility_id = ?`,
      facilityId,
    )
    return rows.map(toUser)
  }

  regionsOf(tenantId: TenantId): Record<RegionId, string> {
    const rows = this.db.all<{ id: RegionId; name: string }>(
      'SELECT id, name FROM regions WHERE tenant_id = ?',
      tenantId,
    )
    return Object.fromEntries(rows.map(({ id, name }) => [id, name]))
  }

  /**
   * Expects the finished hash, never the password itself. For an unknown user no row matches, and
   * nothing happens.
   */
  changePassword(userId: UserId, passwordHash: string): void {
    this.db.run('UPDATE users SET password_hash = ? WHERE id = ?', passwordHash, userId)
  }

  changePhoto(userId: UserId, photoId: string | null): void {
    this.db.run('UPDATE users SET photo_id = ? WHERE id = ?', photoId, userId)
  }

  addTenant(id: TenantId, regions: Record<RegionId, string>): void {
    this.db.run('INSERT INTO tenants (id) VALUES (?)', id)
    for (const [regionId, name] of Object.entries(regions))
      this.db.run('INSERT INTO regions (id, tenant_id, name) VALUES (?, ?, ?)', regionId, id, name)
  }

  /**
   * The number is not given here; it is left to the database. The id is stored twice, as a column
   * to search by and within the data, so the two must stay equal.
   */
  addFacility(tenantId: TenantId, data: FacilityRecord): void {
    this.db.run(
      'INSERT INTO facilities (id, tenant_id, data) VALUES (?, ?, ?)',
      data.id,
      tenantId,
      JSON.stringify(data),
    )
  }

  /**
   * Without facility ids the user can sign in, but atFacility refuses them everywhere.
   */
  addUser(user: User, ...facilityIds: FacilityId[]): void {
    const { id, tenantId, email, passwordHash, roles, firstName, lastName, photoId } = user
    this.db.run(
      `INSERT INTO users (id, tenant_id, email, password_hash, roles, first_name, last_name, photo_id)
      VALUES (?, ?, ?, ?, ?, ?, ?, ?)`,
      ...[id, tenantId, email, passwordHash, JSON.stringify(roles), firstName, lastName, photoId],
    )
    for (const facilityId of facilityIds)
      this.db.run('INSERT INTO facility_users (facility_id, user_id) VALUES (?, ?)', facilityId, id)
  }
}
