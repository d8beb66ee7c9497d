/*
 * Draws one tool as a tile that links to its page and may carry a badge. `badgeOf` combines the
 * kind of badge the tool asks for with the live values passed in, and returns a mark to see and
 * words to hear. The mark sits in the icon box, which is hidden from screen readers, so the words
 * are rendered once more after the label. A change to one of the two needs the same change to the
 * other.
 */
import { Link } from '@/core/router'
import { trackToolsEvent } from '@/core/telemetry/session-recording'
import { Badge } from '@/kit/marks/badge'
import type { Tool } from '@/shell/base/navigation/catalog'
import { formatBadgeCount } from '@/shell/base/navigation/format-badge-count'
import { TOOLS_COPY } from './hub-copy'

interface ToolTileProps {
  tool: Tool
  /** Among the visible tiles, from 1. */
  position: number
  /**
   * Undefined until the summary has been read.
   */
  walletState?: string
  settleCount: number
}

function badgeOf({ tool, walletState, settleCount }: ToolTileProps) {
  // For any other state the wallet tool falls through to the end, where it matches no further kind
  // and gets null.
  if (tool.badge === 'wallet' && (walletState === 'low' || walletState === 'empty')) {
    const isEmpty = walletState === 'empty'
    return {
      spoken: isEmpty ? TOOLS_COPY.walletEmptySpoken : TOOLS_COPY.walletLowSpoken,
      mark: (
        <Badge variant="brand" className="h-5 px-1.5">
          <span className="size-1.5 rounded-full bg-attention" />
          {isEmpty ? TOOLS_COPY.walletEmpty : TOOLS_COPY.walletLow}
        </Badge>
      ),
    }
  }
  // Depends on the tool alone, so this badge is there from the first render.
  if (tool.badge === 'beta') {
    return {
      spoken: TOOLS_COPY.beta,
      mark: (
        <Badge variant="neutral" className="h-5 px-1.5 font-medium">
          {TOOLS_COPY.beta}
        </Badge>
      ),
    }
  }
  // Every tile receives the settle count, and this test keeps it off the others. With 12 open
  // bookings the settle tile shows ۹+.
  const count = tool.badge === 'settle' && formatBadgeCount(settleCount)
  // Covers both a tool of another kind and a count that formats to nothing.
  if (!count) return null
  return {
    spoken: TOOLS_COPY.unsettledSpoken(count),
    mark: (
      <span className="grid h-5 min-w-5 place-items-center rounded-full bg-attention px-1.5 font-bold text-micro text-on-attention leading-none">
        {count}
      </span>
    ),
  }
}

/**
 * The position goes into the click event, so it has to be the place the visitor sees and not the
 * one in the catalog.
 */
export function ToolTile(props: ToolTileProps) {
  const { tool, position } = props
  const badge = badgeOf(props)
  return (
    <Link
      href={tool.href}
      data-section={tool.section}
      onClick={() => trackToolsEvent('tools_tile', tool.key, { position })}
      className="pressable flex h-full min-h-11 flex-col items-center gap-2 rounded-xl px-0.5 pt-3 pb-2 text-center [--press-scale:0.97] hover:bg-sunken/50"
    >
      <span
        aria-hidden
        className="icons-6 relative grid size-14 place-items-center rounded-xl bg-(--sec-soft) text-(--sec-ink)"
      >
        <tool.icon />
        {badge && <span className="absolute -end-2.5 -top-3 flex rounded-full ring-2 ring-surface">{badge.mark}</span>}
      </span>
      <span className="line-clamp-2 text-caption text-ink">{tool.label}</span>
      {badge && <span className="sr-only">{badge.spoken}</span>}
    </Link>
  )
}
