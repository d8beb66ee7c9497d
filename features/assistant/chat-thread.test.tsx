/*
 * Renders the thread with hand-made turns and checks what a reader would find: chips, separators,
 * labels, buttons and the text of the log. Small builders make the turns and fill in the required
 * props, so that a test names only what it is about. Several tests render a second time with
 * changed props, since much of the behaviour lies in what a change redraws, reveals or takes away.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { ChatThread } from './chat-thread'
import type { ChatTurn } from './model/chat-turn'
import { PENDING_REPLY_LABEL } from './model/turn-extras'
import type { ChatThreadProps } from './thread/chat-thread-props'
import { THREAD_COPY as COPY } from './thread/thread-copy'

/**
 * The role is fixed first, then each call makes one turn. The id doubles as the content, so the
 * text of the log tells which turns were drawn.
 */
const turnOf =
  (role: ChatTurn['role']) =>
  (id: string, fields: Partial<ChatTurn> = {}): ChatTurn => ({ id, role, content: id, citations: [], ...fields })
const asked = turnOf('user')
const replied = turnOf('assistant')

const thread = (turns: ChatTurn[], props: Partial<ChatThreadProps> = {}) => (
  <ChatThread turns={turns} isLoading={false} suggestions={[]} onSuggest={() => {}} {...props} />
)

/**
 * A missing row and a row without chips both give an empty list.
 */
const chipLabels = () => {
  const row = screen.queryByRole('group', { name: COPY.suggestions })
  return row ? [...row.children].map((chip) => chip.textContent) : []
}

const PLANS = [{ planId: 'p1', plan: null, at: 0 }]

test('while an answer grows, the rows above it are not drawn again, yet their handlers are the newest', () => {
  const renderPlan = vi.fn(() => null)
  const earlier = [asked('q1'), replied('a1', { plans: PLANS, error: 'نشد', canRetry: true }), asked('q2')]
  const retries = [vi.fn(), vi.fn()]
  // The earlier turns and renderPlan keep their identity between the renders, while onRetry,
  // canReact and onTapback are new functions each time. New handlers alone must not redraw a row.
  const growing = (content: string, onRetry?: () => void) =>
    thread([...earlier, replied('live', { content, pending: true })], {
      actionsEnabled: true,
      toolLabel: content,
      renderPlan,
      onRetry,
      canReact: () => true,
      onTapback: () => {},
    })

  render(growing('فردا', retries[0])).rerender(growing('فردا خالی است', retries[1]))
  fireEvent.click(screen.getByRole('button', { name: COPY.resend }))

  // One call over two renders means that the row of the plan kept its first drawing. The click
  // still has to reach the second handler and not the one from that drawing.
  expect(renderPlan).toHaveBeenCalledOnce()
  expect(retries.map((retry) => retry.mock.calls.length)).toEqual([0, 1])
})

test.each<[string, Partial<ChatThreadProps>, string[]]>([
  ['at rest', {}, [COPY.planWorked, COPY.planDidNotWork, 'بعدش؟', COPY.talkToSupport]],
  ['without the right to react', { canReact: () => false }, ['بعدش؟', COPY.talkToSupport]],
  ['while sending', { isSending: true }, []],
  ['over an open dock', { dockOpen: true }, []],
  ['while the owner types', { composerHasText: true }, []],
])('the chips after a reply, %s', (_, props, labels) => {
  // The assistant's own word on the plan does not take the place of the question whether it was done right.
  const plan = replied('a1', { plans: PLANS })
  const word = replied('a2', { followUps: [{ text: 'بعدش؟', kind: 'other' }], handoff: { reason: 'unsure' } })
  const handlers = { onPlanCheck() {}, onTapback() {}, onFollowUp() {}, onHandoff() {} }
  render(
    thread([asked('q1'), plan, word], { ...handlers, canReact: () => true, planCheckVisible: () => true, ...props }),
  )
  // The order counts as well: the question about the plan, then the follow-up, then support.
  expect(chipLabels()).toEqual(labels)
})

test('support is offered under a failure only when asked for, and gets the last question', async () => {
  const onHandoff = vi.fn()
  // There are two questions, so that a handler given the first one would fail the test.
  const turns = [asked('q1'), replied('a1'), asked('q2'), replied('a2', { error: 'نشد' })]
  const { rerender } = render(thread(turns, { onHandoff }))
  expect(chipLabels()).toEqual([])
  rerender(thread(turns, { onHandoff, errorHandoff: true }))
  fireEvent.click(screen.getByRole('button', { name: COPY.talkToSupport }))
  await vi.waitFor(() => expect(onHandoff).toHaveBeenCalledWith('q2'))
})

