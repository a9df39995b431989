import { fileURLToPath } from 'node:url'
import { defineConfig, type TestProjectInlineConfiguration } from 'vitest/config'
import { BaseSequencer, type TestSpecification } from 'vitest/node'
import packageJson from './package.json' with { type: 'json' }

const exclude = ['**/node_modules/**', 'dist/**', 'android/**']

const unit: TestProjectInlineConfiguration = {
  extends: true,
  test: { name: 'unit', include: ['**/*.test.ts'], exclude },
}

const journeys: TestProjectInlineConfiguration = {
  extends: true,
  test: {
    name: 'journeys',
    include: ['e2e/**/*.journey.ts'],
    exclude: [...exclude, 'e2e/android/**'],
    globalSetup: 'e2e/harness/setup.ts',
    // Each has a browser and a server of its own. What they import is loaded once for all files of a worker.
    maxWorkers: '75%',
    isolate: false,
    // After the other tests of a run, which have more workers.
    sequence: { groupOrder: 1 },
    testTimeout: 180_000,
    expect: { poll: { timeout: 30_000 } },
  },
}

const android: TestProjectInlineConfiguration = {
  extends: true,
  test: {
    name: 'android',
    include: ['e2e/android/*.journey.ts'],
    globalSetup: 'e2e/android/setup.ts',
    sequence: { groupOrder: 2 },
    testTimeout: 180_000,
    expect: { poll: { timeout: 30_000 } },
  },
}

// Hooks and components with logic of their own, drawn as the browser draws them. The packages behind them are bundled
// once, since they import `react-native` and carry JSX, pictures and fonts that Node cannot read.
const webFirst = {
  extensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
  mainFields: ['browser', 'module', 'main'],
}
const withoutBrowserTwin = [
  'react-native',
  'react-native-bluetooth-classic',
  'react-native-nfc-manager',
  'expo-sqlite',
  '@expo/metro-runtime',
]
const drawingPackages = Object.keys(packageJson.dependencies)
  .filter(name => /expo|react-nati|react-navi/.test(name) && !withoutBrowserTwin.includes(name))
  .map(name => (name === '@expo/vector-icons' ? `${name}/MaterialCommunityIcons` : name))

// What is never drawn here. Nothing loads the fonts, and whoever waits for them would outlive its test.
const standIns: Record<string, string> = {
  picture: 'module.exports = "picture"',
  fontfaceobserver: 'module.exports = class { load = async () => {} }',
}

const components: TestProjectInlineConfiguration = {
  extends: true,
  resolve: { ...webFirst, alias: [{ find: /^react-native$/, replacement: 'react-native-web' }] },
  test: {
    name: 'components',
    include: ['**/*.test.tsx'],
    exclude,
    environment: 'happy-dom',
    setupFiles: 'app/kit/testing/everyTest.ts',
    env: { EXPO_OS: 'web' },
    deps: {
      optimizer: {
        client: {
          enabled: true,
          include: drawingPackages,
          rolldownOptions: {
            resolve: webFirst,
            moduleTypes: { '.js': 'jsx' },
            shimMissingExports: true,
            plugins: [
              {
                name: 'stand-ins',
                resolveId: id => (/\.(png|ttf)$/.test(id) ? '\0picture' : id in standIns ? `\0${id}` : undefined),
                load: id => standIns[id.replace('\0', '')],
              },
            ],
          },
        },
      },
    },
  },
}

/** The smallest files come last, but the journey of a season is long: all others would wait for its end. */
class SeasonFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]) {
    const sorted = await super.sort(files)
    const isSeason = ({ moduleId }: TestSpecification) => moduleId.includes('/e2e/season/')
    return [...sorted.filter(isSeason), ...sorted.filter(file => !isSeason(file))]
  }
}

export default defineConfig({
  resolve: { alias: { '@': fileURLToPath(new URL('.', import.meta.url)) } },
  define: { __DEV__: 'true' },
  // All checks run side by side, on slow machines too.
  test: {
    testTimeout: 30_000,
    hookTimeout: 30_000,
    // They sign in with it, whatever the demonstration of this machine uses.
    env: { TAPRO_DEMO_PASSWORD: 'cocoa-demo' },
    projects: [unit, components, journeys, android],
    sequence: { sequencer: SeasonFirst },
  },
})
