/*
 * Turns the summary stored by `VorlaWidgets.update` into texts for tray cards. The texts are
 * worked out for all three kinds first, then picked for the kinds on show; with no summary, each
 * card falls back to the signed-out text.
 */
import type { WidgetSummary } from '@/server/areas/app-widgets'
import { card } from '../shared/tray-parts'
import { phone } from './phone-state'

const WIDGET_COPY = {
  today: 'امروز',
  next: 'نوبت بعدی',
  lockScreen: 'صفحهٔ قفل',
  signedOut: 'وارد ورلا شوید.',
  nothingLeft: 'امروز نوبت دیگری نمانده است.',
  count: (count: number) => `${count.toLocaleString('fa-IR')} نوبت`,
}

type Visit = WidgetSummary['upcoming'][number]

/**
 * With `named: false` the customer's name is left out, so the lock screen shows only time and
 * service.
 */
const lineOf = (visit: Visit | undefined, { named = true } = {}) =>
  visit
    ? [visit.time, named && visit.customerName, visit.serviceName].filter(Boolean).join(' · ')
    : WIDGET_COPY.nothingLeft

/** The pinned widgets and the lock screen's notice, from what the panel last handed over. */
export function widgetCards() {
  const summary = phone.widgets.summary as WidgetSummary | undefined
  const texts = summary && {
    today: [WIDGET_COPY.count(summary.todayCount), ...summary.upcoming.map((visit) => lineOf(visit))].join('\n'),
    next: lineOf(summary.upcoming[0]),
    lockScreen: lineOf(summary.upcoming[0], { named: false }),
  }
  // The lock screen's notice is not a pinned widget: it comes after them, and only while
  // `showsWorkday` is on.
  const shown = [...phone.pinnedWidgets, ...(phone.showsWorkday ? (['lockScreen'] as const) : [])]
  return shown.map((kind) => card(WIDGET_COPY[kind], texts?.[kind] ?? WIDGET_COPY.signedOut))
}
