/*
 * Keeps a picture as raw bytes, draws into it and encodes it as a PNG without an image library.
 * fill and ellipse return the canvas, so calls can be chained, and later shapes cover earlier
 * ones. toPng only reads the pixels, which it puts into rows, compresses and wraps into chunks.
 */
import { crc32, deflateSync } from 'node:zlib'

export type Colour = readonly [red: number, green: number, blue: number]

/** Draws soft-edged shapes and gives them out as a PNG. */
export class Canvas {
  /**
   * Red, green, blue and opacity of each pixel, row by row from the top left: pixel (x, y) begins
   * at (y * width + x) * 4.
   */
  private readonly pixels: Uint8Array

  /** Transparent until something is drawn. */
  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {
    this.pixels = new Uint8Array(width * height * 4)
  }

  /**
   * Replaces whatever was drawn before, so it belongs at the start. The first pixel is written as
   * four bytes, then copied as one 32-bit word; the machine's byte order does not matter, as the
   * same word is read and written.
   */
  fill(colour: Colour): this {
    this.pixels.set([...colour, 255])
    const words = new Uint32Array(this.pixels.buffer)
    words.fill(words[0] ?? 0)
    return this
  }

  /**
   * Shapes may reach over the border: the box of pixels to visit is cut to the canvas.
   */
  ellipse(centreX: number, centreY: number, radiusX: number, radiusY: number, colour: Colour): this {
    const firstX = Math.max(0, Math.floor(centreX - radiusX))
    const lastX = Math.min(this.width - 1, Math.ceil(centreX + radiusX))
    const firstY = Math.max(0, Math.floor(centreY - radiusY))
    const lastY = Math.min(this.height - 1, Math.ceil(centreY + radiusY))
    const edge = Math.min(radiusX, radiusY)
    for (let y = firstY; y <= lastY; y++) {
      const down = ((y - centreY) / radiusY) ** 2
      for (let x = firstX; x <= lastX; x++) {
        const distance = Math.sqrt(((x - centreX) / radiusX) ** 2 + down) - 1
        // The distance is in radii from the outline, and the shorter radius turns it into pixels,
        // roughly. For a circle of radius 10, a pixel 9.5 from the centre is covered fully, one at
        // 10 by half, and one at 10.5 not at all.
        if (distance * edge < 0.5) this.blend((y * this.width + x) * 4, colour, Math.min(1, 0.5 - distance * edge))
      }
    }
    return this
  }

  toPng(): Buffer {
    const header = Buffer.alloc(13)
    header.writeUInt32BE(this.width, 0)
    header.writeUInt32BE(this.height, 4)
    // Eight bits for each of red, green, blue and opacity.
    header.set([8, 6], 8)
    return Buffer.concat([
      Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
      chunk('IHDR', header),
      chunk('IDAT', deflateSync(this.rows(), { level: 1 })),
      chunk('IEND', Buffer.alloc(0)),
    ])
  }

  /** Every row begins with a byte for how it is filtered: not at all. */
  private rows(): Uint8Array {
    const rowLength = this.width * 4
    // A row of 256 pixels takes 1025 bytes; the extra one in front keeps the 0 of a new array.
    const rows = new Uint8Array((rowLength + 1) * this.height)
    for (let y = 0; y < this.height; y++)
      rows.set(this.pixels.subarray(y * rowLength, (y + 1) * rowLength), y * (rowLength + 1) + 1)
    return rows
  }

  private blend(index: number, colour: Colour, opacity: number) {
    const { pixels } = this
    for (let i = 0; i < 3; i++) {
      const below = pixels[index + i] ?? 0
      pixels[index + i] = below + ((colour[i] ?? 0) - below) * opacity
    }
    // Opacity only rises, so a soft edge drawn over a solid background leaves it solid.
    pixels[index + 3] = Math.max(pixels[index + 3] ?? 0, 255 * opacity)
  }
}

/**
 * The length counts the data alone, but the checksum covers the type as well: for the header, 13
 * and 17 bytes.
 */
function chunk(type: string, data: Uint8Array): Buffer {
  const content = Buffer.concat([Buffer.from(type, 'latin1'), data])
  const [length, checksum] = [Buffer.alloc(4), Buffer.alloc(4)]
  length.writeUInt32BE(data.length)
  checksum.writeUInt32BE(crc32(content))
  return Buffer.concat([length, content, checksum])
}
