/*
 * Lays out the calendar's controls in one row, in a fixed order that begins with the caller's
 * leading controls. Most of them depend on a prop: without its handler, link or element, a control
 * is not drawn. The button that switches between grid and list is there in every case. Nothing is
 * kept here, so each press goes to a callback and the row changes when new props arrive.
 */
import { CalendarDays, List } from 'lucide-react'
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { Tabs, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import type { CalendarSpan, CalendarViewMode } from '../loading/view-preferences'
import { CALENDAR_HEADER_COPY as COPY } from './header-copy'
import { ToolbarButton } from './toolbar-button'

export interface CalendarToolbarProps {
  leading?: ReactNode
  viewMode: CalendarViewMode
  /**
   * Hides the button that leads back to today, which would have nothing to do there.
   */
  isToday: boolean
  onGoToToday: () => void
  /** Absent for who takes no appointments, and so has no hours to close. */
  onNewBlock?: () => void
  onToggleViewMode: () => void
  /**
   * This and the next two arrive as finished elements; the toolbar only gives them their place in
   * the row.
   */
  staffFilter?: ReactNode
  statusFilter?: ReactNode
  pendingInbox?: ReactNode
  /**
   * Counts as 'day' when left out.
   */
  span?: CalendarSpan
  /** Absent where a week does not fit. */
  onSpanChange?: (span: CalendarSpan) => void
  /**
   * The link shows only with an address. It takes the automatic margin that pushes the rest of the
   * row to the far end only when the block button is absent, because two such margins in one line
   * would share the free space between them.
   */
  bookingRulesHref?: string
}

const Divider = () => <span aria-hidden className="h-6 w-px shrink-0 bg-line" />

export function CalendarToolbar({ leading, viewMode, span = 'day', onSpanChange, ...props }: CalendarToolbarProps) {
  // The list covers a single day, so the choice between day and week is left out there even when
  // `onSpanChange` is given.
  const isList = viewMode === 'listDay'
  // Names the view that a press leads to, not the one on screen. It serves as tooltip and as text,
  // and the text stays readable to screen readers where a week leaves room for the icon only.
  const otherView = isList ? COPY.gridView : COPY.listView
  return (
    <div
      data-slot="calendar-toolbar"
      // A mouse cannot move a row that has no scroll bar, so on wide screens what does not fit takes a second line.
      className="no-scrollbar flex scroll-px-10 items-center gap-1.5 overflow-x-auto py-2 ps-2 pe-8 max-lg:mask-l-from-[calc(100%-2rem)] lg:flex-wrap lg:py-2.5 lg:pe-3"
    >
      {leading && (
        <>
          {leading}
          <Divider />
        </>
      )}
      {!props.isToday && (
        <ToolbarButton variant="tonal" onClick={props.onGoToToday}>
          {COPY.today}
        </ToolbarButton>
      )}
      {onSpanChange && !isList && (
        <>
          <Tabs value={span} onValueChange={onSpanChange}>
            <TabsList aria-label={COPY.span} className="rounded-full p-0.5 data-[orientation=horizontal]:h-9">
              <TabsTrigger value="day" className="rounded-full px-3 text-caption">
                {COPY.day}
              </TabsTrigger>
              <TabsTrigger value="week" className="rounded-full px-3 text-caption">
                {COPY.week}
              </TabsTrigger>
            </TabsList>
          </Tabs>
          <Divider />
        </>
      )}
      {props.onNewBlock && (
        <ToolbarButton className="lg:ms-auto" onClick={props.onNewBlock}>
          {COPY.newBlock}
        </ToolbarButton>
      )}
      {props.bookingRulesHref && (
        <ToolbarButton asChild className={props.onNewBlock ? undefined : 'lg:ms-auto'}>
          <Link href={props.bookingRulesHref}>{getSettingsRow('booking_rules').label}</Link>
        </ToolbarButton>
      )}
      {props.staffFilter}
      {props.statusFilter}
      {props.pendingInbox}
      {/* A week's arrows take the room of the words. */}
      <ToolbarButton
        title={otherView}
        className={span === 'week' ? 'lg:max-wide:w-9 lg:max-wide:px-0' : undefined}
        onClick={props.onToggleViewMode}
      >
        {isList ? <CalendarDays /> : <List />}
        <span className={span === 'week' ? 'lg:max-wide:sr-only' : undefined}>{otherView}</span>
      </ToolbarButton>
    </div>
  )
}
