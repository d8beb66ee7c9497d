// What the assistant offers before it is asked. Both follow from the setup: a running business keeps the panel's own chips.

import type { ChipsResponse } from '@/features/assistant/model/chips'
import { vorliSetupStepMessage } from '@/features/assistant/vorli-copy'
import { blockersIn, setupStepsOf } from '../areas/setup-status'
import { hasRole } from '../platform/roles'
import type { Scope } from './scope'

const PROMPTS_COPY = { placeholder: 'از راه‌اندازی بپرسید…', ask: 'با راهنما انجام بده', byHand: 'خودم انجام می‌دهم' }

/**
 * Members whom hasRole does not count as admin get an empty list, so neither export below offers
 * them anything, however much of the setup is open.
 */
const openStepsOf = ({ store, workspace, member }: Scope) =>
  hasRole(member, 'admin') ? blockersIn(setupStepsOf(store, workspace)) : []

export function chipsFor(scope: Scope, path: string): ChipsResponse {
  // Chips are for '/home' alone; on another path the store is not read at all, and the empty
  // answer below goes out with a null stage.
  const open = path === '/home' ? openStepsOf(scope) : []
  if (open.length === 0) return { stage: null, placeholder: null, items: [] }
  return {
    stage: 'setup',
    placeholder: PROMPTS_COPY.placeholder,
    items: open.map((step) => ({ text: vorliSetupStepMessage(step.titleFa), kind: 'setup', action: 'send' })),
  }
}

/**
 * The prompt is the same sentence that a chip sends, so both ways of asking are understood alike.
 */
export const suggestionsFor = (scope: Scope) =>
  openStepsOf(scope).map((step) => ({
    kind: 'setup',
    titleFa: step.titleFa,
    whyFa: step.hintFa,
    actionFa: PROMPTS_COPY.ask,
    prompt: vorliSetupStepMessage(step.titleFa),
    href: step.link.path,
    hrefFa: PROMPTS_COPY.byHand,
  }))
