/*
 * Draws today's visits for the customers on a second screen. The summary is read again every
 * minute, while a faster clock recomputes the rows from the last one read, so they move on between
 * reads and when a read fails. The window takes its business from the main window through the
 * shared storage. The page is laid out at one fixed width and scaled up as a whole.
 */
import { useEffect, useSyncExternalStore } from 'react'
import { isDesktopApp } from '@/core/app-info'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { WORKSPACE_STORAGE_KEY } from '@/core/session/storage-keys'
import { useNow } from '@/core/use-now'
import { useRead } from '@/core/use-read'
import { useToday } from '@/core/use-today'
import { moveTabTo, useWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { cn } from '@/kit/foundation/cn'
import { Avatar } from '@/kit/marks/avatar'
import { StatusDot } from '@/kit/marks/status-dot'
import { appApi } from '../app-api'
import { desktopInvoke } from '../desktop-bridge'
import { type DisplayRow, displayRows } from './display-rows'

const DISPLAY_COPY = {
  today: 'نوبت‌های امروز',
  noneLeft: 'نوبت دیگری برای امروز نمانده است.',
  customer: 'مشتری',
  now: 'در حال انجام',
  next: 'نوبت بعدی',
}

/**
 * Sizes in the markup are meant for this width: a window 1920 pixels wide shows them at 1920 / 960
 * = 2 times the size.
 */
const DESIGN_WIDTH = 960
/**
 * The rows use this clock too, so a visit may turn to 'now' up to about 15 seconds late.
 */
const CLOCK_TICK_MS = 15_000
const SUMMARY_EVERY_MS = 60_000
/**
 * More than the eight rows that are shown, so that later visits can move up as earlier ones end,
 * without a new read.
 */
const SUMMARY_LIMIT = 40

/**
 * Stands outside the component to keep its identity; `useSyncExternalStore` would subscribe anew
 * on each render if the function changed.
 */
function onResize(listener: () => void) {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/**
 * Never shrinks: a window of 800 pixels stays at scale 1, and what does not fit is cut off.
 */
const useScale = () => useSyncExternalStore(onResize, () => Math.max(1, window.innerWidth / DESIGN_WIDTH))

/** What was read of a day that is over would say that nothing is left of the new one. */
const readSummary = (workspaceId: string, _day: string) => appApi.desktopSummary(workspaceId, SUMMARY_LIMIT)

/**
 * A new day or another business changes the arguments, and with them what is read; the interval
 * merely repeats the current read.
 */
function useSummary() {
  const { data, refresh } = useRead(readSummary, useWorkspaceId(), useToday())
  useEffect(() => {
    const timer = setInterval(refresh, SUMMARY_EVERY_MS)
    return () => clearInterval(timer)
  }, [refresh])
  return data
}

/** The main window may have opened another business, whose customers must not read this one's names. */
function followMainWindow() {
  // Browsers send `storage` events only to the other windows of the same origin, so this hears the
  // main window's writes and not its own.
  const follow = ({ key }: StorageEvent) => {
    // A tab of its own would keep the business that it has shown so far.
    if (key === WORKSPACE_STORAGE_KEY) moveTabTo(null)
  }
  window.addEventListener('storage', follow)
  return () => window.removeEventListener('storage', follow)
}

/** The window has no frame and so no button that closes it. */
function closeOnEscape() {
  // In an ordinary browser tab Escape does nothing, as there is no shell to ask.
  const close = ({ key }: KeyboardEvent) => {
    if (key === 'Escape' && isDesktopApp()) desktopInvoke('close_display').catch(() => {})
  }
  window.addEventListener('keydown', close)
  return () => window.removeEventListener('keydown', close)
}

/**
 * Only the first name is shown, or a general word when there is none. Past visits are dimmed, and
 * later ones carry no mark.
 */
function VisitRow({ item, state }: DisplayRow) {
  return (
    <li className={cn('flex h-11 items-center gap-5', state === 'past' && 'opacity-40')}>
      <span className="w-16 shrink-0 text-title-2">{formatPersianTime(item.startTime)}</span>
      <span className="w-40 shrink-0 truncate text-title-2">{item.customerFirstName || DISPLAY_COPY.customer}</span>
      <span className="min-w-0 flex-1 truncate text-ink-2 text-lg">
        {[item.serviceName, item.staffName].filter(Boolean).join(' · ')}
      </span>
      {state === 'now' && <StatusDot tone="info" label={DISPLAY_COPY.now} className="w-28 text-base" />}
      {state === 'next' && <StatusDot tone="warning" label={DISPLAY_COPY.next} className="w-28 text-base" />}
    </li>
  )
}

/** Faces the customers. Eight rows and the header fill a 16:9 monitor of any size. */
export function SecondDisplayPage() {
  const selectedName = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  const summary = useSummary()
  const now = useNow(CLOCK_TICK_MS)
  const scale = useScale()
  // Both functions are passed as the effects themselves: each subscribes once on mount and returns
  // its own cleanup.
  useEffect(closeOnEscape, [])
  useEffect(followMainWindow, [])

  // The selected business's name from the store fills in until the summary brings one.
  const name = summary?.workspace?.name || selectedName
  const logoUrl = summary?.workspace?.logoUrl
  // Empty both before a summary is there and when no visits are left, so the "none left" sentence
  // below also asks for `summary`.
  const rows = summary ? displayRows(summary, now) : []

  return (
    <div className="flex h-dvh items-start justify-center-safe overflow-hidden">
      <div className="flex shrink-0 origin-top flex-col px-10 pt-5" style={{ width: DESIGN_WIDTH, scale }}>
        <header className="flex items-center gap-4">
          {logoUrl && <Avatar size="lg" src={logoUrl} name={name} decorative />}
          <h1 className="min-w-0 flex-1 truncate text-display">{name}</h1>
          <div className="flex shrink-0 flex-col items-end">
            <span role="timer" className="font-extrabold text-5xl leading-14">
              {formatPersianTime(now)}
            </span>
            <span className="text-lg">{toPersianDigits(formatPersianDate(now, 'EEEE d MMMM'))}</span>
          </div>
        </header>
        <section aria-label={DISPLAY_COPY.today} className="flex flex-col gap-2">
          <h2 className="text-title-2">{DISPLAY_COPY.today}</h2>
          {rows.length > 0 && (
            <ol className="divide-y divide-line rounded-card bg-surface px-6 py-1.5 text-ink">
              {rows.map((row) => (
                <VisitRow key={row.item.appointmentId} {...row} />
              ))}
            </ol>
          )}
          {summary && rows.length === 0 && <p className="py-28 text-center text-title-1">{DISPLAY_COPY.noneLeft}</p>}
        </section>
      </div>
    </div>
  )
}
