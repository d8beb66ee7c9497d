/*
 * Draws the banner of the season that is active at the given time, or nothing when there is none
 * to show. The time comes in with the props, not from the browser's clock.
 */
import {
  createLucideIcon,
  Droplet,
  Flame,
  Flower,
  Flower2,
  Heart,
  Leaf,
  type LucideIcon,
  Star,
  Sun,
  Wheat,
} from 'lucide-react'
import { getActivePageSeason, getNextPageSeason, type PageSeason } from '@/features/page-look/page-seasons'
import { SITE_COPY } from './site-copy'

/**
 * Made with the library's own factory, so it takes the same props as the other icons in MOTIFS.
 */
const Pomegranate = createLucideIcon('pomegranate', [
  ['path', { key: 'fruit', d: 'M10 6.3 8.5 2l3.5 1.5L15.5 2 14 6.3a8 8 0 1 1-4 0z' }],
])

const MOTIFS = {
  blossom: Flower,
  flower: Flower2,
  water: Droplet,
  leaf: Leaf,
  sun: Sun,
  wheat: Wheat,
  pomegranate: Pomegranate,
  star: Star,
  flame: Flame,
  heart: Heart,
} satisfies Record<PageSeason['motif'], LucideIcon>

/**
 * The places 0 to 8 serve as keys and pick the colours in turn: with three colours, place 4 takes
 * colour 1.
 */
const GARLAND = Array.from({ length: 9 }, (_, place) => place)

/** Between the festivals a preview shows the next one, so that the owner sees what her switch does. */
export function SeasonBanner({ now, isPreview }: { now: number; isPreview: boolean }) {
  const active = getActivePageSeason(now)
  // Set only in a preview with no active season, so it also decides whether the days until the
  // start are shown.
  const next = !active && isPreview ? getNextPageSeason(now) : null
  const season = active ?? next?.season
  if (!season) return null
  const { colors, ink, greeting, motif } = season
  const Motif = MOTIFS[motif]

  return (
    <aside className="season" style={{ background: `linear-gradient(100deg, ${colors.join()})`, color: ink }}>
      <strong>{greeting}</strong>
      {next && <small>{SITE_COPY.seasonAhead(next.daysUntilStart)}</small>}
      <div className="garland">
        {GARLAND.map((place) => (
          <span key={place} style={{ background: colors[place % colors.length] }}>
            <Motif />
          </span>
        ))}
      </div>
    </aside>
  )
}
