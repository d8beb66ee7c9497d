/*
 * Shows the main image, logo and tagline editors once the page's data is loaded. Each editor saves
 * on its own and reports the result upwards, where it is written into the loaded page through one
 * shared change function. That keeps the blocks in step: a new logo, for example, reaches the
 * tagline form as part of the same brand.
 */
import { useMemo } from 'react'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import { SectionHeader } from '@/kit/lists/section-header'
import { type LoadedPage, LoadedSection } from '../parts/loaded-section'
import { WorkspaceOnlineSectionShell } from '../parts/workspace-online-section-shell'
import { WORKSPACE_ONLINE_SECTIONS } from '../parts/workspace-online-sections'
import type { PageBrand } from '../workspace-online'
import { HERO_COPY, LOGO_COPY } from './brand-copy'
import { HeroImageEditor } from './hero-image-editor'
import { LogoEditor } from './logo-editor'
import { TaglineForm } from './tagline-form'

const SECTION = WORKSPACE_ONLINE_SECTIONS.brand

export const WorkspaceOnlineBrandPage = () => (
  <LoadedSection section={SECTION}>{(loaded) => <BrandBlocks {...loaded} />}</LoadedSection>
)

/**
 * Separate from the page component so that its hooks run only with a loaded page and need no
 * checks for missing data.
 */
function BrandBlocks({ workspaceId, page, change }: LoadedPage) {
  const { brand, published, draft } = page.theme
  // The published look wins, and the draft counts only when nothing is published. Memoised so that
  // the preview gets the same object until one of the two changes.
  const look = useMemo(() => normalizePageThemeConfig(published ?? draft), [published, draft])
  // Replaces the brand as a whole but spreads the current theme around it, or the published and
  // draft looks would be lost.
  const showBrand = (brand: PageBrand) => change(({ theme }) => ({ theme: { ...theme, brand } }))

  return (
    <WorkspaceOnlineSectionShell title={SECTION.title} description={SECTION.pageDescription}>
      <div className="flex flex-col gap-8">
        <section className="flex flex-col gap-3">
          <SectionHeader size="lg" title={HERO_COPY.title} description={HERO_COPY.help} />
          <HeroImageEditor
            workspaceId={workspaceId}
            heroImage={page.heroImage}
            themeConfig={look}
            onChange={(heroImage) => change(() => ({ heroImage }))}
          />
        </section>
        <section className="flex flex-col gap-3">
          <SectionHeader size="lg" title={LOGO_COPY.title} description={LOGO_COPY.help} />
          <LogoEditor workspaceId={workspaceId} brand={brand} onChange={showBrand} />
        </section>
        <TaglineForm workspaceId={workspaceId} saved={brand.tagline ?? ''} onChange={showBrand} />
      </div>
    </WorkspaceOnlineSectionShell>
  )
}
