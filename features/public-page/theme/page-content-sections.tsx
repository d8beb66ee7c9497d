/*
 * Lays out the settings that do not depend on the chosen theme: featured services, the order and
 * visibility of sections, and the extras. It keeps no state: values come down from the shared
 * editor, and each change goes straight back to one of its setters.
 */
import { EditorSection } from './controls/editor-section'
import { FeaturedServicesPicker } from './controls/featured-services-picker'
import { PageExtrasList } from './controls/page-extras-list'
import { SectionList } from './controls/section-list'
import { EXTRAS_COPY, FEATURED_COPY, SECTIONS_COPY } from './theme-copy'
import type { ThemeEditor } from './use-page-theme-editor'

/** What the page shows, whichever theme it wears. */
export function PageContentSections({ workspaceId, editor }: { workspaceId: string; editor: ThemeEditor }) {
  // The services and the sections are shown from `resolved`, whereas the extras get `config`
  // itself. Keep the two apart when adding a control.
  const { config, resolved } = editor
  return (
    <div className="flex flex-col gap-6 *:border-t *:pt-6">
      <EditorSection title={FEATURED_COPY.title} className="gap-1">
        <FeaturedServicesPicker workspaceId={workspaceId} featured={resolved.featured} onChange={editor.setFeatured} />
      </EditorSection>
      <EditorSection title={SECTIONS_COPY.title} description={SECTIONS_COPY.description}>
        <SectionList resolved={resolved} onToggle={editor.setSectionHidden} onMove={editor.moveSection} />
      </EditorSection>
      <EditorSection title={EXTRAS_COPY.title}>
        <PageExtrasList
          config={config}
          onSeasonalChange={editor.setSeasonal}
          onHideBrandingChange={editor.setHideBranding}
        />
      </EditorSection>
    </div>
  )
}
