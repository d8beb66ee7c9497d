/*
 * Lays out one coloured card of the swipe row: art behind, then label, value, chip, progress bar,
 * and a bottom line with link and note. It holds no state and fetches nothing; the caller supplies
 * finished texts and leaves out a part by passing null or nothing.
 */
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { SeededArt } from '@/kit/art/seeded-art'
import { Progress } from '@/kit/feedback/progress'
import { cn } from '@/kit/foundation/cn'

/**
 * The keys also serve as the palette of the art and as part of its seed, so a new kind needs a
 * palette there as well as a gradient here.
 */
const GRADIENTS = { wallet: 'from-money-deep to-money-deep-2', plan: 'from-page-deep to-page-deep-2' }

interface MoneyCardProps {
  /**
   * Only seeds the art, so that two workspaces get different seeds and one workspace keeps its own
   * between renders.
   */
  workspaceId: string
  kind: keyof typeof GRADIENTS
  label: string
  /** Its value. */
  children: ReactNode
  chip?: string | null
  /**
   * Percent runs from 0 to 100. At 0 the bar is still drawn, since the object and not the number
   * decides.
   */
  progress?: { label: string; percent: number } | null
  note?: string | null
  /**
   * onClick runs along with the navigation to href, not in place of it.
   */
  action?: { label: string; href: string; onClick: () => void } | null
}

/**
 * The width stays below the full row and may not shrink, which lets the next card peep in.
 */
export function MoneyCard({ workspaceId, kind, label, children, chip, progress, note, action }: MoneyCardProps) {
  return (
    <div
      data-slot="money-card"
      className={cn(
        'relative isolate flex min-h-36 w-[84%] shrink-0 snap-start flex-col gap-1 overflow-hidden rounded-card bg-linear-135 p-4 text-white lg:w-[88%]',
        GRADIENTS[kind],
      )}
    >
      <SeededArt
        shapesOnly
        seed={`${workspaceId}-${kind}`}
        palette={kind}
        className="absolute inset-0 -z-10 opacity-60"
      />
      <h2 className="font-medium text-caption">{label}</h2>
      <div className="flex min-h-12 flex-wrap items-baseline gap-x-2 font-extrabold text-display">{children}</div>
      {chip && (
        <p className="flex w-fit items-center gap-1.5 rounded-full bg-black/25 px-2.5 py-0.5 font-medium text-xs">
          <span aria-hidden className="size-[7px] shrink-0 rounded-full bg-brand" />
          {chip}
        </p>
      )}
      {progress && (
        <Progress aria-label={progress.label} value={progress.percent} className="h-1.5 bg-white/20 *:bg-white" />
      )}
      <div className="mt-auto flex min-h-12 items-end gap-3">
        {action && (
          <Link
            href={action.href}
            onClick={action.onClick}
            className="pressable inline-flex h-11 shrink-0 items-center rounded-full bg-white/16 px-5 font-semibold text-control hover:bg-white/24 focus-visible:outline-white"
          >
            {action.label}
          </Link>
        )}
        {note && <p className="min-w-0 truncate text-caption leading-11">{note}</p>}
      </div>
    </div>
  )
}
