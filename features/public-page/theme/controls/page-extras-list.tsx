/*
 * Shows switches for seasonal decoration and for hiding the branding, each with a help text that
 * follows its state. The values come from the config, and a change goes straight to the parent.
 * The seasonal help also names the current or next occasion.
 */
import { useMemo } from 'react'
import { useToday } from '@/core/use-today'
import { getActivePageSeason, getNextPageSeason } from '@/features/page-look/page-seasons'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { EXTRAS_COPY } from '../theme-copy'

interface PageExtrasListProps {
  config: PageThemeConfig
  onSeasonalChange: (seasonal: boolean) => void
  onHideBrandingChange: (hideBranding: boolean) => void
}

/**
 * A running season takes precedence; the next one and its countdown are looked up only when none
 * is active.
 */
function occasionLine() {
  const active = getActivePageSeason()
  if (active) return EXTRAS_COPY.seasonNow(active.name)
  const next = getNextPageSeason()
  return next ? EXTRAS_COPY.seasonNext(next.season.name, next.daysUntilStart) : ''
}

export function PageExtrasList({ config, onSeasonalChange, onHideBrandingChange }: PageExtrasListProps) {
  // The dependency is the day itself, so the line is worked out again when the date changes and
  // not on other renders.
  const occasion = useMemo(occasionLine, [useToday()])
  // A flag missing from the config counts as off.
  const { seasonal = false, hideBranding = false } = config
  return (
    <ListGroup>
      <SwitchRow
        title={EXTRAS_COPY.seasonal}
        help={`${seasonal ? EXTRAS_COPY.seasonalOn : EXTRAS_COPY.seasonalOff} ${occasion}`.trim()}
        checked={seasonal}
        onCheckedChange={onSeasonalChange}
      />
      <SwitchRow
        title={EXTRAS_COPY.hideBranding}
        help={hideBranding ? EXTRAS_COPY.brandingHidden : EXTRAS_COPY.brandingShown}
        checked={hideBranding}
        onCheckedChange={onHideBrandingChange}
      />
    </ListGroup>
  )
}
