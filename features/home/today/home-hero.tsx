/*
 * Draws the top section of the home screen, which has two faces: the setup progress while
 * getStartedView answers with the 'progress' mode, otherwise the greeting and the figures of the
 * day. HomeHero reads the public page, the setup status and the day, derives from them what may be
 * shown, and passes the results to the parts below. The setup card does not navigate itself: its
 * buttons come back here through startStep and askGuide.
 */
import { Plus } from 'lucide-react'
import { useEffect, useEffectEvent } from 'react'
import { toPersianDigits } from '@/core/digits'
import { onReturn } from '@/core/on-return'
import { Link, useRouter } from '@/core/router'
import { safePanelPath } from '@/core/safe-panel-path'
import { useAgentActionsEnabled } from '@/features/assistant/use-agent-actions-status'
import { NEW_APPOINTMENT_PATH } from '@/features/calendar/appointment-paths'
import { useWorkspaceOnline } from '@/features/public-page/use-workspace-online'
import { Button } from '@/kit/actions/button'
import { ON_IDENTITY_CLASSES } from '@/kit/chrome/on-identity'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { cn } from '@/kit/foundation/cn'
import { getStartedView, isWorkspaceBookable } from '../get-started'
import { trackHomeEvent } from '../track-home-event'
import { useSetupStatus } from '../use-setup-status'
import { useVorliOpener } from '../use-vorli-opener'
import { BookingLinkRow } from './booking-link-row'
import { SetupProgressCard } from './setup-progress-card'
import { TodayFigures } from './today-figures'
import { useHomeToday } from './use-home-today'

const HERO_COPY = {
  label: 'امروز در مجموعهٔ شما',
  // Takes the steps that are left, not those done: 4 of 5 done leaves 1, which is written as a
  // word, while 2 of 5 leaves 3, written as a digit.
  steps: (left: number) => (left === 1 ? 'یک قدم' : `${toPersianDigits(left)} قدم`),
  untilComplete: ' تا کامل شدن راه‌اندازی',
  untilOpen: ' تا باز شدن صفحهٔ اختصاصی',
  newAppointment: 'نوبت جدید',
}

interface HomeHeroProps {
  greeting: string
  workspaceId: string | null
  isManager: boolean
  isOwner: boolean
}

export function HomeHero({ greeting, workspaceId, isManager, isOwner }: HomeHeroProps) {
  const router = useRouter()
  const page = useWorkspaceOnline(workspaceId)
  const { data: status, mutate: readStatusAgain } = useSetupStatus(workspaceId, isManager)
  const vorliEnabled = useAgentActionsEnabled(workspaceId)
  const { openVorliSetupStep } = useVorliOpener()
  const today = useHomeToday(workspaceId)

  const view = getStartedView(status, { isOwner })
  // The markup chooses between its two faces by this value: null means greeting and figures.
  const setup = view.mode === 'progress' ? view : null
  // A status that is not there yet counts as bookable, so the link is not held back for want of
  // it.
  const isBookable = !status || isWorkspaceBookable(status)
  // Needs a slug that is more than spaces, a page that is not 'inactive' and a bookable workspace.
  // A page without a status passes the second test.
  const pageOpen = Boolean(page.data?.slug?.trim()) && page.data?.status !== 'inactive' && isBookable
  // The steps count down to the opening of the page first, and to the end of the setup once
  // customers can book.
  const goal = isBookable ? HERO_COPY.untilComplete : HERO_COPY.untilOpen

  // A step may be done faster than the pause between two reads of the status lasts.
  const checkOpenSetup = useEffectEvent(() => setup && readStatusAgain())
  // Runs once, on mount, and reads again just when setup is under way. As an effect event, the
  // check sees current values without being a dependency, which would repeat the read whenever the
  // status changed.
  useEffect(() => void checkOpenSetup(), [])

  // A link that was changed on another device opens nothing, and this one is copied and sent to customers.
  useEffect(() => onReturn(page.mutate), [page.mutate])

  // The click is tracked even when safePanelPath gives back no address, in which case the user
  // stays on this screen.
  function startStep(path: string | undefined, key: string) {
    trackHomeEvent(`setup_step_${key}`)
    const address = safePanelPath(path)
    if (address) router.push(address)
  }

  // The title goes to the opener, while the key serves the event name alone.
  function askGuide(title: string, key: string) {
    trackHomeEvent(`setup_vorli_${key}`)
    void openVorliSetupStep(title)
  }

  // During setup the link row waits until the page is open. After setup it is shown in any case,
  // so its loading, failed and closed states can appear too.
  return (
    <section
      aria-label={HERO_COPY.label}
      className={cn(
        ON_IDENTITY_CLASSES,
        'flex flex-col gap-4 bg-linear-to-b from-identity to-calendar-deep-2 text-ink lg:rounded-card lg:p-6',
        // Below 1024 px it continues the bar above it, from edge to edge.
        'max-lg:-mx-4 max-lg:-mt-6 max-lg:rounded-b-sheet max-lg:px-4 max-lg:pt-3 max-lg:pb-5',
      )}
    >
      <header>
        <p className="text-caption">{formatJalaliDay(today.now, { now: today.now, relative: false })}</p>
        <h1 className="text-title-1">{setup ? HERO_COPY.steps(setup.total - setup.done) + goal : greeting}</h1>
      </header>
      {setup ? (
        <SetupProgressCard
          view={setup}
          isOwner={isOwner}
          vorliEnabled={vorliEnabled}
          onStart={startStep}
          onGuide={askGuide}
        />
      ) : (
        <TodayFigures today={today} />
      )}
      {(pageOpen || !setup) && <BookingLinkRow page={page} isOpen={pageOpen} />}
      <Button asChild size="lg" variant={setup ? 'outline' : 'default'}>
        <Link href={NEW_APPOINTMENT_PATH} onClick={() => trackHomeEvent('new_appointment')}>
          <Plus aria-hidden data-icon="inline-start" />
          {HERO_COPY.newAppointment}
        </Link>
      </Button>
    </section>
  )
}
