/*
 * Lays out the tab for professional themes: the grid to choose from and, beneath it, the palette
 * and options of the chosen theme. All edits go straight to the editor passed in, and its config
 * and resolved theme come back as the values shown. The second section is left out while the look
 * is 'compose'.
 */
import type { ProPageThemeKey } from '@/features/page-look/page-theme-config'
import type { WorkspaceOnline } from '../workspace-online'
import { getImageUrl } from '../workspace-online-api'
import { EditorSection } from './controls/editor-section'
import { ThemeOptionsList } from './controls/theme-options-list'
import { ThemePalettePicker } from './controls/theme-palette-picker'
import { ProThemeGrid } from './pro-theme-grid'
import { PALETTE_COPY, THEME_COPY } from './theme-copy'
import type { ThemeEditor } from './use-page-theme-editor'

/**
 * A category that is not listed gives undefined, and then no theme is marked as recommended.
 * Several categories may share one theme, as salon and spa do.
 */
const RECOMMENDED_PAGE_THEME_BY_CATEGORY: Partial<Record<string, ProPageThemeKey>> = {
  barber: 'salmani',
  salon: 'howz',
  spa: 'howz',
  nail: 'ghalamkar',
  lash: 'ayeneh',
  clinic: 'ghatreh',
}

interface ProThemeTabProps {
  editor: ThemeEditor
  data: WorkspaceOnline
  businessName: string
}

export function ProThemeTab({ editor, data, businessName }: ProThemeTabProps) {
  const { config, resolved } = editor
  const { name, idea } = resolved.definition
  // The photos start with the hero image, followed by the gallery. A key for which getImageUrl
  // gives null or undefined adds nothing to the list, so the thumbnails get no gaps.
  return (
    <div className="flex flex-col gap-6">
      <EditorSection title={THEME_COPY.proThemes} description={THEME_COPY.tryThemes}>
        <ProThemeGrid
          config={config}
          recommendedKey={RECOMMENDED_PAGE_THEME_BY_CATEGORY[data.businessCategory ?? '']}
          businessName={businessName}
          photos={[data.heroImage, ...(data.galleryImages ?? [])].flatMap((key) => getImageUrl(key) ?? [])}
          onSelect={editor.selectTheme}
        />
      </EditorSection>
      {config.key !== 'compose' && (
        <EditorSection title={THEME_COPY.themeSettings(name)} description={idea} className="border-t pt-6">
          <div className="flex flex-col gap-2">
            <p className="font-semibold text-caption text-ink-2">{PALETTE_COPY.label}</p>
            <ThemePalettePicker
              resolved={resolved}
              logoColors={editor.brand.logoColors ?? []}
              onSelectPalette={editor.selectPalette}
              onColorChange={editor.setCustomColor}
              onApplyColors={editor.applyCustomColors}
            />
          </div>
          <ThemeOptionsList resolved={resolved} onChange={editor.setOption} />
        </EditorSection>
      )}
    </div>
  )
}
