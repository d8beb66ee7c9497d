import {
  CUSTOM_PALETTE_ID,
  type LegacyPageThemeKey,
  type PageThemeConfig,
  type PageThemeSettings,
} from './page-theme-config'
import type { PageThemeSelectOption } from './page-theme-definition'
import { COMPOSE_OPTIONS, getDefaultPalette } from './page-themes'

export const COMPOSE_AXES = ['layout', 'font', 'frame', 'corners', 'texture', 'photo', 'services'] as const
export type ComposeAxis = (typeof COMPOSE_AXES)[number]

/** The compose theme's settings laid flat: a palette and one value for each axis. */
export type ComposeChoices = Record<'palette' | ComposeAxis, string>

/** What the page already holds, which some layouts depend on. */
export interface ComposeContent {
  galleryCount: number
  hasCover: boolean
}

export interface ComposePreset {
  id: LegacyPageThemeKey
  name: string
  choices: ComposeChoices
}

const ALBUM_MIN_PHOTOS = 4

const BLOCKER_COPY = {
  album: 'اول دست‌کم ۴ عکس نمونه‌کار اضافه کنید.',
  editorial: 'اول عکس اصلی را اضافه کنید.',
}

/** Asks for the axes' values one after the other, in the order of `COMPOSE_AXES`. */
export const buildComposeChoices = (palette: string, valueFor: (axis: ComposeAxis, index: number) => unknown) =>
  ({
    palette,
    ...Object.fromEntries(COMPOSE_AXES.map((axis, index) => [axis, valueFor(axis, index)])),
  }) as ComposeChoices

const preset = (id: LegacyPageThemeKey, name: string, palette: string, values: string[]): ComposePreset => ({
  id,
  name,
  choices: buildComposeChoices(palette, (_, index) => values[index]),
})

export const COMPOSE_PRESETS = [
  preset('classic', 'کلاسیک', 'lapis', ['showcase', 'plain', 'plain', 'soft', 'none', 'natural', 'cards']),
  preset('card', 'کارت', 'rose', ['bio', 'modern', 'circle', 'round', 'none', 'natural', 'rows']),
  preset('atelier', 'آتلیه', 'sand', ['editorial', 'fine', 'plain', 'sharp', 'grain', 'warm', 'menu']),
  preset('studio', 'استودیو', 'charcoal', ['sign', 'loud', 'plain', 'sharp', 'lines', 'mono', 'rows']),
  preset('gallery', 'گالری', 'pistachio', ['album', 'plain', 'plain', 'soft', 'none', 'natural', 'tags']),
  preset('taagh', 'طاق', 'turquoise', ['showcase', 'fine', 'arch', 'round', 'girih', 'natural', 'menu']),
  preset('meh', 'مه', 'lilac', ['bio', 'modern', 'leaf', 'round', 'mist', 'tint', 'cards']),
]

export const getComposeOption = (axis: ComposeAxis): PageThemeSelectOption => COMPOSE_OPTIONS[axis]

/** The owner's own colours are no choice: a caller that keeps them adds `colors` itself. */
export const composeSettings = ({ palette, ...options }: ComposeChoices): PageThemeSettings => ({ palette, options })

export const readComposeChoices = (settings?: PageThemeSettings): ComposeChoices =>
  buildComposeChoices(settings?.palette ?? getDefaultPalette('compose').id, (axis) => {
    const value = settings?.options?.[axis]
    return typeof value === 'string' ? value : getComposeOption(axis).default
  })

/** Why a choice cannot be used yet, or null. */
export function getComposeChoiceBlocker(axis: ComposeAxis, value: string, content?: ComposeContent): string | null {
  if (!content || axis !== 'layout') return null
  if (value === 'album' && content.galleryCount < ALBUM_MIN_PHOTOS) return BLOCKER_COPY.album
  if (value === 'editorial' && !content.hasCover) return BLOCKER_COPY.editorial
  return null
}

/** The four choices that a visitor would know a page by. */
export const composeFingerprint = ({ layout, palette, font, frame }: ComposeChoices) =>
  ['compose', layout, palette, font, frame].join(':')

/** Two pages with the same fingerprint look alike at a glance. */
export function pageThemeFingerprint({ key, settings }: PageThemeConfig): string {
  if (key !== 'compose') return `${key}:${settings[key]?.palette ?? getDefaultPalette(key).id}`
  const choices = readComposeChoices(settings.compose)
  if (choices.palette !== CUSTOM_PALETTE_ID) return composeFingerprint(choices)
  return composeFingerprint({ ...choices, palette: `custom-${settings.compose?.colors?.accent ?? ''}` })
}
