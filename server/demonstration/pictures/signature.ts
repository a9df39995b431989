import { Canvas } from './Canvas'

const INK = [20, 24, 40] as const

/** A line of loops as people write their names, as Base64 text. */
export function drawSignature(number: number): string {
  const canvas = new Canvas(360, 120)
  const loops = 4 + (number % 4)
  for (let step = 0; step <= 1200; step++) {
    const along = step / 1200
    const turn = along * loops * 2 * Math.PI + number
    const height = 34 * (1 - along * 0.6) + 6 * Math.sin(number + along * 9)
    canvas.ellipse(40 + along * 260 + 16 * Math.cos(turn), 62 + height * Math.sin(turn), 1.6, 1.6, INK)
  }
  return canvas.toPng().toString('base64')
}
