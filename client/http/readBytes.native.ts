/** When the line breaks, a handset gives what has arrived as if it were all. */
export const readBytes = async (response: Response): Promise<Uint8Array> => {
  const bytes = new Uint8Array(await response.arrayBuffer())
  const promised = response.headers.get('Content-Length')
  if (promised !== null && Number(promised) !== bytes.length) throw new Error('The line broke')
  return bytes
}
