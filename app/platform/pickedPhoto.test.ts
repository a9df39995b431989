/*
 * Checks, without a picker, how a photo gets its name and type and how it is scaled.
 */
import { expect, it } from 'vitest'
import { describePhoto, fitPhoto } from './pickedPhoto'

// The address ending in a slash leaves an empty last part, hence 'photo.jpg'.
it.each([
  [
    { uri: 'file:///cache/a.bin', fileName: 'Me.PNG' },
    { name: 'Me.PNG', type: 'image/png' },
  ],
  [{ uri: 'file:///cache/a.jpeg' }, { name: 'a.jpeg', type: 'image/jpeg' }],
  [{ uri: 'file:///cache/' }, { name: 'photo.jpg', type: 'image/jpeg' }],
  [
    { uri: 'file:///cache/a.png', mimeType: 'image/gif' },
    { name: 'a.png', type: 'image/gif' },
  ],
  [{ uri: 'file:///cache/a' }, { name: 'a', type: '' }],
])('finds the name and type of %o', (asset, photo) => {
  expect(describePhoto(asset)).toEqual(photo)
})

it('makes a large photo fit, and leaves a small one', () => {
  // 240 / 4000 = 0.06, and 3000 × 0.06 = 180.
  expect(fitPhoto({ width: 4000, height: 3000 })).toEqual({ width: 240, height: 180 })
  expect(fitPhoto({ width: 100, height: 200 })).toEqual({ width: 100, height: 200 })
})
