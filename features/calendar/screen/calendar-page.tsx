/*
 * Puts the calendar page together: header, main area, order panel, add button and the drawer for
 * blocked hours. One `useCalendarScreen` call feeds them all, so they share the same day, span and
 * open links. The main area may get an older copy of that state in the day span, while the header
 * and the buttons use the newest. On wide screens an open visit with an order narrows the main
 * area to make room for its panel.
 */
import { Plus } from 'lucide-react'
import { useDeferredValue, useInsertionEffect, useState } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Fab } from '@/kit/actions/fab'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { cn } from '@/kit/foundation/cn'
import { goToNextDay, goToPreviousDay, openNewAppointmentPage } from '../loading/day-navigation'
import { CalendarMain } from './calendar-main'
import { CalendarTop } from './calendar-top'
import { OrderPanel } from './order-panel'
import { CALENDAR_COPY } from './screen-copy'
import { useCalendarScreen } from './use-calendar-screen'
import { useSwipeNavigation } from './use-swipe-navigation'
import './calendar-page.css'

/**
 * The drawer's code is imported separately from the page and is wanted only once
 * `needsBlockDrawer` is set.
 */
const WorkingHoursBlockDrawer = lazyPart(() =>
  import('@/features/working-hours/working-hours-block-drawer').then((code) => code.WorkingHoursBlockDrawer),
)

/**
 * The calendar is a component of its own so that its hooks run only when there is a workspace.
 */
export function CalendarPage() {
  return useWorkspaceId() ? <Calendar /> : <NoWorkspaceNotice />
}

/** On the root itself: a rule that looks for a marker from there is checked again at every change of any page. */
function usePaperMark(isPaper: boolean) {
  // Insertion effects run before layout effects, so styles that depend on the mark already apply
  // when a layout effect measures or scrolls. The cleanup takes the mark off the root when the
  // calendar goes, as the root outlives the page.
  useInsertionEffect(() => {
    const root = document.documentElement
    root.toggleAttribute('data-calendar-paper', isPaper)
    return () => root.removeAttribute('data-calendar-paper')
  }, [isPaper])
}

function Calendar() {
  const screen = useCalendarScreen()
  // The strip of days answers the tap, and the day's visits follow. A week has no strip.
  const laterScreen = useDeferredValue(screen)
  const { isWide, day, links } = screen
  // Swiping steps by a day and is off on wide screens.
  const swipeArea = useSwipeNavigation({ enabled: !isWide, onPrevious: goToPreviousDay, onNext: goToNextDay })
  usePaperMark(day.viewMode === 'timeGridDay')
  const [needsBlockDrawer, setNeedsBlockDrawer] = useState(false)
  // Set while rendering, which makes React render again at once with the new value; the check for
  // `!needsBlockDrawer` stops that from repeating. The flag is not reset, so the drawer stays
  // mounted after it closes and `open` alone controls it from then on.
  if (links.blockDrawerOpen && !needsBlockDrawer) setNeedsBlockDrawer(true)

  // Undefined on a narrow screen, with the details closed, or for a visit without an order; the
  // panel and the room made for it then both disappear. It also serves as the panel's key, so
  // another order starts with a fresh panel.
  const openOrderId = isWide && links.detailsDrawerOpen ? links.selectedAppointment?.orderId : undefined
  // The empty list has an add button of its own.
  const isListViewEmpty =
    day.viewMode === 'listDay' && screen.dayAppointments.length === 0 && !day.isCalendarLoading && !day.error

  return (
    <div data-slot="calendar-page" className="lg:-mx-8 lg:-my-6">
      <PullToRefreshWrapper onRefresh={screen.pullToRefresh}>
        <CalendarTop screen={screen} />
        <div
          ref={swipeArea}
          className={cn(
            'min-h-[calc(100dvh-var(--calendar-header-end)-5rem)] lg:min-h-[calc(100dvh-var(--calendar-header-end))]',
            openOrderId && 'grid grid-cols-[minmax(0,1fr)_26rem] items-start',
          )}
        >
          <div>
            <CalendarMain screen={screen.span === 'day' ? laterScreen : screen} />
          </div>
          {openOrderId && (
            <OrderPanel key={openOrderId} orderId={openOrderId} onClose={() => links.handleDrawerOpenChange(false)} />
          )}
        </div>
      </PullToRefreshWrapper>
      {!isListViewEmpty && (
        <div
          className={cn(
            'z-20 flex items-end justify-end max-lg:fixed max-lg:end-4 max-lg:bottom-[calc(5rem+env(safe-area-inset-bottom))] lg:sticky lg:bottom-8 lg:h-0 lg:pe-8',
            openOrderId && 'me-104',
          )}
        >
          <Fab aria-label={CALENDAR_COPY.newAppointment} onClick={() => openNewAppointmentPage(screen.span)}>
            <Plus />
          </Fab>
        </div>
      )}
      {needsBlockDrawer && (
        <WorkingHoursBlockDrawer
          open={links.blockDrawerOpen}
          onOpenChange={links.handleBlockDrawerOpenChange}
          block={links.selectedBlock}
          onDeleted={screen.handleBlockDeleted}
        />
      )}
    </div>
  )
}