// A lone message gets no separator. In the second case the message without a time adds none, and
// neither does the 55 minutes' gap from 09:05 to 10:00. The third mixes two forms: the Solar Hijri
// time is shown as it stands, while the UTC one moves by 3:30, from 05:00 to 08:30 on 13 Aban.
test.each([
  [['1403-08-12T09:05'], []],
  [['1403-08-12T09:05', undefined, '1403-08-12T10:00'], ['۱۲ آبان ۰۹:۰۵']],
  [
    [undefined, '1403-08-12T09:05', '2024-11-03T05:00:00Z'],
    ['۱۲ آبان ۰۹:۰۵', '۱۳ آبان ۰۸:۳۰'],
  ],
])('messages of %j are separated by %j', (times, labels) => {
  render(thread(times.map((createdAt, index) => asked(`q${index}`, { createdAt }))))
  expect(screen.queryAllByRole('separator').map((line) => line.getAttribute('aria-label'))).toEqual(labels)
})

test('a pending turn tells what it does, and after eight seconds for how long', () => {
  // Comes before the turn is made, because the fake timers replace Date as well and startedAt must
  // be read from the same clock.
  vi.useFakeTimers()
  const pending = replied('live', { content: '', pending: true, startedAt: Date.now() })
  const { container, rerender } = render(thread([pending], { toolLabel: 'در حال کار' }))
  act(() => void vi.advanceTimersByTime(8000))
  // The whole text is compared, so at exactly eight seconds no count may stand beside the label.
  // One second later it reads nine.
  expect(within(container).getByRole('log').textContent).toBe('در حال کار')
  act(() => void vi.advanceTimersByTime(1000))
  screen.getByText(COPY.seconds(9))

  screen.getByRole('img', { name: COPY.typing })
  // A queued turn, drawn here without a tool label, falls back to the general label and loses the
  // typing picture.
  rerender(thread([{ ...pending, queued: true }]))
  expect(screen.getByRole('log').textContent).toBe(PENDING_REPLY_LABEL)
  expect(screen.queryByRole('img')).toBeNull()
})

test('with actions off, neither a plan nor the notice beside it is drawn', () => {
  const notice = (textFa: string) => [{ level: 'info' as const, textFa }]
  const turns = [replied('a1', { plans: PLANS, notices: notice('۱') }), replied('a2', { notices: notice('۲') })]
  render(thread(turns, { renderPlan: () => 'plan' }))
  // What remains is the content of both turns and the notice of the second. The first notice goes
  // because its turn has a plan; a notice without a plan stays.
  expect(screen.getByRole('log').textContent).toBe('a1a2۲')
})

test('the docked button leaves the latest reply only', () => {
  const button = { labelFa: 'خانه', href: '/home', variant: 'primary' as const }
  // Both replies carry the same id, so hiding by id alone would take the buttons from the earlier
  // one too.
  const ctas = [{ id: 'c1', buttons: [button] }]
  const { container } = render(
    thread([replied('a1', { ctas }), replied('a2', { ctas })], { dockedCta: { ctaId: 'c1', button } }),
  )
  const rows = [...container.querySelectorAll('[data-slot=cta-buttons]')].map((cta) => cta.closest('[data-message-id]'))
  expect(rows.map((row) => row?.getAttribute('data-message-id'))).toEqual(['a1'])
})

test('several choices are sent in the order of pressing', () => {
  const onChoose = vi.fn()
  const options = ['رنگ', 'کوتاهی', 'ناخن'].map((labelFa) => ({ labelFa, value: 'x' }))
  render(thread([replied('a1', { choices: [{ options, multiple: true }] })], { choiceVisible: () => true, onChoose }))
  // The first press on send finds nothing chosen and must stay without effect. کوتاهی is pressed
  // twice and so taken back, which leaves ناخن and رنگ, in the order of pressing and not of the
  // options. The values are all alike, so the message can only be made of labels.
  for (const name of [COPY.sendChoices, 'ناخن', 'کوتاهی', 'رنگ', 'کوتاهی', COPY.sendChoices]) {
    fireEvent.click(screen.getByRole('button', { name }))
  }
  expect(onChoose).toHaveBeenCalledExactlyOnceWith('ناخن، رنگ')
})
