import { rgbToHex } from './color-math'

/** So many pixels of about this colour. */
interface Swatch {
  red: number
  green: number
  blue: number
  count: number
}

/** At most 4,096 pixels are read, whatever the logo's size, so no worker is needed. */
const SAMPLE_SIDE = 64
const MIN_ALPHA = 128
const MERGE_DISTANCE = 48
const MIN_SHARE = 0.01

const mostFrequentFirst = (a: Swatch, b: Swatch) => b.count - a.count

/** The mean colour of every cell of 16 × 16 × 16 values that holds an opaque pixel. */
function bucketMeans(pixels: ArrayLike<number>): Swatch[] {
  const sums = new Map<number, Swatch>()
  for (let at = 0; at < pixels.length; at += 4) {
    const [red = 0, green = 0, blue = 0, alpha = 0] = [pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]]
    if (alpha < MIN_ALPHA) continue
    const key = (red >> 4) * 256 + (green >> 4) * 16 + (blue >> 4)
    const sum = sums.get(key) ?? { red: 0, green: 0, blue: 0, count: 0 }
    sums.set(key, { red: sum.red + red, green: sum.green + green, blue: sum.blue + blue, count: sum.count + 1 })
  }
  return [...sums.values()].map(({ red, green, blue, count }) => ({
    red: red / count,
    green: green / count,
    blue: blue / count,
    count,
  }))
}

/** Each joins the first cluster within reach, not the nearest, and draws that cluster's centre toward itself. */
function mergeNear(candidates: Swatch[]): Swatch[] {
  const clusters: Swatch[] = []
  for (const candidate of candidates) {
    const near = clusters.find(
      ({ red, green, blue }) =>
        Math.hypot(red - candidate.red, green - candidate.green, blue - candidate.blue) < MERGE_DISTANCE,
    )
    if (!near) {
      clusters.push({ ...candidate })
      continue
    }
    const count = near.count + candidate.count
    for (const channel of ['red', 'green', 'blue'] as const) {
      near[channel] = (near[channel] * near.count + candidate[channel] * candidate.count) / count
    }
    near.count = count
  }
  return clusters
}

/** The main colours of RGBA pixels, the most frequent first. */
export function dominantColors(pixels: ArrayLike<number>, maxColors: number): string[] {
  const buckets = bucketMeans(pixels).sort(mostFrequentFirst)
  const opaque = buckets.reduce((total, { count }) => total + count, 0)
  return mergeNear(buckets)
    .filter(({ count }) => count / opaque >= MIN_SHARE)
    .sort(mostFrequentFirst)
    .slice(0, maxColors)
    .map(({ red, green, blue }) => rgbToHex([red, green, blue]))
}

async function decode(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  if (typeof createImageBitmap === 'function') return createImageBitmap(file)
  const image = Object.assign(new Image(), { decoding: 'async', src: URL.createObjectURL(file) })
  try {
    await image.decode()
    return image
  } finally {
    URL.revokeObjectURL(image.src)
  }
}

/** Never fails: a logo whose colours cannot be read is uploaded without them. */
export async function extractImageColors(file: Blob, maxColors = 6): Promise<string[]> {
  if (typeof document === 'undefined') return []
  try {
    const image = await decode(file)
    const scale = Math.min(1, SAMPLE_SIDE / Math.max(image.width, image.height))
    const width = Math.max(1, Math.round(image.width * scale))
    const height = Math.max(1, Math.round(image.height * scale))
    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d', { willReadFrequently: true })
    context?.drawImage(image, 0, 0, width, height)
    if ('close' in image) image.close()
    return context ? dominantColors(context.getImageData(0, 0, width, height).data, maxColors) : []
  } catch {
    return []
  }
}
