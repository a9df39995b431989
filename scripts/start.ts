import { type Seed, seeds, startServer } from '@/server'
import { buildWeb } from './webBuild'

// Builds the browser application when its sources have changed, and serves it.
const port = Number(process.env.PORT ?? 33000)
// Draws the labels of the simulated printer. It is larger than the application, so no build contains it.
const furtherFiles = { '/label-drawing.js': 'node_modules/zpl-renderer-js/dist/index.umd.js' }
const seed = (process.env.SEED ?? 'season') as Seed
if (!seeds.includes(seed)) {
  console.error(`SEED is one of ${seeds.join(', ')}`)
  process.exit(1)
}
const dataFolder = seed === 'season' ? 'dist/data' : `dist/data-${seed}`
const server = await startServer({ appFolder: await buildWeb(), furtherFiles, port, dataFolder, seed })
if (server.isErr()) {
  console.error(server.error.message)
  process.exit(1)
}
const { address, introduction } = server.value
console.log(`Tapro runs at ${address}\n${introduction}\nTo begin anew: curl -X POST ${address}/control/reset`)
