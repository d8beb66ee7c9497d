// What tests and the demo can make go wrong with the assistant.

import { z } from 'zod'
import { PLAN_ACTIONS_DISABLED } from '@/features/assistant/model/plan-copy'
import { refuse } from '../platform/answers'
import { command } from '../platform/route'
import { defineKind, type Store } from '../platform/store'
import { changeAllowance } from './allowance'

/**
 * This one list gives the type of nextTurn and the values that the command accepts. A value added
 * here also needs a branch in startTurn, where an unknown fault ends as a plain answer.
 */
const TURN_FAULTS = ['error', 'queue', 'stall'] as const

interface Switches {
  workspaceId: string
  actionsEnabled: boolean
  nextTurn: (typeof TURN_FAULTS)[number] | null
  /** Counted from 1, in the next plan that starts. */
  failingStep: number | null
}

const switches = defineKind<Switches>('agentSwitches', { unique: ({ workspaceId }) => workspaceId })

/** One for the whole platform. */
const outages = defineKind<{ isDown: boolean }>('agentOutage')

/**
 * The defaults are not stored by reading them. The record comes into being with the first put that
 * spreads them.
 */
export const switchesOf = (store: Store, workspaceId: string): Switches =>
  store.findUnique(switches, workspaceId, workspaceId) ?? {
    workspaceId,
    actionsEnabled: true,
    nextTurn: null,
    failingStep: null,
  }

/** Reads a fault that is meant for one time, and so uses it up. */
export function takeFault<Name extends 'nextTurn' | 'failingStep'>(store: Store, workspaceId: string, name: Name) {
  const current = switchesOf(store, workspaceId)
  // The put gets a copy, so current still holds the fault that is returned below, while the next
  // reader finds null.
  if (current[name] !== null) store.put(switches, { ...current, [name]: null })
  return current[name]
}

export function requireActions(store: Store, workspaceId: string) {
  if (!switchesOf(store, workspaceId).actionsEnabled) refuse(409, 'AGENT_ACTIONS_DISABLED', PLAN_ACTIONS_DISABLED)
}

/**
 * Without an outage record the model counts as up.
 */
export const isModelDown = (store: Store) => store.list(outages)[0]?.isDown === true

export const setAssistantCommand = command(
  'set-assistant',
  {
    about:
      'Changes the assistant: the model down (for every business), actions off, requests left, the nth step of the ' +
      'next plan failing once, or the next turn ending in an error, being queued, or stalling for ten minutes.',
    input: z
      .object({
        modelDown: z.boolean(),
        actionsEnabled: z.boolean(),
        requestsLeft: z.int().min(0),
        purchasedRequests: z.int().min(0),
        nextTurn: z.enum(TURN_FAULTS),
        failingStep: z.int().min(1),
      })
      .partial(),
  },
  ({ store, now, workspace, input: { modelDown, requestsLeft, purchasedRequests, ...own } }) => {
    // Spreading the record that is there updates it instead of adding a second, which isModelDown
    // would not look at.
    if (modelDown !== undefined) store.put(outages, { ...store.list(outages)[0], isDown: modelDown })
    // Compared with undefined because 0 is a real input: it uses up the allowance.
    if (requestsLeft !== undefined) changeAllowance(store, workspace.id, now, { grantBalance: requestsLeft })
    if (purchasedRequests !== undefined)
      changeAllowance(store, workspace.id, now, { purchasedBalance: purchasedRequests })
    // What is left in own are the switches that were sent, so { nextTurn: 'error' } leaves
    // actionsEnabled as it was. The input has no null, so a waiting fault can be replaced here but
    // is cleared only by takeFault.
    return store.put(switches, { ...switchesOf(store, workspace.id), ...own })
  },
)
