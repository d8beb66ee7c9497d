import { liesUnder, pathOf } from '@/core/router/resolve-page'
import { type ChangeSuggestion, VORLI_DEFAULT_PAGE_CHIPS, VORLI_PAGE_CHIPS } from '../model/built-in-chips'
import type { AgentChip, ChipsContext } from '../model/chips'

const MAX_CHIPS = 3

export interface ChipAccess {
  canManage?: boolean
  canManageCredit?: boolean
  enabledAutomationKeys?: readonly string[]
}

function chipsOfPage(path: string) {
  const [nearest] = Object.entries(VORLI_PAGE_CHIPS)
    .filter(([route]) => liesUnder(path, route))
    .sort(([one], [other]) => other.length - one.length)
  return nearest?.[1] ?? VORLI_DEFAULT_PAGE_CHIPS
}

function isOffered({ needs, hiddenWhenOn }: ChangeSuggestion, access: ChipAccess) {
  if (hiddenWhenOn && access.enabledAutomationKeys?.includes(hiddenWhenOn)) return false
  return needs === 'credit' ? access.canManageCredit : access.canManage
}

/** The built-in chips of a page. A change that the viewer may make pushes the last question out. */
export function vorliPageContext(path: string | null | undefined, access: ChipAccess = {}): ChipsContext {
  const { placeholder, suggestions } = chipsOfPage(pathOf(path ?? ''))
  const chips = suggestions
    .flatMap((entry): AgentChip | [] => {
      if (typeof entry === 'string') return { text: entry, kind: 'question', action: 'send' }
      return isOffered(entry, access) ? { text: entry.text, kind: 'change', action: 'draft' } : []
    })
    .slice(0, MAX_CHIPS)
  return { placeholder, suggestions: chips.map(({ text }) => text), chips }
}

export const hidesVorliPageChips = (path: string | null | undefined) => pathOf(path ?? '') === '/settings/deposit/setup'
