/*
 * Lists the sections of the public page in two groups, each row with a summary of what is stored,
 * or shows the enrolment intro when there is no record.
 */
import { Album, FileText, GalleryHorizontal, Globe, MapPin, Palette, PhoneCall } from 'lucide-react'
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListGroup } from '@/kit/lists/list-group'
import { getWorkspaceOnlineSectionHref, WORKSPACE_ONLINE_SECTIONS } from '../parts/workspace-online-sections'
import type { WorkspaceOnline } from '../workspace-online'
import { type EnrollProps, WorkspaceOnlineEnrollIntro } from './enroll-intro'
import { OVERVIEW_COPY } from './overview-copy'
import { sectionSummaries } from './section-summaries'

/**
 * The keys define which ids a row may have, but a section appears only if GROUPS names it too.
 */
const ICONS = {
  theme: Palette,
  brand: Album,
  gallery: GalleryHorizontal,
  slug: Globe,
  address: MapPin,
  about: FileText,
  contact: PhoneCall,
}

/**
 * Kept as literals so that the row ids fit itemOf; as plain strings they would not compile.
 */
const GROUPS = [
  { id: 'look', title: OVERVIEW_COPY.lookGroup, rows: ['theme', 'brand', 'gallery'] },
  { id: 'details', title: OVERVIEW_COPY.detailsGroup, rows: ['slug', 'address', 'about', 'contact'] },
] as const

export function WorkspaceOnlineSectionList({ data, ...enrolment }: EnrollProps & { data: WorkspaceOnline | null }) {
  if (!data) return <WorkspaceOnlineEnrollIntro {...enrolment} />
  const summaries = sectionSummaries(data)

  // A null summary, as for a page without a slug, leaves the description out. The bdi element
  // keeps left-to-right text from disturbing the line around it.
  const itemOf = (id: keyof typeof ICONS): AppItem => ({
    id,
    title: WORKSPACE_ONLINE_SECTIONS[id].title,
    description: summaries[id] && <bdi className="wrap-anywhere">{summaries[id]}</bdi>,
    icon: ICONS[id],
    href: getWorkspaceOnlineSectionHref(id),
    caption: id === 'theme' && data.theme?.draft ? OVERVIEW_COPY.draft : undefined,
    showChevron: true,
  })

  return GROUPS.map(({ id, title, rows }) => (
    <ListGroup key={id} title={title}>
      <AppItemGroup items={rows.map(itemOf)} />
    </ListGroup>
  ))
}
