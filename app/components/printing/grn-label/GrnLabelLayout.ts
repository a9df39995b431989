/*
 * Turns the lines of a note into ZPL fields while a running y keeps the place where the next one
 * starts. A line that equals a command sets alignment or size, leaves room or places a graphic;
 * other lines become text. Settings hold until the next command changes them, so the order of the
 * lines matters. Read the fields and the length only after the last line, because both grow with
 * each printed one.
 */
import type { MonochromeBitmap } from '../monochromeBitmap'
import { bitmapField, LABEL_WIDTH, qrField, zplEscape } from '../zpl'
import { TAPRO_LOGO } from './logo'
import { TEXT_WIDTH, type TextSize, textSizes, wrapText } from './textSizes'

/**
 * Centres the column of text: (576 - 528) / 2 leaves 24 dots at each side.
 */
const LEFT_EDGE = (LABEL_WIDTH - TEXT_WIDTH) / 2
const FIRST_Y = 5 * textSizes.normal.lineHeight
const BOTTOM_MARGIN = 48

const QR_MAGNIFICATION = 8
const BELOW_QR_CODE = 48

/**
 * 37 dashes with blanks between them make 73 characters, and a line of the small font holds 75.
 */
const DASHES = Array(37).fill('-').join(' ')
const RULE_HEIGHT = 6
const BELOW_LINE = 16

const CAPTION = '#LABEL '

type GrnLabelPictures = {
  /**
   * The module count must belong to this payload: it alone decides how far the text below the code
   * moves down.
   */
  qrCode: { payload: string; moduleCount: number }
  signature: MonochromeBitmap | undefined
}

const fontOf = ({ font, height, width }: TextSize) => `^A${font}N,${height},${width}`

/** Sets one line after the other on a label, from top to bottom. */
export class GrnLabelLayout {
  readonly fields: string[] = []
  private y = FIRST_Y
  private alignment: 'C' | 'L' | 'R' = 'C'
  private size = textSizes.normal
  /** Waits for the text that will stand at its right. */
  private caption?: { text: string; size: TextSize } = undefined

  constructor(private readonly pictures: GrnLabelPictures) {}

  get length(): number {
    return this.y + BOTTOM_MARGIN
  }

  /** Does what the line commands, or prints it. */
  addLine(line: string) {
    // Commands come first, so those between a caption and its value still work and can give the
    // value another size. The caption keeps the size that was set when it was read.
    const command = GrnLabelLayout.commands.get(line)
    if (command) command(this)
    else if (line.startsWith(CAPTION)) this.caption = { text: line.slice(CAPTION.length), size: this.size }
    else if (this.caption) this.printBesideCaption(line, this.caption)
    else this.printText(line)
  }

  private static readonly commands: ReadonlyMap<string, (label: GrnLabelLayout) => void> = new Map([
    ['#CENTER', label => label.align('C')],
    ['#LEFT', label => label.align('L')],
    ['#RIGHT', label => label.align('R')],
    ['#SMALL', label => label.resize(textSizes.small)],
    ['#NORMAL', label => label.resize(textSizes.normal)],
    ['#BIG', label => label.resize(textSizes.big)],
    ['#HUGE', label => label.resize(textSizes.huge)],
    ['#GAP', label => label.moveDown(label.size.lineHeight)],
    ['#DASHED', label => label.printDashes()],
    ['#RULE', label => label.printRule()],
    ['#LOGO', label => label.printLogo()],
    ['#QR', label => label.printQrCode()],
    ['#SIGNATURE', label => label.printSignature()],
  ] satisfies [string, (label: GrnLabelLayout) => void][])

  private align(alignment: GrnLabelLayout['alignment']) {
    this.alignment = alignment
  }

  private resize(size: TextSize) {
    this.size = size
  }

  private moveDown(height: number) {
    this.y += height
  }

  private print(field: string, height: number) {
    this.fields.push(field)
    this.moveDown(height)
  }

  private printText(text: string) {
    const { size, alignment } = this
    for (const line of wrapText(text, size.charsPerLine)) {
      // The text is already broken to fit, so the block of one line serves only to align it. ^FH
      // lets the printer read the escapes that zplEscape writes, such as _5F for an underscore.
      const block = `${fontOf(size)}^FB${TEXT_WIDTH},1,0,${alignment}`
      this.print(`^FO${LEFT_EDGE},${this.y}${block}^FH^FD${zplEscape(line)}^FS`, size.lineHeight)
    }
  }

  /**
   * Caption and value share one line. "Total price:" has 12 characters of width 10, so the value
   * starts (12 + 1) * 10 = 130 dots further right, at 154, and has 528 - 130 = 398 dots. The
   * caption's block is three characters wider than its share, 160 dots, and overlaps the value's.
   */
  private printBesideCaption(value: string, { text, size }: { text: string; size: TextSize }) {
    const width = (text.length + 1) * size.width
    const captionBlock = `${fontOf(size)}^FB${width + 3 * size.width},1,0,L`
    const valueBlock = `${fontOf(this.size)}^FB${TEXT_WIDTH - width},1,0,R`
    // The height of 0 keeps y for the value, which then moves it by the taller of the two sizes.
    this.print(`^FO${LEFT_EDGE},${this.y}${captionBlock}^FH^FD${zplEscape(text)}^FS`, 0)
    this.print(
      `^FO${LEFT_EDGE + width},${this.y}${valueBlock}^FH^FD${zplEscape(value)}^FS`,
      Math.max(size.lineHeight, this.size.lineHeight),
    )
    // Without this the next line of text would be set beside the same caption again.
    this.caption = undefined
  }

  /**
   * Keeps to the small font and the centre whatever is set, and leaves the settings as they are.
   */
  private printDashes() {
    const block = `${fontOf(textSizes.small)}^FB${TEXT_WIDTH},1,0,C`
    this.print(`^FO${LEFT_EDGE},${this.y}${block}^FD${DASHES}^FS`, BELOW_LINE)
  }

  private printRule() {
    const bar = `^GB${TEXT_WIDTH},${RULE_HEIGHT},${RULE_HEIGHT}`
    this.print(`^FO${LEFT_EDGE},${this.y}${bar}^FS`, RULE_HEIGHT + BELOW_LINE)
  }

  private printLogo() {
    const { path, width, height, magnification } = TAPRO_LOGO
    // The drawing stands a little to the right within its graphic.
    const x = (LABEL_WIDTH - width * magnification) / 2 - 7
    this.print(`^FO${x},${this.y}^XG${path},${magnification},${magnification}^FS`, height * magnification)
  }

  private printQrCode() {
    const code = { ...this.pictures.qrCode, magnification: QR_MAGNIFICATION }
    this.print(qrField(code, this.y), code.moduleCount * QR_MAGNIFICATION + BELOW_QR_CODE)
  }

  private printSignature() {
    // Without a signature nothing is printed and y stays, so the lines below move up.
    const { signature } = this.pictures
    if (signature) this.print(bitmapField(signature, this.y), signature.height)
  }
}
