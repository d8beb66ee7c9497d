/*
 * Picks the built-in chips for a path: those of the longest route that the path lies under, or the
 * default set when it lies under none.
 */
import { liesUnder, pathOf } from '@/core/router/resolve-page'
import { VORLI_DEFAULT_PAGE_CHIPS, VORLI_PAGE_CHIPS } from '../model/built-in-chips'
import { type ChipAccess, offeredChips } from './offered-chips'

function chipsOfPage(path: string) {
  // With both `/settings` and `/settings/automations` matching, the longer one is sorted first and
  // wins.
  const [nearest] = Object.entries(VORLI_PAGE_CHIPS)
    .filter(([route]) => liesUnder(path, route))
    .sort(([one], [other]) => other.length - one.length)
  return nearest?.[1] ?? VORLI_DEFAULT_PAGE_CHIPS
}

/** The built-in chips of any page. */
export const vorliPageContext = (path: string | null | undefined, access?: ChipAccess) =>
  offeredChips(chipsOfPage(pathOf(path ?? '')), access)

export const hidesVorliPageChips = (path: string | null | undefined) => pathOf(path ?? '') === '/settings/deposit/setup'
