/** The variables are set by the classes of `themeFontVariables`; the base font's is set for the whole panel. */
export const PAGE_THEME_FONT_FAMILIES = {
  'yekan-bakh': 'var(--font-yekan-bakh), ui-sans-serif, sans-serif',
  'iran-yekan-x': 'var(--font-iran-yekan-x), var(--font-yekan-bakh), sans-serif',
  dibaj: 'var(--font-dibaj), var(--font-yekan-bakh), sans-serif',
  gofteh: 'var(--font-gofteh), var(--font-yekan-bakh), sans-serif',
  emkan: 'var(--font-emkan), var(--font-yekan-bakh), sans-serif',
}

export type PageFontKey = keyof typeof PAGE_THEME_FONT_FAMILIES

export interface PageThemeFonts {
  heading: PageFontKey
  body: PageFontKey
}

interface FontMood extends PageThemeFonts {
  weight: number
  /** The heading's `font-variation-settings`. */
  variation: string
}

export const COMPOSE_FONTS = {
  plain: { heading: 'yekan-bakh', body: 'yekan-bakh', weight: 800, variation: 'normal' },
  modern: { heading: 'iran-yekan-x', body: 'iran-yekan-x', weight: 850, variation: '"dots" 2' },
  fine: { heading: 'dibaj', body: 'dibaj', weight: 280, variation: 'normal' },
  loud: { heading: 'gofteh', body: 'iran-yekan-x', weight: 900, variation: 'normal' },
  warm: { heading: 'emkan', body: 'iran-yekan-x', weight: 900, variation: 'normal' },
} satisfies Record<string, FontMood>

/** Anything that names no mood is the plain one. */
export const composeFontMood = (font: unknown): FontMood =>
  Object.entries(COMPOSE_FONTS).find(([mood]) => mood === font)?.[1] ?? COMPOSE_FONTS.plain
