import { constants } from 'node:os'
import { bundle, upToDate } from './builds'

const file = 'index.android.bundle'

/**
 * Gives the script of the Android application as a release has it before it becomes bytecode, built when its sources have
 * changed. It asks the development computer for a server.
 */
export async function buildAndroidBundle(): Promise<string> {
  const folder = await upToDate({
    builds: 'dist/android-bundle',
    furtherSources: ['scripts/androidBundle.ts'],
    make: folder =>
      bundle(
        [
          ...['export:embed', '--platform', 'android', '--dev', 'false', '--minify', 'false'],
          ...['--entry-file', 'index.ts', '--bundle-output', `${folder}/${file}`],
        ],
        { EXPO_PUBLIC_TAPRO_ENV: 'local' },
        // The browser's journeys take longer than these, so their build goes first.
        constants.priority.PRIORITY_LOW,
      ),
  })
  return `${folder}/${file}`
}
