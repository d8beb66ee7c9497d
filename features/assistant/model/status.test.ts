/*
 * Each case folds a list of events through the reducer and derives the status from the resulting
 * machine, so the two modules are checked together and no state is built by hand. The table
 * compares the state and the exact Persian text. The last test checks object identity instead,
 * because an event without effect must return the same machine.
 */
import { expect, test } from 'vitest'
import { samplePlan } from '@/testing/sample-plan'
import type { PlanView } from './plan-view'
import { deriveVorliStatus } from './status'
import { createVorliMachine, type VorliMachineEvent, vorliReducer } from './status-machine'

/**
 * The two helpers differ only in the source, which decides whether a finished plan still has its
 * outcome to show.
 */
const live = (plan: PlanView): VorliMachineEvent => ({ type: 'plan', plan, source: 'stream' })
const stored = (plan: PlanView): VorliMachineEvent => ({ type: 'plan', plan, source: 'history' })

const create = { op: 'services.create' }
/**
 * Version 2 here against 3 in the finished plan is what makes a stored approval lose to a live
 * end.
 */
const approved = samplePlan([create, create], { status: 'approved', version: 2 })
const made = { ...create, status: 'succeeded' }
const done = samplePlan([made, made], { status: 'succeeded', version: 3 })
const failed = samplePlan([{ status: 'failed', summaryFa: '', errorFa: 'پر است.' }], { status: 'partially_failed' })
const offline: VorliMachineEvent = { type: 'connection', online: false }

// The columns are the case name, the events in order, the expected state and the expected text.
test.each<[string, VorliMachineEvent[], string, string]>([
  ['a tool', [{ type: 'turn_started' }, { type: 'tool', name: 'list_staff' }], 'checking', 'در حال بررسی همکاران…'],
  ['no requests left', [{ type: 'turn_failed', reason: 'credits' }], 'error', 'درخواست‌های این ماه تمام شد.'],
  ['a waiting plan', [live(samplePlan([create, create]))], 'awaiting_approval', '۲ خدمت ثبت شود؟'],
  ['a plan of mixed steps', [live(samplePlan([create, {}]))], 'awaiting_approval', 'انجام بده؟'],
  ['an approved plan', [live(approved)], 'executing', 'در صف اجرا…'],
  [
    'its first step done',
    [live(approved), { type: 'plan_step', step: { planId: 'p1', stepId: 's1', status: 'succeeded' } }],
    'executing',
    'در حال ثبت خدمات (۲ از ۲)…',
  ],
  ['offline meanwhile', [live(approved), offline], 'offline', 'اتصال قطع است. بعد از وصل شدن ادامه پیدا می‌کند.'],
  ['actions switched off', [live(approved), { type: 'capabilities', actionsEnabled: false }], 'idle', ''],
  ['an older copy after the end', [live(done), stored(approved)], 'done', '۲ خدمت ثبت شد.'],
  [
    'a skipped step',
    [live(samplePlan([made, { ...create, status: 'skipped' }], { status: 'succeeded' }))],
    'done',
    '۱ از ۲ کار تمام شد.',
  ],
  ['the same end once more', [live(done), { type: 'settle' }, live(done)], 'idle', ''],
  ['an end in an old conversation', [stored(done)], 'idle', ''],
  ['a failed step', [live(failed)], 'error', 'یکی از کارها انجام نشد: پر است.'],
  ['a turn after it', [live(failed), { type: 'turn_started' }, { type: 'turn_finished' }], 'idle', ''],
])('the status after %s', (_, events, state, textFa) => {
  // Actions are switched on because the default is off, and every plan would then be left out of
  // the status. The fields calm, announce and progress are not compared.
  const machine = events.reduce(vorliReducer, createVorliMachine({ actionsEnabled: true }))
  expect(deriveVorliStatus(machine)).toMatchObject({ state, textFa })
})

test('the words of an answer change the machine once, so that they draw nothing again', () => {
  const writing = vorliReducer(createVorliMachine(), { type: 'answer_delta' })
  expect(vorliReducer(writing, { type: 'answer_delta' })).toBe(writing)
})
