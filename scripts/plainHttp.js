import { withAndroidManifest } from 'expo/config-plugins.js'

const localEnvironments = ['local', 'dev']

/** Lets only those Android builds speak plain HTTP whose server runs on the developer's own machine. */
export default function withPlainHttp(config) {
  const allowed = localEnvironments.includes(process.env.EXPO_PUBLIC_TAPRO_ENV)
  return withAndroidManifest(config, android => {
    const [application] = android.modResults.manifest.application
    application.$['android:usesCleartextTraffic'] = String(allowed)
    return android
  })
}
