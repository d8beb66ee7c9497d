/**
 * Converts hex colours to OKLCH and back, and builds contrast, blending and text colours on that.
 * A hex string becomes channels from 0 to 1, then linear light, then cone responses whose cube
 * roots give a lightness and two colour axes, read at last as chroma and hue. `fromOklch` goes the
 * same way backwards and fits the result into sRGB. Strings should pass `isHexColor` first,
 * because parsing does not check them and can yield NaN channels.
 */
export interface Oklch {
  /** 0 is black, 1 white. */
  l: number
  c: number
  /** In degrees; 0 for a grey. */
  h: number
}

type Triple = readonly [number, number, number]
type Matrix = readonly [Triple, Triple, Triple]

const LINEAR_RGB_TO_LMS: Matrix = [
  [0.4122214708, 0.5363325363, 0.0514459929],
  [0.2119034982, 0.6806995451, 0.1073969566],
  [0.0883024619, 0.2817188376, 0.6299787005],
]
const LMS_ROOTS_TO_LAB: Matrix = [
  [0.2104542553, 0.793617785, -0.0040720468],
  [1.9779984951, -2.428592205, 0.4505937099],
  [0.0259040371, 0.7827717662, -0.808675766],
]
const LAB_TO_LMS_ROOTS: Matrix = [
  [1, 0.3963377774, 0.2158037573],
  [1, -0.1055613458, -0.0638541728],
  [1, -0.0894841775, -1.291485548],
]
const LMS_TO_LINEAR_RGB: Matrix = [
  [4.0767416621, -3.3077115913, 0.2309699292],
  [-1.2684380046, 2.6097574011, -0.3413193965],
  [-0.0041960863, -0.7034186147, 1.707614701],
]
const LUMINANCE_WEIGHTS: Triple = [0.2126, 0.7152, 0.0722]

/**
 * Rounding leaves greys with a trace of chroma, whose angle would be noise; below this limit the
 * hue is set to 0.
 */
const GREY_CHROMA = 0.0001
/**
 * The rounded matrices can put a colour on the edge, such as white, slightly outside 0 to 1.
 * Without this margin it would be treated as unshowable.
 */
const GAMUT_TOLERANCE = 0.0001
const RADIANS_PER_DEGREE = Math.PI / 180

export const WHITE = '#ffffff'
export const BLACK = '#000000'
/** What WCAG 2 asks of running text. */
export const TEXT_CONTRAST = 4.5

const each = <Item>([x, y, z]: readonly [Item, Item, Item], change: (item: Item) => number): Triple => [
  change(x),
  change(y),
  change(z),
]
const dot = (a: Triple, b: Triple) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2]
const transform = (matrix: Matrix, vector: Triple) => each(matrix, (row) => dot(row, vector))
const clampUnit = (value: number) => Math.min(1, Math.max(0, value))

export const isHexColor = (value: unknown): value is string =>
  typeof value === 'string' && /^#([\da-f]{3}|[\da-f]{6})$/i.test(value.trim())

/** Tidies, but does not check: see `isHexColor`. */
export function normalizeHex(text: string): string {
  const hex = text.trim().toLowerCase()
  // Four characters are a # and three digits, each of which is doubled: #abc becomes #aabbcc.
  return hex.length === 4 ? `#${hex.slice(1).replace(/./g, '$&$&')}` : hex
}

/** Channels from 0 to 255. */
export const rgbToHex = (channels: readonly number[]) =>
  `#${channels.map((channel) => Math.round(channel).toString(16).padStart(2, '0')).join('')}`

function hexToRgb(color: string): Triple {
  const hex = normalizeHex(color)
  // The pairs start at 1, 3 and 5, behind the #: #ff8000 gives 1, about 0.502 and 0.
  return each([1, 3, 5], (at) => Number.parseInt(hex.slice(at, at + 2), 16) / 255)
}

const srgbToLinear = (value: number) => (value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4)
const linearToSrgb = (value: number) => (value <= 0.0031308 ? 12.92 * value : 1.055 * value ** (1 / 2.4) - 0.055)

function labToOklch([l, a, b]: Triple): Oklch {
  const c = Math.hypot(a, b)
  // `atan2` answers from -180 to 180 degrees; the shift brings that to 0 up to 360, so -90 becomes
  // 270.
  return { l, c, h: c < GREY_CHROMA ? 0 : (Math.atan2(b, a) / RADIANS_PER_DEGREE + 360) % 360 }
}

