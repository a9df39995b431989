/*
 * Checks for which roles the side menu offers the entry for managing NFC tags. Each case puts a
 * signed-in person into the real store, renders the menu and counts the matching buttons.
 */
import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, beforeAll, expect, it } from 'vitest'
import { setUserData, store } from '@/app/core/store'
import { startClient } from '@/app/frame/guard/testing/startClient'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import type { UserRole } from '@/domain/kernel'
import { contexts, testFacility, testTenantId } from '@/domain/kernel/testing'
import { SideMenu } from './SideMenu'

beforeAll(() => startClient('driver'))
afterEach(cleanup)

// The first role of a row is the active one. The last row keeps 'driver' active and adds
// 'hub-operator', which shows that a further role is enough for the entry.
it.each<[isOffered: boolean, activeRole: UserRole, ...furtherRoles: UserRole[]]>([
  [false, 'driver'],
  [false, 'field-agent'],
  [true, 'hub-operator'],
  [true, 'driver', 'hub-operator'],
])('offers the tags to whoever may register what bears them: %s for a %s', async (isOffered, activeRole, ...others) => {
  const userProfile = { id: contexts.driver.userId, tenantId: testTenantId, roles: [activeRole, ...others] }
  const facilities = [testFacility.exportData()] as const
  store.dispatch(setUserData({ accessToken: 'token', activeRole, facilities, userProfile }))
  render(<SideMenu />, { wrapper: AroundSheets })
  // Waits for an entry that every case expects. Otherwise a count of 0 could pass merely because
  // the menu wasn't drawn yet.
  await screen.findByRole('button', { name: 'Inspect NFC' })
  expect(screen.queryAllByRole('button', { name: 'Manage NFC tags' })).toHaveLength(isOffered ? 1 : 0)
})
