/*
 * Checks how the settings of a build become an environment, and which channels the logger lets
 * through. The environment cases pass plain objects to `chooseEnvironment`, so they don't depend
 * on the variables of the running process.
 */
import { expect, it, vi } from 'vitest'
import { channelsOf, createChannelLogger } from './channelLogger'
import { chooseEnvironment } from './environments'

it('takes the named environment, and lays the settings of the build over it', () => {
  // An empty server counts as not given, so the address from the table stays.
  expect(chooseEnvironment({ environment: 'local', server: '' })).toEqual({
    ENV: 'local',
    BASE_URL: 'http://10.0.2.2:33000',
  })
  // Without a named environment the choice falls on "int", which brings the label "print". The
  // text 'false' must become a real false.
  expect(chooseEnvironment({ server: 'https://int.tapro.example', isDev: 'false', fakePosition: '9.7,4.05' })).toEqual({
    ENV: 'int',
    BASE_URL: 'https://int.tapro.example',
    BUILD_LABEL: 'print',
    IS_DEV: false,
    FAKE_GPS_COORDS: [9.7, 4.05],
  })
})

it('refuses a build that names an unknown environment or no real position', () => {
  expect(() => chooseEnvironment({ environment: 'prod' })).toThrow('Unknown environment: prod')
  // Every object inherits `toString`, so a plain lookup would find something; only own keys of the
  // table count.
  expect(() => chooseEnvironment({ environment: 'toString' })).toThrow('Unknown environment: toString')
  expect(() => chooseEnvironment({ environment: 'dev', fakePosition: '9.7' })).toThrow('Not a longitude')
})

it('logs for the named channels alone', () => {
  const log = vi.spyOn(console, 'log').mockReturnValue(undefined)
  // The blanks after the comma are dropped, while upper and lower case must match exactly.
  const Debug = createChannelLogger(channelsOf('xhrService,   useNFC'))
  Debug.log('useNFC', 'read', 7)
  Debug.log('usenfc', 'read')
  Debug.logger('xhrService')('sent')
  createChannelLogger(channelsOf(undefined)).log('useNFC', 'read')
  expect(log.mock.calls).toEqual([['[useNFC] read', 7], ['[xhrService] sent']])
})
