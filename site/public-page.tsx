/*
 * Puts the whole public page together. The stored content passes through usePreview, which may
 * replace it while an editor frames the page, and lookOf turns the result into the look. That look
 * picks the hero and is handed on to the sections, and its options become the attributes that the
 * stylesheets read.
 */
import { useMemo } from 'react'
import { getComposeChoiceBlocker } from '@/features/page-look/compose-choices'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import { PAGE_THEME_FONT_FAMILIES } from '@/features/page-look/page-theme-fonts'
import { pageLookVariables, resolvePageTheme } from '@/features/page-look/resolve-page-theme'
import { NOISE_MASK } from '@/features/page-look/stamps'
import { themeFontVariables } from '@/features/page-look/theme-font-variables'
import { girihMask } from '@/kit/art/placeholder-art-plan'
import type { PublicPageContent } from '@/server/areas/public-page-content'
import { HEROES, StampRow } from './heroes'
import { SeasonBanner } from './season-banner'
import { Sections } from './sections'
import { SITE_COPY } from './site-copy'
import { usePreview } from './use-preview'

/**
 * A texture without an entry here gives an undefined style, so its element gets no mask.
 */
const TEXTURE_MASKS: Record<string, object> = { grain: { maskImage: NOISE_MASK }, girih: girihMask(64) }

/** A preset, or a photo deleted later, can leave a layout without its photos: the plain one stands in until they come. */
function lookOf(content: PublicPageContent) {
  const look = resolvePageTheme(normalizePageThemeConfig(content.look))
  const photos = { hasCover: Boolean(content.hero), galleryCount: content.gallery.length }
  // Any blocker makes the layout 'showcase', in a copy, so the resolved look itself is not
  // changed.
  const isBlocked = getComposeChoiceBlocker('layout', String(look.options.layout), photos)
  return isBlocked ? { ...look, options: { ...look.options, layout: 'showcase' } } : look
}

/** The markup is much the same for every look: the stylesheets tell them apart by the root's data attributes. */
export function PublicPage({ content: stored }: { content: PublicPageContent }) {
  const content = usePreview(stored)
  const look = useMemo(() => lookOf(content), [content])
  const Hero = HEROES[look.key]
  // This theme takes the grain mask whatever its texture option says, and ends the page with a row
  // of stamps.
  const isPrinted = look.key === 'ghalamkar'
  // An option such as layout 'album' becomes data-layout="album", and a false one becomes the text
  // "false", which a stylesheet can match.
  const optionAttributes = Object.entries(look.options).map(([key, value]) => [`data-${key}`, String(value)])

  return (
    <div
      className={`page ${themeFontVariables}`}
      data-theme={look.key}
      {...Object.fromEntries(optionAttributes)}
      style={{ ...pageLookVariables(look), fontFamily: PAGE_THEME_FONT_FAMILIES[look.fonts.body] }}
    >
      <div className="texture" style={TEXTURE_MASKS[isPrinted ? 'grain' : String(look.options.texture)]} />
      {look.seasonal && <SeasonBanner now={content.now} isPreview={content.isPreview} />}
      <header className="hero">
        <Hero content={content} look={look} />
      </header>
      <Sections content={content} look={look} />
      <footer>
        {isPrinted && <StampRow content={content} look={look} seed=":services" count={6} size={20} />}
        {look.showBranding && SITE_COPY.credit}
      </footer>
    </div>
  )
}