const oklchToLab = ({ l, c, h }: Oklch): Triple => [
  l,
  c * Math.cos(h * RADIANS_PER_DEGREE),
  c * Math.sin(h * RADIANS_PER_DEGREE),
]

export function toOklch(color: string): Oklch {
  const lms = transform(LINEAR_RGB_TO_LMS, each(hexToRgb(color), srgbToLinear))
  return labToOklch(transform(LMS_ROOTS_TO_LAB, each(lms, Math.cbrt)))
}

function oklchToLinearRgb(color: Oklch): Triple {
  const lms = each(transform(LAB_TO_LMS_ROOTS, oklchToLab(color)), (root) => root ** 3)
  return transform(LMS_TO_LINEAR_RGB, lms)
}

const isInSrgbGamut = (rgb: Triple) => rgb.every((value) => value >= -GAMUT_TOLERANCE && value <= 1 + GAMUT_TOLERANCE)

/** A colour that no screen can show loses chroma until it fits; its lightness and hue stay. */
export function fromOklch({ l, c, h }: Oklch): string {
  // With the lightness clamped, chroma 0 is a grey that fits, which gives the search below a valid
  // lower end.
  const atChroma = (chroma: number) => oklchToLinearRgb({ l: clampUnit(l), c: chroma, h })
  let rgb = atChroma(c)
  if (!isInSrgbGamut(rgb)) {
    // `low` is a chroma that fits and `high` one that does not. Twenty halvings of 0.4 leave a gap
    // below 0.000001, and `low` is used at the end because the last middle may lie outside.
    let [low, high] = [0, c]
    for (let step = 0; step < 20; step++) {
      const middle = (low + high) / 2
      if (isInSrgbGamut(atChroma(middle))) low = middle
      else high = middle
    }
    rgb = atChroma(low)
  }
  return rgbToHex(rgb.map((value) => clampUnit(linearToSrgb(clampUnit(value))) * 255))
}

const relativeLuminance = (color: string) => dot(LUMINANCE_WEIGHTS, each(hexToRgb(color), srgbToLinear))

/** The WCAG 2 ratio, from 1 to 21. */
export function contrastRatio(a: string, b: string): number {
  const luminances = [relativeLuminance(a), relativeLuminance(b)]
  // The order of the colours does not matter. White and black give 1.05 / 0.05 = 21.
  return (Math.max(...luminances) + 0.05) / (Math.min(...luminances) + 0.05)
}

/**
 * Judged by OKLab lightness, not by luminance: #777777 has about 0.57 and counts as dark.
 */
export const isDark = (color: string) => toOklch(color).l < 0.6

/** In OKLab; `weight` is the share of the second colour. */
export function mix(from: string, to: string, weight: number): string {
  const [start, end] = [oklchToLab(toOklch(from)), oklchToLab(toOklch(to))]
  // Blends along the colour axes, not the hue angle, so the nominal hue 0 of a grey does not pull
  // the result towards red.
  return fromOklch(labToOklch(each([0, 1, 2] as const, (axis) => start[axis] + (end[axis] - start[axis]) * weight)))
}

/** A text colour tinted with the background's own hue, or plain white or black where no tint reads well. */
export function readableOn(background: string): string {
  const better = (light: string, dark: string) =>
    contrastRatio(light, background) >= contrastRatio(dark, background) ? light : dark
  const { c, h } = toOklch(background)
  const tintAt = (l: number) => fromOklch({ l, c: Math.min(c, 0.02), h })
  const tint = better(tintAt(0.985), tintAt(0.2))
  // On #777777 both tints stay under 4.5, so plain white at about 4.48 loses to black at about
  // 4.69.
  return contrastRatio(tint, background) >= TEXT_CONTRAST ? tint : better(WHITE, BLACK)
}

/** The colour itself, or the nearest lighter or darker one of its hue that reaches the ratio. */
export function ensureContrast(color: string, background: string, target = TEXT_CONTRAST): string {
  if (contrastRatio(color, background) >= target) return color
  const { l, c, h } = toOklch(color)
  // Moves away from the background: lighter on a dark one, darker on a light one.
  const stride = isDark(background) ? 0.02 : -0.02
  for (let step = 1; step <= 40; step++) {
    const candidate = fromOklch({ l: l + stride * step, c, h })
    if (contrastRatio(candidate, background) >= target) return candidate
  }
  // The fallback may still miss `target`: for 20 on #777777 it is black, with about 4.69.
  return readableOn(background)
}
