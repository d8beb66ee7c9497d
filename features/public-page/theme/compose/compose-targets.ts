/*
 * Defines the compose targets, where each shows in the preview, and the text that names it. The
 * type is derived from the list, and the focus map is checked against that type, so adding a
 * target without a focus part fails to compile.
 */
import { getComposeOption } from '@/features/page-look/compose-choices'
import type { PreviewFocusPart } from '@/features/page-look/preview-messages'
import { COMPOSE_COPY, PALETTE_COPY } from '../theme-copy'

/**
 * The order is the one the editor's step buttons follow.
 */
export const COMPOSE_EDIT_TARGETS = [
  'preset',
  'layout',
  'palette',
  'font',
  'frame',
  'corners',
  'texture',
  'photo',
  'services',
] as const

export type ComposeTarget = (typeof COMPOSE_EDIT_TARGETS)[number]

/** Where on the page a change of each target can be seen. */
export const COMPOSE_PREVIEW_FOCUS = {
  preset: 'top',
  layout: 'top',
  palette: 'top',
  font: 'top',
  frame: 'top',
  corners: 'page-services',
  texture: 'top',
  photo: 'top',
  services: 'page-services',
} as const satisfies Record<ComposeTarget, PreviewFocusPart>

/**
 * Presets and the palette have their own copy; the other targets take their text from the compose
 * option.
 */
export function composeTargetText(target: ComposeTarget): { label: string; hint?: string } {
  if (target === 'preset') return COMPOSE_COPY.preset
  const { label, hint } = target === 'palette' ? PALETTE_COPY : getComposeOption(target)
  return { label, hint }
}
