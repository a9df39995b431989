/*
 * Prints the median times of drawing a signature and of building a label from a signed note, as
 * one line of JSON for the process that started it.
 */
import { buildGrnLabel } from '@/app/components/printing/grn-label'
import { drawSignature, note } from '@/app/components/printing/testing/note'
import { median } from './measurement'

const RUNS = 9

async function millisecondsOf(work: () => unknown) {
  const runs: number[] = []
  for (let run = 0; run < RUNS; run++) {
    const started = performance.now()
    await work()
    runs.push(performance.now() - started)
  }
  return median(runs)
}

/**
 * Drawn beforehand, so that the label's figure leaves it out.
 */
const signature = drawSignature()
const figures = [
  await millisecondsOf(drawSignature),
  await millisecondsOf(() => buildGrnLabel({ ...note, signature }, 29)),
]
console.log(JSON.stringify(figures))
