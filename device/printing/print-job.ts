// ESC/POS raster jobs. A receipt printer's own fonts cannot join Persian letters, so a receipt is sent as a picture.

const ESC = 0x1b
const GS = 0x1d
const WHITE = 255
/** Some printers read only the low byte of a band's height. */
const BAND_ROWS = 255
const BASE64_SLICE = 32_768

export const receiptWidthDots = (paperMm: number) => (paperMm === 58 ? 384 : 576)

const bytesPerRowOf = (width: number) => Math.ceil(width / 8)

/** One byte a dot, from 0 for black to 255, as the picture would look on white paper. */
export function rgbaToGrey(rgba: ArrayLike<number>, width: number, height: number): Uint8Array {
  const colourAt = (index: number) => rgba[index] ?? WHITE
  return new Uint8Array(width * height).map((_, dot) => {
    const at = dot * 4
    const luminance = 0.299 * colourAt(at) + 0.587 * colourAt(at + 1) + 0.114 * colourAt(at + 2)
    const alpha = (rgba[at + 3] ?? 0) / 255
    return Math.round(luminance * alpha + WHITE * (1 - alpha))
  })
}

/** One bit a dot, set for black; a row's first dot is the highest bit of its first byte. */
export function packMonochrome(grey: ArrayLike<number>, width: number, height: number, threshold = 160): Uint8Array {
  const bytesPerRow = bytesPerRowOf(width)
  const bits = new Uint8Array(bytesPerRow * height)
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const at = y * bytesPerRow + (x >> 3)
      if ((grey[y * width + x] ?? WHITE) < threshold) bits[at] = (bits[at] ?? 0) | (0x80 >> (x % 8))
    }
  }
  return bits
}

const lowAndHigh = (count: number) => [count % 256, count >> 8]

export function rasterJob(bits: ArrayLike<number>, width: number, height: number, { feedLines = 4, cut = true } = {}) {
  const bytesPerRow = bytesPerRowOf(width)
  const initialise = [ESC, 0x40]
  const alignCentre = [ESC, 0x61, 1]
  const bands: number[][] = []
  for (let top = 0; top < height; top += BAND_ROWS) {
    const rows = Math.min(BAND_ROWS, height - top)
    bands.push(
      [GS, 0x76, 0x30, 0, ...lowAndHigh(bytesPerRow), ...lowAndHigh(rows)],
      Array.from({ length: bytesPerRow * rows }, (_, index) => bits[top * bytesPerRow + index] ?? 0),
    )
  }
  const feed = [ESC, 0x64, feedLines]
  const partialCut = cut ? [GS, 0x56, 0x42, 0] : []
  return Uint8Array.from([initialise, alignCentre, ...bands, feed, partialCut].flat())
}

/** In slices: a call takes only so many arguments. */
export function toBase64(bytes: Uint8Array): string {
  let text = ''
  for (let start = 0; start < bytes.length; start += BASE64_SLICE) {
    text += String.fromCharCode(...bytes.subarray(start, start + BASE64_SLICE))
  }
  return btoa(text)
}
