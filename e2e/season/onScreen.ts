import { expect } from 'vitest'
import type { SimulatedTag } from '@/app/platform/simulated/nfc'
import type { Handset } from '../harness/Screen'

export interface TaggedBarrel {
  labelNumber: string
  tag: SimulatedTag
}

export const card = (handset: Handset, words: string) => handset.getByRole('button', { name: words }).last()

/** Holds the handset to the lid, once a list is open, until the barrel is in it. */
export async function scan(handset: Handset, { labelNumber, tag }: TaggedBarrel) {
  await handset
    .getByText(/^(Scan barrel NFC|Barrel scanned)$/)
    .last()
    .waitFor()
  await handset.touchTag(tag)
  await handset.getByText(labelNumber).last().waitFor()
}

/** Waits until these texts stand on the screen, one after the other. */
export async function reads(handset: Handset, ...texts: string[]) {
  const readLines = async () => (await handset.read()).split('\n').map(line => line.replace(/\s+/g, ' ').trim())
  const read = async () => (await readLines()).filter(line => line !== '').join('\n')
  await expect.poll(read).toContain(texts.join('\n'))
}
