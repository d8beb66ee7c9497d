/*
 * Lets the user pick a theme's palette, edit custom colours by slot, or take colours from the
 * logo. The pressed item and the colours come from the resolved theme, and the three ways of
 * changing them each have their own callback. The colour fields appear only while the custom
 * palette is selected. Without a logo palette, a link to the brand section takes the button's
 * place.
 */
import type { ReactNode } from 'react'
import { Link } from '@/core/router/link'
import { BLACK } from '@/features/page-look/color-math'
import { buildLogoPalette } from '@/features/page-look/logo-palette'
import { CUSTOM_PALETTE_ID, type PageThemeColors } from '@/features/page-look/page-theme-config'
import type { ResolvedPageTheme } from '@/features/page-look/resolve-page-theme'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { getWorkspaceOnlineSectionHref, WORKSPACE_ONLINE_SECTIONS } from '../../parts/workspace-online-sections'
import { PALETTE_COPY } from '../theme-copy'
import { CustomColorFields } from './hex-color-field'
import { LogoPaletteButton } from './logo-palette-button'
import { PaletteSwatch, RAINBOW_SWATCH, SwatchDot } from './swatches'

interface ThemePalettePickerProps {
  resolved: ResolvedPageTheme
  logoColors: string[]
  onSelectPalette: (id: string) => void
  /**
   * Carries a single slot, so the parent has to merge it with the other colours.
   */
  onColorChange: (slot: string, hex: string) => void
  /**
   * Carries the full palette built from the logo, in one step.
   */
  onApplyColors: (colors: PageThemeColors) => void
}

/**
 * Shared by the named palettes and the custom item, so that both get the same tile; the swatch
 * comes in as children and sits above the name.
 */
const PaletteItem = ({ id, name, children }: { id: string; name: string; children: ReactNode }) => (
  <ToggleGroupItem
    value={id}
    aria-label={name}
    className="h-auto flex-col justify-start gap-2 whitespace-normal rounded-xl border-transparent bg-surface px-1 pt-3 pb-2 text-micro shadow-card data-pressed:bg-surface data-pressed:font-bold data-pressed:text-ink data-pressed:ring-1 data-pressed:ring-ink"
  >
    {children}
    {name}
  </ToggleGroupItem>
)

/** The colours of a pro theme. */
export function ThemePalettePicker({ resolved, logoColors, ...on }: ThemePalettePickerProps) {
  // The slots set the order of the stripes as well as the colour fields, so the same position
  // means the same slot in each palette. A slot that a palette lacks is drawn black.
  const { key, palettes, colorSlots } = resolved.definition
  // The theme's key is passed along with the logo colours. A falsy result means that there is no
  // palette to offer, and it decides between the button and the link below.
  const logoPalette = buildLogoPalette(key, logoColors)

  // Pressing the selected palette again may report a falsy id, which is ignored so that a palette
  // stays selected.
  return (
    <div className="flex flex-col gap-3">
      <ToggleGroup
        aria-label={PALETTE_COPY.palettes}
        spacing={2}
        value={resolved.palette}
        onValueChange={(id: string) => id && on.onSelectPalette(id)}
        className="grid w-full grid-cols-4 items-stretch"
      >
        {palettes.map(({ id, name, colors }) => (
          <PaletteItem key={id} id={id} name={name}>
            <PaletteSwatch colors={colorSlots.map((slot) => colors[slot.key] ?? BLACK)} />
          </PaletteItem>
        ))}
        <PaletteItem id={CUSTOM_PALETTE_ID} name={PALETTE_COPY.custom}>
          <SwatchDot fill={RAINBOW_SWATCH} className="size-9" />
        </PaletteItem>
      </ToggleGroup>

      {resolved.palette === CUSTOM_PALETTE_ID && (
        <CustomColorFields slots={colorSlots} colors={resolved.colors} onChange={on.onColorChange} />
      )}

      {logoPalette ? (
        <LogoPaletteButton
          label={PALETTE_COPY.buildFromLogo}
          logoColors={logoColors}
          onClick={() => on.onApplyColors(logoPalette)}
        />
      ) : (
        <p className="text-caption text-ink-2">
          {PALETTE_COPY.noLogo.before}
          <Link href={getWorkspaceOnlineSectionHref('brand')} className="text-ink underline underline-offset-4">
            {WORKSPACE_ONLINE_SECTIONS.brand.title}
          </Link>
          {PALETTE_COPY.noLogo.after}
        </p>
      )}
    </div>
  )
}
