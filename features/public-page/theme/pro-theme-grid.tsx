/*
 * Offers the professional themes as a grid of thumbnails drawn with the business's own name and
 * photos, of which one can be selected. The selection is not kept here: it is read from
 * config.key, and a choice goes out through onSelect, so a tile looks chosen only after the parent
 * passes the new config back.
 */
import { Check, Sparkles } from 'lucide-react'
import {
  isPageThemeKey,
  type PageThemeConfig,
  type PageThemeKey,
  PRO_PAGE_THEME_KEYS,
} from '@/features/page-look/page-theme-config'
import { PAGE_THEMES } from '@/features/page-look/page-themes'
import { themeFontVariables } from '@/features/page-look/theme-font-variables'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { cn } from '@/kit/foundation/cn'
import { ThemeThumbnail } from './miniatures/theme-thumbnail'
import { THEME_COPY } from './theme-copy'

/**
 * Apart from recommendedKey and onSelect, these props go to every thumbnail as they are, so a prop
 * added here reaches ThemeThumbnail too.
 */
interface ProThemeGridProps {
  config: PageThemeConfig
  recommendedKey?: PageThemeKey
  businessName: string
  photos: string[]
  onSelect: (key: PageThemeKey) => void
}

/**
 * Shared by the two marks, which sit at opposite corners so that a tile can be recommended and
 * selected at once.
 */
const CORNER_MARK = 'absolute -top-2 grid size-7 place-items-center rounded-full ring-2 ring-canvas'

export function ProThemeGrid({ recommendedKey, onSelect, ...material }: ProThemeGridProps) {
  // While the look is 'compose' the group gets an empty value, so no tile is pressed. In the other
  // direction, isPageThemeKey stops any value that is not a theme key before onSelect.
  const selectedKey = material.config.key
  return (
    <ToggleGroup
      aria-label={THEME_COPY.proThemes}
      spacing={4}
      value={selectedKey === 'compose' ? '' : selectedKey}
      onValueChange={(key: string) => isPageThemeKey(key) && onSelect(key)}
      className={cn(
        'grid w-full grid-cols-2 items-start squeezed:grid-cols-2 sm:grid-cols-3 lg:grid-cols-2 xl:grid-cols-3',
        themeFontVariables,
      )}
    >
      {PRO_PAGE_THEME_KEYS.map((key) => {
        const { name, audience } = PAGE_THEMES[key]
        const isRecommended = key === recommendedKey
        // The aria-label replaces the tile's content as its accessible name, so the recommendation
        // has to be spoken there. With a mouse, onSelect runs on the press and may run again when
        // the group reports the click, so it must bear being called twice with the same key.
        return (
          <ToggleGroupItem
            key={key}
            value={key}
            aria-label={isRecommended ? THEME_COPY.recommendedTheme(name) : name}
            // A mouse need not wait for the release; a finger does, since it may be about to scroll.
            onPointerDown={({ pointerType, button }) => pointerType === 'mouse' && button === 0 && onSelect(key)}
            className="group h-auto flex-col items-stretch gap-0 whitespace-normal rounded-xl border-0 px-0 text-start hover:bg-transparent focus-visible:ring-offset-6 focus-visible:ring-offset-canvas data-pressed:bg-transparent data-pressed:text-ink"
          >
            <div className="relative rounded-xl shadow-card ring ring-line transition group-hover:shadow-overlay group-data-pressed:ring-2 group-data-pressed:ring-ink group-data-pressed:ring-offset-2 group-data-pressed:ring-offset-canvas motion-safe:group-hover:-translate-y-0.5">
              <ThemeThumbnail themeKey={key} {...material} />
              {isRecommended && (
                <span title={THEME_COPY.recommended} className={cn(CORNER_MARK, '-start-2 bg-brand text-on-brand')}>
                  <Sparkles />
                </span>
              )}
              <span
                className={cn(
                  CORNER_MARK,
                  '-end-2 scale-75 bg-ink text-on-ink opacity-0 transition duration-150 group-data-pressed:scale-100 group-data-pressed:opacity-100',
                )}
              >
                <Check />
              </span>
            </div>
            <span className="mt-2.5 px-0.5 font-bold text-body">{name}</span>
            <span className="line-clamp-2 px-0.5 font-normal text-ink-2 text-xs">{audience}</span>
          </ToggleGroupItem>
        )
      })}
    </ToggleGroup>
  )
}
