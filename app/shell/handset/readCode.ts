import { prepareCodeReader } from '@/app/platform/codeReader'

/** What the code on a picture says. */
export const readCode = async (picture: string): Promise<string | undefined> => {
  await prepareCodeReader()
  // Brings the reader into browsers that have none.
  await import('barcode-detector')
  const image = new Image()
  image.src = picture
  await image.decode()
  const [code] = await new BarcodeDetector({ formats: ['qr_code'] }).detect(image)
  return code?.rawValue
}
