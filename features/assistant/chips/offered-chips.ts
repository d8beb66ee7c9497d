/*
 * Turns a page's suggestions into at most three chips. Plain strings become questions to send;
 * objects become changes to draft, and are left out when the viewer may not make them or the
 * automation is already on.
 */
import type { ChangeSuggestion, PageChips } from '../model/built-in-chips'
import type { AgentChip, ChipsContext } from '../model/chips'

const MAX_CHIPS = 3

export interface ChipAccess {
  canManage?: boolean
  canManageCredit?: boolean
  enabledAutomationKeys?: readonly string[]
}

function isOffered({ needs, hiddenWhenOn }: ChangeSuggestion, access: ChipAccess) {
  if (hiddenWhenOn && access.enabledAutomationKeys?.includes(hiddenWhenOn)) return false
  return needs === 'credit' ? access.canManageCredit : access.canManage
}

/** What a page offers this viewer. A change that she may make pushes the last question out. */
export function offeredChips({ placeholder, suggestions }: PageChips, access: ChipAccess = {}): ChipsContext {
  // The cut comes after the filtering: of four entries whose first is a refused change, the other
  // three are shown.
  const chips = suggestions
    .flatMap((entry): AgentChip | [] => {
      if (typeof entry === 'string') return { text: entry, kind: 'question', action: 'send' }
      return isOffered(entry, access) ? { text: entry.text, kind: 'change', action: 'draft' } : []
    })
    .slice(0, MAX_CHIPS)
  return { placeholder, suggestions: chips.map(({ text }) => text), chips }
}
