import { fromOklch, type Oklch, toOklch } from './color-math'
import { isPageThemeKey, type PageThemeColors, type PageThemeKey } from './page-theme-config'

/** The logo's most vivid colour, the next most vivid, and its darkest. */
type LogoColor = 'vivid' | 'second' | 'deep'

/** The hue is the logo's and the lightness the slot's, so that grounds come out pale and inks deep for any logo. */
const SLOT_TONES: Record<PageThemeKey, Record<string, [from: LogoColor, lightness: number, maxChroma: number]>> = {
  compose: { background: ['vivid', 0.965, 0.025], accent: ['vivid', 0.48, 0.16] },
  salmani: { glass: ['deep', 0.24, 0.06], gold: ['vivid', 0.74, 0.12] },
  poster: { first: ['deep', 0.35, 0.18], second: ['vivid', 0.6, 0.2], third: ['second', 0.8, 0.15] },
  howz: { water: ['vivid', 0.35, 0.08], stone: ['vivid', 0.94, 0.012] },
  ayeneh: { ground: ['vivid', 0.94, 0.015], ink: ['deep', 0.28, 0.1] },
  ghalamkar: { cloth: ['vivid', 0.72, 0.1], inkA: ['second', 0.42, 0.14], inkB: ['deep', 0.3, 0.08] },
  ghatreh: { skin: ['vivid', 0.95, 0.02], accent: ['vivid', 0.55, 0.1] },
}

const logoTone = ({ c, h }: Oklch, l: number, maxChroma: number) => fromOklch({ l, c: Math.min(c, maxChroma), h })

/** A colour for every slot of the theme; null without colours or for a key that names no theme. */
export function buildLogoPalette(key: string, logoColors: readonly string[]): PageThemeColors | null {
  const colors = logoColors.map(toOklch)
  const [vivid, second] = [...colors].sort((a, b) => b.c - a.c)
  const [deep] = [...colors].sort((a, b) => a.l - b.l)
  if (!vivid || !deep || !isPageThemeKey(key)) return null

  const picked = { vivid, second: second ?? vivid, deep }
  return Object.fromEntries(
    Object.entries(SLOT_TONES[key]).map(([slot, [from, l, maxChroma]]) => [slot, logoTone(picked[from], l, maxChroma)]),
  )
}
