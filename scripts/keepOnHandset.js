import { mkdirSync, writeFileSync } from 'node:fs'
import { withAndroidManifest, withDangerousMod } from 'expo/config-plugins.js'

// To Android "root" is only what lies in none of the others.
const places = ['root', 'file', 'database', 'sharedpref', 'external']

const rules = `<?xml version="1.0" encoding="utf-8"?>
<data-extraction-rules>
  <device-transfer>
${places.map(place => `    <exclude domain="${place}" path="."/>`).join('\n')}
  </device-transfer>
</data-extraction-rules>
`

/**
 * Keeps records from being copied to a new phone, which would send them again. Since Android 12 `allowBackup` keeps them
 * out of the cloud alone.
 */
export default function withKeepOnHandset(config) {
  const withRules = withDangerousMod(config, [
    'android',
    android => {
      const folder = `${android.modRequest.platformProjectRoot}/app/src/main/res/xml`
      mkdirSync(folder, { recursive: true })
      writeFileSync(`${folder}/data_extraction_rules.xml`, rules)
      return android
    },
  ])
  return withAndroidManifest(withRules, android => {
    const [application] = android.modResults.manifest.application
    application.$['android:dataExtractionRules'] = '@xml/data_extraction_rules'
    return android
  })
}
