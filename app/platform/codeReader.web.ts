/**
 * Most browsers read codes with a library. It would fetch its engine from a server of its
 * own at the first code; ours lies beside the page, so codes are read without a network too.
 */
export const prepareCodeReader = async (): Promise<void> => {
  if ('BarcodeDetector' in globalThis) return
  const { prepareZXingModule } = await import('barcode-detector')
  prepareZXingModule({ overrides: { locateFile: (file: string) => `/barcode/${file}` } })
}
