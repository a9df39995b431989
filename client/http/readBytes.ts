/**
 * Reads the whole body into memory before giving its bytes.
 */
export const readBytes = async (response: Response): Promise<Uint8Array> => new Uint8Array(await response.arrayBuffer())
