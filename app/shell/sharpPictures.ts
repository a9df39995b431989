import * as pictures from '@/app/kit/pictures'

// In a browser the bundler names the smallest picture, whatever the screen. The larger ones lie beside it.
const scale = Math.min(3, Math.ceil(devicePixelRatio))
if (scale > 1) {
  for (const picture of Object.values(pictures) as unknown[] as { uri: string }[])
    picture.uri = picture.uri.replace(/\.png$/, `@${scale}x.png`)
}
