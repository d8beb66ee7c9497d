/*
 * Connects the gallery editor to the loaded record. The editor's new list goes into the record
 * through change, which renders the count and the tiles again without another read.
 */
import { LoadedSection } from '../parts/loaded-section'
import { WorkspaceOnlineSectionShell } from '../parts/workspace-online-section-shell'
import { WORKSPACE_ONLINE_SECTIONS } from '../parts/workspace-online-sections'
import { GALLERY_COPY } from './gallery-copy'
import { GalleryEditor } from './gallery-editor'

const SECTION = WORKSPACE_ONLINE_SECTIONS.gallery

export function WorkspaceOnlineGalleryPage() {
  return (
    <LoadedSection section={SECTION}>
      {({ workspaceId, page, change }) => {
        // A record without a gallery counts as empty, and the header then shows the section's
        // general description instead of a count.
        const photos = page.galleryImages ?? []
        return (
          <WorkspaceOnlineSectionShell
            title={SECTION.title}
            description={photos.length > 0 ? GALLERY_COPY.count(photos.length) : SECTION.pageDescription}
          >
            <GalleryEditor
              workspaceId={workspaceId}
              photos={photos}
              onChange={(galleryImages) => change(() => ({ galleryImages }))}
            />
          </WorkspaceOnlineSectionShell>
        )
      }}
    </LoadedSection>
  )
}
