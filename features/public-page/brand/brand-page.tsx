import { useMemo } from 'react'
import { SectionHeader } from '@/kit/lists/section-header'
import { type LoadedPage, LoadedSection } from '../loaded-section'
import { normalizePageThemeConfig } from '../normalize-page-theme-config'
import type { PageBrand } from '../workspace-online'
import { WorkspaceOnlineSectionShell } from '../workspace-online-section-shell'
import { WORKSPACE_ONLINE_SECTIONS } from '../workspace-online-sections'
import { HERO_COPY, LOGO_COPY } from './brand-copy'
import { HeroImageEditor } from './hero-image-editor'
import { LogoEditor } from './logo-editor'
import { TaglineForm } from './tagline-form'

const SECTION = WORKSPACE_ONLINE_SECTIONS.brand

export const WorkspaceOnlineBrandPage = () => (
  <LoadedSection section={SECTION}>{(loaded) => <BrandBlocks {...loaded} />}</LoadedSection>
)

function BrandBlocks({ workspaceId, page, change }: LoadedPage) {
  const { brand, published, draft } = page.theme
  const look = useMemo(() => normalizePageThemeConfig(published ?? draft), [published, draft])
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
