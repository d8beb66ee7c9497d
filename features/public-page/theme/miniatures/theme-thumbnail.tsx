/*
 * Renders a pro theme as a small card that nothing needs to load a real page for. The theme's
 * settings are resolved to a look, the look becomes CSS variables and a body font on the wrapper,
 * and the miniature chosen by the theme's key draws with them. The wrapper is also the container
 * that the miniatures' `cqw` units measure, so they scale with the card.
 */
import { type ComponentType, useMemo } from 'react'
import type { PageThemeConfig, ProPageThemeKey } from '@/features/page-look/page-theme-config'
import { PAGE_THEME_FONT_FAMILIES } from '@/features/page-look/page-theme-fonts'
import { pageLookVariables, resolvePageTheme } from '@/features/page-look/resolve-page-theme'
import { cn } from '@/kit/foundation/cn'
import { THEME_COPY } from '../theme-copy'
import { AyenehPreview } from './ayeneh-preview'
import { GhalamkarPreview } from './ghalamkar-preview'
import { GhatrehPreview } from './ghatreh-preview'
import { HowzPreview } from './howz-preview'
import type { MiniatureProps } from './miniature-parts'
import { PosterPreview } from './poster-preview'
import { SalmaniPreview } from './salmani-preview'

/**
 * `satisfies` makes the type check fail when a pro theme has no miniature here.
 */
const PRO_THEME_PREVIEWS = {
  salmani: SalmaniPreview,
  poster: PosterPreview,
  howz: HowzPreview,
  ayeneh: AyenehPreview,
  ghalamkar: GhalamkarPreview,
  ghatreh: GhatrehPreview,
} satisfies Record<ProPageThemeKey, ComponentType<MiniatureProps>>

interface ThemeThumbnailProps {
  themeKey: ProPageThemeKey
  /**
   * The whole config, of which only the settings under `themeKey` are read; its own `key` plays no
   * part.
   */
  config: PageThemeConfig
  businessName: string
  /**
   * May be empty; the miniatures then get no photo.
   */
  photos: string[]
  className?: string
}

/** A theme in small, with the business's own name and photos and the settings that the owner has given it. */
export function ThemeThumbnail({ themeKey, config, businessName, photos, className }: ThemeThumbnailProps) {
  const settings = config.settings[themeKey]
  // Depends on this theme's settings alone, so a change elsewhere in the config does not resolve
  // the look again as long as this settings object stays the same one.
  const look = useMemo(
    () => resolvePageTheme({ key: themeKey, settings: { [themeKey]: settings } }),
    [themeKey, settings],
  )
  const Miniature = PRO_THEME_PREVIEWS[themeKey]
  return (
    <div
      aria-hidden
      data-slot="theme-thumbnail"
      style={{ ...pageLookVariables(look), fontFamily: PAGE_THEME_FONT_FAMILIES[look.fonts.body] }}
      className={cn(
        '@container relative isolate aspect-3/4 w-full overflow-hidden rounded-xl bg-(--color-background) text-(--color-foreground)',
        className,
      )}
    >
      <div className="absolute inset-0">
        <Miniature
          name={businessName.trim() || THEME_COPY.unnamedBusiness}
          photo={(index) => photos[index] ?? photos[0]}
          options={look.options}
        />
      </div>
    </div>
  )
}
