/*
 * Binds one form component to one section's record: the id picks the section's texts,
 * LoadedSection supplies the loaded page, and the shell draws the frame around the form.
 */
import type { ComponentType } from 'react'
import { useFormRevision } from '@/shell/base/use-form-revision'
import { type LoadedPage, LoadedSection } from '../parts/loaded-section'
import { WorkspaceOnlineSectionShell } from '../parts/workspace-online-section-shell'
import { WORKSPACE_ONLINE_SECTIONS, type WorkspaceOnlineSectionId } from '../parts/workspace-online-sections'

interface DetailsPageProps {
  id: WorkspaceOnlineSectionId
  form: ComponentType<LoadedPage>
}

/** A section page that is one form over part of the record. */
export function DetailsPage({ id, form: Form }: DetailsPageProps) {
  const section = WORKSPACE_ONLINE_SECTIONS[id]
  // As the key below, a changed revision remounts LoadedSection and the form, dropping what was
  // typed there.
  const revision = useFormRevision()
  return (
    <LoadedSection key={revision} section={section}>
      {(loaded) => (
        <WorkspaceOnlineSectionShell title={section.title} description={section.pageDescription}>
          <Form {...loaded} />
        </WorkspaceOnlineSectionShell>
      )}
    </LoadedSection>
  )
}
