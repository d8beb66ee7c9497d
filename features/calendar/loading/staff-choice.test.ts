/*
 * Checks the order and colours of the staff, and that a stored choice of members survives unknown
 * ids, broken text and later joiners.
 */
import { expect, test } from 'vitest'
import type { Appointment } from '../appointment'
import { orderStaff, readStaffChoice, staffColorSlot, writeStaffChoice } from './staff-choice'

const IDS = ['owner', 'parisa', 'sara']

test('the owner leads, the rest follow the Persian alphabet, and a visit takes its first known member', () => {
  const members = orderStaff([
    { id: 'sara', name: 'سارا', role: 'staff' },
    { id: 'admin', name: 'آذر', role: 'admin' },
    { id: 'parisa', name: 'پریسا', role: 'staff' },
    { id: 'owner', name: 'مریم', role: 'owner' },
  ])
  // The admin is left out before positions are counted, so the three others take the first three
  // colour slots: 7, 1 and 5.
  expect(members.map(({ id, colorSlot }) => id + colorSlot)).toEqual(['owner7', 'parisa1', 'sara5'])
  const services = [{}, { staffId: 'gone' }, { staffId: 'sara' }, { staffId: 'owner' }]
  expect(staffColorSlot({ services } as Appointment, members)).toBe(5)
})

// A readable list that matches nobody gives an empty choice, while broken text gives null, meaning
// no choice.
test.each([
  ['me', 'sara', ['sara']],
  ['me', 'admin', null],
  ['parisa', 'sara', ['parisa']],
  ['["sara","gone","owner"]', 'sara', ['owner', 'sara']],
  ['["gone"]', 'sara', []],
  ['[broken', 'sara', null],
  [null, 'sara', null],
])('the stored choice %s shows %s the members %j', (text, viewer, shown) => {
  expect(readStaffChoice(text, IDS, viewer)).toEqual(shown)
})

test('who joins later is shown only where everybody was chosen', () => {
  // The reversed list still counts as everybody, because order is ignored.
  const afterJoining = (chosen: string[]) => readStaffChoice(writeStaffChoice(chosen, IDS), [...IDS, 'new'], null)
  expect([afterJoining([...IDS].reverse()), afterJoining(['sara'])]).toEqual([[...IDS, 'new'], ['sara']])
})
