// What the assistant is doing in one conversation, folded from the events of its turns and plans.

import { VORLI_STATUS_COPY } from '../vorli-copy'
import { applyPlanStepEvent, isFinishedPlan } from './plan-rules'
import type { PlanStepEvent, PlanView } from './plan-view'

/** How long a finished plan keeps the status at "done". */
export const VORLI_DONE_SETTLE_MS = 8000

/**
 * What the turn is doing, apart from any plan. While working, tool is null until a tool event
 * names one, and writing turns true with the first piece of the answer. In a failed turn, money is
 * true only when the reason was credits.
 */
export type VorliTurn =
  | { phase: 'idle' }
  | { phase: 'working'; tool: string | null; writing: boolean }
  | { phase: 'failed'; messageFa: string; money: boolean }

export interface VorliMachine {
  actionsEnabled: boolean
  online: boolean
  turn: VorliTurn
  plan: PlanView | null
  /** The plan's outcome has been shown, and no longer colours the status. */
  planSettled: boolean
}

export type VorliMachineEvent =
  | { type: 'capabilities'; actionsEnabled: boolean }
  | { type: 'connection'; online: boolean }
  | { type: 'turn_started' | 'answer_delta' | 'turn_finished' | 'turn_stopped' | 'settle' | 'reset' }
  | { type: 'tool'; name: string }
  | { type: 'turn_failed'; reason?: 'credits' | 'busy' | 'connection' | 'error'; messageFa?: string }
  | { type: 'plan'; plan: PlanView; source: 'stream' | 'history' }
  | { type: 'plan_step'; step: PlanStepEvent }

/**
 * The overrides are spread last, so they win. A finished plan passed in without planSettled counts
 * as already shown.
 */
export const createVorliMachine = (overrides: Partial<VorliMachine> = {}): VorliMachine => ({
  actionsEnabled: false,
  online: true,
  turn: { phase: 'idle' },
  plan: null,
  planSettled: true,
  ...overrides,
})

const working = (tool: string | null, writing = false): VorliTurn => ({ phase: 'working', tool, writing })

/**
 * Only a finished plan can be settled. A waiting or running one comes back as the same machine, so
 * neither a settle event nor a new turn can hide it.
 */
const settled = (machine: VorliMachine): VorliMachine =>
  !machine.planSettled && isFinishedPlan(machine.plan) ? { ...machine, planSettled: true } : machine

function withPlan(machine: VorliMachine, plan: PlanView, source: 'stream' | 'history'): VorliMachine {
  // Versions are compared only between copies of one plan. Another id replaces the held plan
  // whatever its version.
  const known = machine.plan?.id === plan.id ? machine.plan : null
  if (source === 'history') {
    // A read of the conversation may arrive after a live update of the same plan.
    return known && known.version > plan.version ? machine : { ...machine, plan, planSettled: isFinishedPlan(plan) }
  }
  // A repeat of the same status and version keeps planSettled, so an outcome that has faded does
  // not return. With no known copy the status test fails first, and known.version is not read.
  const isUnchanged = known?.status === plan.status && known.version === plan.version
  return { ...machine, plan, planSettled: isUnchanged && machine.planSettled }
}

/** The same machine when the event changes nothing. */
export function vorliReducer(machine: VorliMachine, event: VorliMachineEvent): VorliMachine {
  const { actionsEnabled, online, turn } = machine
  switch (event.type) {
    case 'capabilities':
      return event.actionsEnabled === actionsEnabled ? machine : { ...machine, actionsEnabled: event.actionsEnabled }
    case 'connection':
      return event.online === online ? machine : { ...machine, online: event.online }
    case 'turn_started':
      return { ...settled(machine), turn: working(null) }
    case 'tool':
      // Writing falls back to false here, so a tool called after some text shows its own status
      // again.
      return { ...machine, turn: working(event.name) }
    case 'answer_delta':
      if (turn.phase !== 'working') return { ...machine, turn: working(null, true) }
      return turn.writing ? machine : { ...machine, turn: working(turn.tool, true) }
    case 'turn_finished':
    case 'turn_stopped':
      return turn.phase === 'idle' ? machine : { ...machine, turn: { phase: 'idle' } }
    case 'turn_failed': {
      const money = event.reason === 'credits'
      // A blank message trims to an empty string, which the || passes over in favour of the
      // standard text.
      const messageFa = event.messageFa?.trim() || VORLI_STATUS_COPY[money ? 'creditsExhausted' : 'turnFailed']
      return { ...machine, turn: { phase: 'failed', messageFa, money } }
    }
    case 'plan':
      return withPlan(machine, event.plan, event.source)
    case 'plan_step': {
      // Without a plan both sides are null, and the machine is returned untouched.
      const plan = machine.plan && applyPlanStepEvent(machine.plan, event.step)
      return plan === machine.plan ? machine : { ...machine, plan, planSettled: false }
    }
    case 'settle':
      return settled(machine)
    case 'reset':
      // The switch for actions and the connection outlive the conversation, while its turn and
      // plan are dropped.
      return createVorliMachine({ actionsEnabled, online })
    default:
      return machine
  }
}
