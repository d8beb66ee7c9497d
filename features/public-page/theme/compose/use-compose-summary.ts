/*
 * Turns the stored page config into what the compose controls display: the current choices, the
 * palette and its editable colours, a palette from the logo and the matching preset. It derives
 * these on each render and stores nothing, so they follow the config the parent passes in.
 */
import { useMemo } from 'react'
import { sameJson } from '@/core/same-json'
import {
  COMPOSE_PRESETS,
  type ComposeChoices,
  type ComposeContent,
  readComposeChoices,
} from '@/features/page-look/compose-choices'
import { buildLogoPalette } from '@/features/page-look/logo-palette'
import { CUSTOM_PALETTE_ID, type PageThemeColors, type PageThemeConfig } from '@/features/page-look/page-theme-config'
import { PAGE_THEMES } from '@/features/page-look/page-themes'
import type { PageThemeNeighbors } from '../../workspace-online'

/** What the overview and the editor of one target both work from. */
export interface ComposeProps {
  config: PageThemeConfig
  content: ComposeContent
  neighbors?: PageThemeNeighbors
  logoColors: string[]
  canUndo: boolean
  onChoice: (axis: keyof ComposeChoices, value: string) => void
  onChoices: (choices: ComposeChoices) => void
  onCustomColors: (colors: PageThemeColors) => void
  onUndo: () => void
}

export type ComposeSummary = ReturnType<typeof useComposeSummary>

/** The compose theme's stored settings, also while another theme is selected. */
export function useComposeSummary(config: PageThemeConfig, logoColors: string[], neighbors?: PageThemeNeighbors) {
  const definition = PAGE_THEMES.compose
  const choices = readComposeChoices(config.settings.compose)
  const isCustom = choices.palette === CUSTOM_PALETTE_ID
  // An id without a palette of its own, such as the custom one, falls back to the first palette,
  // whose colours then fill the slots that the stored custom colours leave out.
  const currentPalette = definition.palettes.find(({ id }) => id === choices.palette) ?? definition.palettes[0]
  // Stored colours are laid over the palette only while custom is selected; otherwise the spread
  // of false adds nothing. A preset is recognised by equal choices, not by a stored id. The set is
  // memoised so that it keeps its identity while neighbors does, and it is empty without
  // neighbours.
  return {
    definition,
    choices,
    isCustom,
    currentPalette,
    customColors: { ...currentPalette.colors, ...(isCustom && config.settings.compose?.colors) },
    logoPalette: buildLogoPalette('compose', logoColors),
    preset: COMPOSE_PRESETS.find((preset) => sameJson(preset.choices, choices)),
    avoid: useMemo(() => new Set(neighbors?.fingerprints), [neighbors]),
  }
}
