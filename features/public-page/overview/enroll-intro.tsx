/*
 * Presents the public page to a workspace that has none yet, with a made-up example beside the
 * benefits and a button to enrol. The enrolment itself belongs to the parent, which passes in the
 * handler and the busy state.
 */
import { CalendarDays, Link2, Palette } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { PAGE_LINK_PREFIX } from '../public-page-url'
import { ENROLL_COPY, SPECIMEN_COPY } from './overview-copy'

const WORKSPACE_ONLINE_BENEFITS = [
  { icon: <Link2 />, text: ENROLL_COPY.link },
  { icon: <CalendarDays />, text: ENROLL_COPY.booking },
  { icon: <Palette />, text: ENROLL_COPY.look },
]

/**
 * Fixed sample content. The link is plain text that leads nowhere, and the service titles serve as
 * keys, so they must differ.
 */
function WorkspaceOnlineSpecimen() {
  return (
    <div className="flex flex-col gap-3">
      <div className="text-center">
        <p className="text-headline text-ink">{SPECIMEN_COPY.name}</p>
        <p dir="ltr" className="truncate text-caption text-ink-2">
          {PAGE_LINK_PREFIX + SPECIMEN_COPY.slug}
        </p>
      </div>
      <ListGroup>
        {SPECIMEN_COPY.services.map((service) => (
          <ListRow key={service.title} {...service} />
        ))}
      </ListGroup>
    </div>
  )
}

/**
 * Also the props of WorkspaceOnlineSectionList, which hands them through untouched when there is
 * no record.
 */
export interface EnrollProps {
  onEnroll: () => void
  isEnrolling?: boolean
}

/**
 * While enrolling, the button turns busy and changes its label; left out, the flag counts as
 * false.
 */
export function WorkspaceOnlineEnrollIntro({ onEnroll, isEnrolling = false }: EnrollProps) {
  return (
    <FeatureIntro
      specimen={<WorkspaceOnlineSpecimen />}
      title={ENROLL_COPY.title}
      benefits={WORKSPACE_ONLINE_BENEFITS}
      action={
        <Button type="button" size="lg" busy={isEnrolling} onClick={onEnroll}>
          {isEnrolling ? ENROLL_COPY.enrolling : ENROLL_COPY.enroll}
        </Button>
      }
    />
  )
}
