import { seededRandom } from './seeded-random'

/** Filled shapes in a box of 24 by 24. */
export const STAMP_MOTIFS = {
  boteh:
    'M12 2C13 6 19 8.5 19 15C19 19.5 15.5 22 12.2 22C10 22 7.6 20.4 9 18C6 17 5.5 12.5 8 10C10 8 12.5 6 12 2zM12 11.4a1.6 1.6 0 1 0 .01 0zM9 18C11 19 14 17 13 14',
  flower:
    'M12 9a3 3 0 1 0 .01 0zM12 9C9.5 6.5 10 3.5 12 2C14 3.5 14.5 6.5 12 9zM12 15C14.5 17.5 14 20.5 12 22C10 20.5 9.5 17.5 12 15zM9 12C6.5 14.5 3.5 14 2 12C3.5 10 6.5 9.5 9 12zM15 12C17.5 9.5 20.5 10 22 12C20.5 14 17.5 14.5 15 12z',
  toranj:
    'M12 1Q18.5 5 22 12Q18.5 19 12 23Q5.5 19 2 12Q5.5 5 12 1zM12 7Q15.2 8.8 17 12Q15.2 15.2 12 17Q8.8 15.2 7 12Q8.8 8.8 12 7z',
  star: 'M12 1L15 7L21 5L19 11L23 14L18 16L19 22L14 19L12 24L10 19L5 22L6 16L1 14L5 11L3 5L9 7z',
}

export type StampMotif = keyof typeof STAMP_MOTIFS

export interface Stamp {
  kind: StampMotif
  /** Degrees. */
  rotate: number
  /** How far the colour has slipped from its outline, in units of the motif's box. */
  offset: number
  ink: string
}

const NOISE = `<svg xmlns="http://www.w3.org/2000/svg" width="90" height="90"><filter id="n" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency="0.9" numOctaves="2" stitchTiles="stitch"/><feColorMatrix values="0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 1.6 -0.5"/></filter><rect width="90" height="90" filter="url(#n)"/></svg>`

/** The grain of printed cloth, as a `mask-image` of 90 px. */
export const NOISE_MASK = `url("data:image/svg+xml,${encodeURIComponent(NOISE)}")`

/** The chosen motif, and the second one that the name picks from the other three. */
export function stampMotifsOf(name: string, option: unknown): [main: StampMotif, second: StampMotif] {
  const all = Object.keys(STAMP_MOTIFS) as StampMotif[]
  const main = all.find((motif) => motif === option) ?? 'boteh'
  const others = all.filter((motif) => motif !== main)
  return [main, others[Math.floor(seededRandom(name)() * others.length)] ?? main]
}

export function makeStamps(seed: string, count: number, first: StampMotif, second: StampMotif): Stamp[] {
  const draw = seededRandom(seed)
  return Array.from({ length: count }, (_, index) => ({
    kind: index % 2 ? second : first,
    rotate: Math.round((draw() - 0.5) * 10),
    offset: Math.round((0.8 + 0.8 * draw()) * 10) / 10,
    ink: index % 3 === 2 ? 'var(--pt-ink-b)' : 'var(--pt-ink-a)',
  }))
}

/** Printed in two passes that never quite meet, as by hand: the colour, and the line above it. */
export function StampGlyph({ stamp, size }: { stamp: Stamp; size: number | string }) {
  const { kind, rotate, offset, ink } = stamp
  const d = STAMP_MOTIFS[kind]
  return (
    <svg
      aria-hidden
      viewBox="0 0 24 24"
      className="shrink-0 overflow-visible"
      style={{ width: size, height: size, rotate: `${rotate}deg` }}
    >
      <path d={d} fill={ink} opacity={0.9} transform={`translate(${offset} ${offset})`} />
      <path d={d} fill="none" stroke="var(--pt-line)" strokeWidth={1.6} strokeLinejoin="round" strokeLinecap="round" />
    </svg>
  )
}

/** The stamps side by side; the caller's box lays them out. */
export const StampGlyphs = ({ stamps, size }: { stamps: Stamp[]; size: number | string }) =>
  stamps.map((stamp, place) => <StampGlyph key={place} stamp={stamp} size={size} />)
