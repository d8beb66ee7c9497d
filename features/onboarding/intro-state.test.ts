/*
 * Checks the intro reducer and the functions that read its state, on fixtures built by sending
 * real actions. The first test follows prompts and lines through the script. One table then
 * asserts that unfitting actions change nothing, the next that fitting ones set the listed fields,
 * and the last test pins the typing delays.
 */
import { expect, test } from 'vitest'
import { introLines, nextScriptedLine, revealDelayMs } from './intro-lines'
import { type IntroAction, type IntroState, initialIntroState, introPrompt, introReducer } from './intro-state'
import { ONBOARDING_COPY } from './onboarding-copy'

const reveal: IntroAction = { type: 'reveal' }
/**
 * With no actions the state comes back as it was, which the last row of the move table relies on.
 */
const after = (state: IntroState, ...actions: IntroAction[]) => actions.reduce(introReducer, state)

/**
 * Three reveals bring the script to the name question, where it stops until a name is stored.
 */
const askingName = after(initialIntroState(), reveal, reveal, reveal)
/**
 * The raw name has outer blanks and a line break; the test below expects two words with one space
 * between. The reveal after it is accepted only because the name is now set.
 */
const askingType = after(askingName, { type: 'name', name: '  سالن \n  نرگس ' }, reveal)
/**
 * The label comes with a type that is not "other", so the reducer drops it; the first test expects
 * null for it.
 */
const creating = after(askingType, { type: 'business_type', businessType: 'nail', label: 'تتو' })
const kickoff = after(creating, { type: 'created', workspaceId: 'w1' })
const kickoffFailed = after(kickoff, { type: 'kickoff_failed', messageFa: 'شلوغ است' })
/**
 * The session id makes this state begin in chat; without one it would begin in kickoff, as the
 * last move row shows.
 */
const chat = initialIntroState({ workspaceId: 'w1', sessionId: 's1' })

test('the script greets, waits for the name, then for the type, and shows both answers', () => {
  // The first name is trimmed before it enters the greeting, and a blank one counts as no name.
  expect(nextScriptedLine(initialIntroState(), ' نرگس ')).toBe('سلام نرگس، من راهنمای ورلا هستم.')
  expect(nextScriptedLine(initialIntroState(), ' ')).toBe('سلام، من راهنمای ورلا هستم.')
  expect(nextScriptedLine(askingName)).toBeNull()
  // A name of 100 letters is still accepted and lets the script go on; the table below has 101
  // refused.
  expect(nextScriptedLine(after(askingName, { type: 'name', name: 'ن'.repeat(100) }))).toBe(ONBOARDING_COPY.askType)

  const other = after(askingType, { type: 'other', pending: true })
  expect([askingName, askingType, other, creating, kickoffFailed, chat].map(introPrompt)).toEqual([
    'name',
    'business_type',
    'business_type_other',
    'busy',
    'retry',
    'none',
  ])

  // The slice skips the greeting and the help line, leaving both questions, each followed by its
  // answer.
  expect(introLines(creating).slice(2)).toEqual([
    { id: 'intro-2', role: 'assistant', text: ONBOARDING_COPY.askName },
    { id: 'intro-name', role: 'user', text: 'سالن نرگس' },
    { id: 'intro-3', role: 'assistant', text: ONBOARDING_COPY.askType },
    { id: 'intro-type', role: 'user', text: 'خدمات ناخن' },
  ])
  const ownWords = after(other, { type: 'business_type', businessType: 'other', label: ' تتو  و پیرسینگ' })
  expect(introLines(ownWords).at(-1)?.text).toBe('تتو و پیرسینگ')
  expect([creating.businessTypeLabel, ownWords.otherPending]).toEqual([null, false])
})

// The check is by identity: a refused action must return the very state it was given, not an equal
// copy.
test.each<[string, IntroState, IntroAction]>([
  ['a line before the name', askingName, reveal],
  ['a fifth line', askingType, reveal],
  ['a blank name', askingName, { type: 'name', name: '  ' }],
  ['a name of 101 letters', askingName, { type: 'name', name: 'ن'.repeat(101) }],
  ['a type before the name', askingName, { type: 'business_type', businessType: 'spa' }],
  ['a second type', creating, { type: 'business_type', businessType: 'spa' }],
  ['"other" without words', askingType, { type: 'business_type', businessType: 'other' }],
  ['"other" in 61 letters', askingType, { type: 'business_type', businessType: 'other', label: 'ن'.repeat(61) }],
  ['a second creation', kickoff, { type: 'created', workspaceId: 'w2' }],
  ['a handoff without a workspace', creating, { type: 'model_down' }],
  ['switching off a running chat', chat, { type: 'disabled' }],
])('%s changes nothing', (_, state, action) => expect(introReducer(state, action)).toBe(state))

// Only the fields named in a row are compared. The fourth row shows that a kickoff already marked
// as failed can still be completed, which also clears its error.
test.each<[IntroState, IntroAction[], Partial<IntroState>]>([
  [creating, [{ type: 'create_failed', messageFa: 'نشد' }], { status: 'create_failed', errorFa: 'نشد' }],
  [creating, [{ type: 'create_failed', messageFa: 'نشد' }, { type: 'retry' }], { status: 'creating', errorFa: null }],
  [kickoffFailed, [{ type: 'retry' }], { status: 'kickoff', workspaceId: 'w1', errorFa: null }],
  [kickoffFailed, [{ type: 'kickoff_done', sessionId: 's1' }], { status: 'chat', sessionId: 's1', errorFa: null }],
  [kickoff, [{ type: 'session', sessionId: 's1' }], { status: 'kickoff', sessionId: 's1' }],
  [kickoff, [{ type: 'disabled' }], { status: 'disabled' }],
  [chat, [{ type: 'resume_kickoff' }], { status: 'kickoff' }],
  [chat, [{ type: 'model_down' }], { status: 'handoff' }],
  [initialIntroState({ workspaceId: 'w1' }), [], { status: 'kickoff', revealed: 4 }],
])('move %#', (state, actions, next) => expect(after(state, ...actions)).toMatchObject(next))

test('a longer line is typed longer, within limits', () => {
  // 5 letters come to 1325 ms and are raised to 1600, 20 give 1700, and 90 come to 3450 and are
  // cut to 2600.
  expect([5, 20, 90].map((length) => revealDelayMs('ن'.repeat(length)))).toEqual([1600, 1700, 2600])
  expect(revealDelayMs('ن'.repeat(90), true)).toBe(300)
})
