// The public page.

import { coordinatesLabel } from '@/features/assistant/model/location-labels'
import type { MapPoint } from '@/features/map/map-point'
import { enrolledPageOf, enrolPage, updatePage } from '../../books/online-page'
import { onlinePageOf } from '../../records/online-pages'
import type { Scope } from '../scope'
import { detail, operation } from './operation'

const pageOf = ({ store, workspace }: Scope) => enrolledPageOf(store, workspace.id)

/** Undoing hides the page and deletes nothing: pictures and texts may have been added since. */
const enroll = operation({
  need: 'admin',
  tier: 'T2',
  describe: ({ workspace }, _args: object) => ({
    summaryFa: 'صفحهٔ اختصاصی',
    details: [detail('نام', workspace.name)],
  }),
  run({ store, workspace }) {
    // An existing row, such as one that an undo has hidden, is only switched back to active, so
    // what it holds stays. A new page is enrolled only when there is no row.
    const hidden = onlinePageOf(store, workspace.id)
    if (hidden) updatePage(store, hidden, { status: 'active' })
    else enrolPage(store, workspace)
  },
  revert: (scope) => void updatePage(scope.store, pageOf(scope), { status: 'inactive' }),
})

/**
 * Both text operations come from here, each bound to one field. Their basis is that field alone,
 * so a new address does not block the undo of a changed "about" text.
 */
const writeText = (field: 'about' | 'address', summaryFa: string) =>
  operation({
    need: 'admin',
    tier: 'T2',
    describe: (scope, { text }: { text: string }) => ({
      summaryFa,
      details: [{ ...detail('متن تازه', text), more: true }],
      warning: pageOf(scope)[field] ? 'این متن جای متن فعلی را می‌گیرد.' : undefined,
    }),
    basis: (scope) => pageOf(scope)[field],
    run(scope, { text }) {
      const page = pageOf(scope)
      updatePage(scope.store, page, { [field]: text })
      // Keyed by the field's own name, the trace is already a set of changes that `revert` can
      // hand to `updatePage` as it is.
      return { [field]: page[field] }
    },
    revert: (scope, _args, before) => void updatePage(scope.store, pageOf(scope), before),
  })

/**
 * Only the two coordinates are compared, so an edit to another part of the page neither makes a
 * location step stale nor blocks its undo.
 */
function pointOf(scope: Scope) {
  const { latitude, longitude } = pageOf(scope)
  return { latitude, longitude }
}

const setLocation = operation({
  need: 'admin',
  tier: 'T2',
  describe: (_scope, point: MapPoint) => ({
    summaryFa: 'موقعیت مجموعه روی نقشه',
    details: [detail('مختصات', coordinatesLabel(point))],
  }),
  basis: pointOf,
  run(scope, point) {
    // Must be read before the update: this is the point that `revert` writes back.
    const before = pointOf(scope)
    updatePage(scope.store, pageOf(scope), point)
    return before
  },
  revert: (scope, _point, before) => void updatePage(scope.store, pageOf(scope), before),
})

export const PAGE_OPERATIONS = {
  'online_page.enroll': enroll,
  'online_page.update_text': writeText('about', 'متن «درباره»'),
  'online_page.set_address': writeText('address', 'آدرس مجموعه'),
  'online_page.set_location': setLocation,
}
