/*
 * Draws receipt lines on a canvas and turns the picture into a printer job. The layout is worked
 * out once for the paper's width, and its heights serve both to size the canvas and to place each
 * line. The finished pixels go through grey to one bit a dot and then into raster bands. Fonts
 * have to be loaded before the first line is drawn.
 */
import { packMonochrome, rasterJob, receiptWidthDots, rgbaToGrey } from './print-job'
import type { ReceiptLine } from './receipt-lines'

/** The measures below are dots on 80 mm paper; narrower paper shrinks them all alike. */
const FULL_WIDTH = 576
/**
 * Persian letters and digits, because a font split by character ranges loads only the parts that
 * this text needs.
 */
const FONT_SAMPLE = 'رسید ۱۲۳'

/**
 * On 58 mm paper the width is 384 dots, so 24 becomes 16 and 34 becomes 23; the title's line is
 * then 37 dots high.
 */
function layoutOf(width: number) {
  const dots = (full: number) => Math.round((full * width) / FULL_WIDTH)
  const family = getComputedStyle(document.body).fontFamily || 'sans-serif'
  const [titleSize, textSize] = [dots(34), dots(24)]
  const lineHeight = (size: number) => Math.round(1.6 * size)
  return {
    width,
    margin: dots(12),
    ruleThickness: Math.max(1, dots(2)),
    fonts: {
      title: `700 ${titleSize}px ${family}`,
      strong: `700 ${textSize}px ${family}`,
      regular: `400 ${textSize}px ${family}`,
    },
    heights: {
      title: lineHeight(titleSize),
      text: lineHeight(textSize),
      row: lineHeight(textSize),
      rule: dots(20),
      space: dots(16),
    } satisfies Record<ReceiptLine['kind'], number>,
  }
}

type Layout = ReturnType<typeof layoutOf>

/**
 * `middle` is the line's vertical centre, which suits the pen's text baseline.
 */
function drawLine(pen: CanvasRenderingContext2D, layout: Layout, line: ReceiptLine, middle: number) {
  const { width, margin, fonts } = layout
  const innerWidth = width - 2 * margin
  // The pen writes from right to left, so "start" is the right edge and "end" the left.
  const places = { start: width - margin, center: width / 2, end: margin }

  function write(text: string, font: string, align: keyof typeof places, maxWidth: number) {
    pen.font = font
    pen.textAlign = align
    // Text wider than its room is squeezed, not wrapped, so a line never outgrows its fixed
    // height.
    pen.fillText(text, places[align], middle, maxWidth)
  }

  // Set for each line, or a muted one would pale those after it. Solid black at 0.85 becomes a
  // grey of about 38, well under the threshold of 160, so it still prints; only the soft edges of
  // letters get thinner.
  pen.globalAlpha = line.kind === 'text' && line.muted ? 0.85 : 1
  if (line.kind === 'title') write(line.text, fonts.title, 'center', innerWidth)
  if (line.kind === 'text') write(line.text, fonts.regular, line.center ? 'center' : 'start', innerWidth)
  if (line.kind === 'rule') pen.fillRect(margin, middle, innerWidth, layout.ruleThickness)
  if (line.kind === 'row') {
    const font = line.strong ? fonts.strong : fonts.regular
    write(line.label, font, 'start', 0.58 * width)
    write(line.value, font, 'end', 0.4 * width)
  }
}

/** Draws the lines as wide as the paper, and gives the bytes that print them. */
export async function renderReceiptJob(lines: ReceiptLine[], paperMm: number): Promise<Uint8Array> {
  const layout = layoutOf(receiptWidthDots(paperMm))
  const { width, margin, fonts, heights } = layout
  // A canvas does not wait for a font: it would draw in the fallback.
  await Promise.allSettled([fonts.title, fonts.regular].map(async (font) => document.fonts.load(font, FONT_SAMPLE)))

  // Summed before drawing, since changing a canvas's size later would wipe the picture and the
  // pen's settings.
  const height = lines.reduce((sum, { kind }) => sum + heights[kind], 2 * margin)
  const pen = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')
  if (!pen) throw new Error('canvas unavailable')
  pen.fillStyle = 'white'
  pen.fillRect(0, 0, width, height)
  pen.fillStyle = 'black'
  pen.direction = 'rtl'
  pen.textBaseline = 'middle'

  // Moves on by the same heights that were summed above, so the last line ends one margin short of
  // the bottom.
  let top = margin
  for (const line of lines) {
    drawLine(pen, layout, line, top + heights[line.kind] / 2)
    top += heights[line.kind]
  }

  // The same width and height must go through each step, as the rows are found by counting dots.
  const grey = rgbaToGrey(pen.getImageData(0, 0, width, height).data, width, height)
  return rasterJob(packMonochrome(grey, width, height), width, height)
}
