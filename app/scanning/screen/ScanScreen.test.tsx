import { NavigationContainer } from '@react-navigation/native'
import { fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { beforeAll, expect, it, vi } from 'vitest'
import { setUserData, store } from '@/app/core/store'
import { PlainStack } from '@/app/frame/guard/testing/PlainStack'
import { useSdkCount } from '@/app/frame/queries'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { createKeyValueStore } from '@/app/platform/keyValueStore'
import { simulatedNfc } from '@/app/platform/simulated/nfc'
import { simulatedPosition } from '@/app/platform/simulated/position'
import { tagOf } from '@/app/platform/simulated/tagTray'
import { TaproSdk } from '@/client'
import { createSqliteDriver } from '@/client/sqlite/sqliteDriver.node'
import { makeDirectory } from '@/client/testing/directories'
import { Barrel, BarrelId } from '@/domain/collection'
import { contexts, testFacility, testTenantId } from '@/domain/kernel/testing'
import { ScanScreen } from './ScanScreen'
import { useScanning } from './useScanning'

beforeAll(() => {
  TaproSdk.init({
    baseUrl: 'http://server',
    version: 'test',
    sqlDriver: createSqliteDriver({ directory: makeDirectory() }),
    keyValueStore: createKeyValueStore([]),
    onBlockedWrite: () => {},
    onTokenRenewed: () => {},
    onSessionClosed: () => {},
  })
  store.dispatch(
    setUserData({
      accessToken: 'token',
      activeRole: 'driver',
      facilities: [testFacility.exportData()],
      userProfile: { id: contexts.driver.userId, tenantId: testTenantId, roles: ['driver', 'warehouse-operator'] },
    }),
  )
  simulatedPosition.moveTo()
})

const registerBarrel = async (labelNumber: string): Promise<Barrel> => {
  const content = { barrelType: 'standard', labelNumber, isRfidTagReady: true } as const
  const [barrel] = await Barrel.register(BarrelId.generate(), content)._unwrapOrThrow()
  return barrel
}

const pickUp = (barrel: Barrel) => barrel.pickUpFromPickupZone()

function PickupScreen() {
  const scan = useScanning({
    isOnline: false,
    load: useSdkCount(Barrel, { query: {} }),
    accept: barrel => pickUp(barrel.pretend()),
    onSubmitted: () => {},
  })
  return (
    <ScanScreen scan={scan} title="Pick up" confirmLabel="Confirm" onConfirm={() => scan.submit(pickUp)}>
      {count => <Text>{scan.leftOf(count)} left</Text>}
    </ScanScreen>
  )
}

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const scanned = async ({ id, labelNumber }: Barrel) => {
  await simulatedNfc.tap(tagOf({ type: 'B', payload: { barrelId: id } }))
  await screen.findAllByText(labelNumber)
}

it('names the barrel that spoils a list, and lets it be taken off', async () => {
  vi.spyOn(console, 'error').mockReturnValue(undefined)
  const barrels = [await registerBarrel('000001'), await registerBarrel('000002'), await registerBarrel('000003')]
  const [good, bad, another] = barrels as [Barrel, Barrel, Barrel]
  render(
    <Surroundings>
      <OverlayHost>
        <NavigationContainer>
          <PlainStack.Navigator>
            <PlainStack.Screen name="pickup" component={PickupScreen} />
          </PlainStack.Navigator>
        </NavigationContainer>
      </OverlayHost>
    </Surroundings>,
  )
  await screen.findByText('3 left')
  for (const barrel of barrels) await scanned(barrel)
  await screen.findByText('0 left')
  await bad.markBarrelDamaged()._unwrapOrThrow()

  await press('Confirm')
  await screen.findByText(/^Could not save: /)
  const sheet = await screen.findByRole('dialog', { name: 'Barrel cannot be scanned now' })
  expect(sheet.textContent).toContain(bad.labelNumber)
  expect([good, another].map(({ location }) => location.type)).toEqual(['facility', 'facility'])
  fireEvent.keyDown(document, { key: 'Escape' })
  await press('Unscan')
  await screen.findByText('1 left')

  await press('Confirm')
  await vi.waitFor(() =>
    expect(barrels.map(({ location }) => location.type)).toEqual(['transit', 'facility', 'transit']),
  )
})
