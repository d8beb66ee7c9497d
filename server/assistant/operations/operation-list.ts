/*
 * Merges the operation tables into one lookup by op string, gives callers a typed way to request a
 * step, and finds the operation again from the string that a stored step carries.
 */
import type { StepRequest } from '../../records/assistant'
import { KNOWLEDGE_OPERATIONS } from '../knowledge'
import { CALENDAR_OPERATIONS } from './calendar'
import { LOYALTY_OPERATIONS } from './loyalty'
import { OFFER_OPERATIONS } from './offer'
import type { Operation } from './operation'
import { PAGE_OPERATIONS } from './page'

const OPERATIONS = {
  ...CALENDAR_OPERATIONS,
  ...OFFER_OPERATIONS,
  ...LOYALTY_OPERATIONS,
  ...PAGE_OPERATIONS,
  ...KNOWLEDGE_OPERATIONS,
}

type OpName = keyof typeof OPERATIONS

/**
 * The arguments take their type from the second parameter of that op's `describe`, so one op
 * cannot be paired with another's arguments.
 */
export const step = <Op extends OpName>(
  op: Op,
  args: Parameters<(typeof OPERATIONS)[Op]['describe']>[1],
  groupFa?: string,
): StepRequest => ({ op, args, groupFa })

/** Of a stored step, whose arguments `step` has typed. */
export const operationOf = ({ op }: { op: string }) => OPERATIONS[op as OpName] as Operation<object, unknown>
