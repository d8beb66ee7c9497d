/*
 * Pins down which outcomes decisionState offers for a deposit proof, given the facts about the
 * payment and what the reviewer has entered. The table checks which of them are present in each
 * situation; the last test checks the exact contents of what would be sent.
 */
import { expect, test } from 'vitest'
import type { OwnerRejectReason } from '../deposit'
import { type DecisionFacts, type DecisionInput, decisionState } from './decision-state'

const proofId = 'p1'
/**
 * Required and remaining lie apart so that a typed amount can fall short (50,000), match
 * (100,000), exceed the deposit yet still fit (150,000) or be too much (300,001).
 */
const FACTS: DecisionFacts = { proofId, reviewable: true, required: 100_000, remaining: 300_000 }

const seen: DecisionInput = { mode: 'review', seen: true }
/**
 * The received amount is text, as typed into the field, not a number.
 */
const rejecting = (reason: OwnerRejectReason | null, received = '', note = ''): DecisionInput => ({
  mode: 'reject',
  reason,
  received,
  note,
})

/**
 * The line decisionState puts before the reviewer's note when 50,000 is entered as another amount;
 * it uses up part of the note's space.
 */
const HALF_CAME = 'مبلغ رسیده: ۵۰٬۰۰۰ تومان.'
/**
 * One character goes to the line break between that line and the note: 25 + 1 + 274 makes 300,
 * which still fits, and 301 does not.
 */
const ROOM = 299 - HALF_CAME.length

// The last column names the entries that must be truthy, in the order decisionState returns them.
// With null remaining there is no ceiling to exceed, and a proof that is no longer reviewable
// offers nothing, whatever was entered.
test.each<[string, DecisionInput, Partial<DecisionFacts>, string[]]>([
  ['not ticked', { mode: 'review', seen: false }, {}, []],
  ['ticked', seen, {}, ['verify']],
  ['ticked, no invoice yet', seen, { remaining: null }, ['verify']],
  ['ticked, just as much remains', seen, { remaining: 100_000 }, ['verify']],
  ['ticked, all is paid', seen, { remaining: 0 }, ['over']],
  ['ticked, a deposit of nothing', seen, { required: 0 }, []],
  ['decided meanwhile', rejecting('wrong_amount', '50000'), { reviewable: false }, []],
  ['no reason', rejecting(null, '', 'نرسید'), {}, []],
  ['an amount left from another reason', rejecting('unreadable', '50000'), {}, ['reject']],
  ['"other" with a blank note', rejecting('other', '', ' \n'), {}, []],
  ['"other" with a note', rejecting('other', '', 'نرسید'), {}, ['reject']],
  ['another amount, none typed', rejecting('wrong_amount', '0'), {}, ['lacksAmount']],
  ['another amount, the same typed', rejecting('wrong_amount', '100000'), {}, ['same']],
  ['more than remains', rejecting('wrong_amount', '300001'), {}, ['over', 'reject']],
  ['a note that just fits', rejecting('wrong_amount', '50000', 'ن'.repeat(ROOM)), {}, ['verify', 'reject']],
  ['a note that no longer fits', rejecting('wrong_amount', '50000', 'ن'.repeat(ROOM + 1)), {}, ['verify']],
])('%s', (_, input, facts, holding) => {
  // The note limit is taken out because it is no outcome and would turn up in the list.
  const { noteLimit: _limit, ...state } = decisionState({ ...FACTS, ...facts }, input)
  expect(Object.entries(state).flatMap(([name, value]) => (value ? [name] : []))).toEqual(holding)
})

test('only a smaller amount is sent as a shortfall, and only "another amount" tells the customer what came', () => {
  // 50,000 is below the required 100,000, so the shortfall must be accepted explicitly; the note
  // arrives trimmed, under the line with the amount.
  expect(decisionState(FACTS, rejecting('wrong_amount', '50000', ' بقیه را بفرستید '))).toMatchObject({
    verify: { proofId, amount: 50_000, acceptShortfall: true },
    reject: { proofId, reason: 'wrong_amount', note: `${HALF_CAME}\nبقیه را بفرستید` },
  })
  // toEqual also rejects extra fields, so a larger amount must not carry acceptShortfall.
  expect(decisionState(FACTS, rejecting('wrong_amount', '150000')).verify).toEqual({ proofId, amount: 150_000 })
  // The 50,000 was typed but does not belong to this reason, so no note is made from it.
  expect(decisionState(FACTS, rejecting('duplicate', '50000')).reject).toEqual({ proofId, reason: 'duplicate' })
})
