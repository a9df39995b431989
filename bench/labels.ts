/*
 * Runs the label bench in a process of its own, because the engine's compiler can only be switched
 * off when it starts.
 */
import { command } from '@/scripts/command'
import type { Measurement } from './measurement'

/** The handset's engine has no compiler at run time either. */
export async function measureLabels(): Promise<Measurement[]> {
  const run = await command(process.execPath, ['--jitless', 'scripts/run.js', 'bench/labelsWithoutCompiler.ts'])
  if (!run.ok) throw new Error(run.output)
  // Only the last line counts, and its order must match the two names below.
  const [signature = Number.NaN, label = Number.NaN] = JSON.parse(run.output.trim().split('\n').at(-1) ?? '')
  return [
    { name: 'signature drawn without a compiler', figure: signature, unit: 'ms' },
    { name: 'signed note made into a label without a compiler', figure: label, unit: 'ms' },
  ]
}
