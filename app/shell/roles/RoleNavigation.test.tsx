/*
 * Checks that RoleNavigation stacks two different batches on the same route, so that going back
 * leads from the second to the first.
 */
import { act, cleanup, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { afterEach, expect, it } from 'vitest'
import { navigate, navigationRef, ROUTES, useRouteParams } from '@/app/core/routes'
import { AroundSheets } from '@/app/kit/testing/AroundSheets'
import { RoleNavigation } from './RoleNavigation'

afterEach(cleanup)

function Details() {
  return <Text>{useRouteParams(ROUTES.HUB_BATCH_DETAILS).batchId}</Text>
}

it('goes back from one batch to the other that led to it', async () => {
  const screens = { [ROUTES.HUB_HOME]: () => null, [ROUTES.HUB_BATCH_DETAILS]: Details }
  render(<RoleNavigation home={ROUTES.HUB_HOME} screens={screens} />, { wrapper: AroundSheets })
  // Lists the batchId of each route on the stack. The home route has no parameters and gives
  // undefined.
  const opened = () =>
    navigationRef.getRootState()?.routes.map(({ params }) => (params as { batchId?: string })?.batchId)
  // Opening 'second' twice must add one entry, so three calls leave home and two batches.
  for (const batchId of ['first', 'second', 'second']) act(() => navigate(ROUTES.HUB_BATCH_DETAILS, { batchId }))
  expect(opened()).toEqual([undefined, 'first', 'second'])
  await screen.findByText('second')
  act(() => navigationRef.goBack())
  expect(opened()).toEqual([undefined, 'first'])
})
