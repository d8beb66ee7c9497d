/*
 * Checks how recommendations are read, ordered, chosen and opened. `item` builds a valid entry
 * that each case alters through `fields`, and `read` wraps entries as an answer and sends them
 * through readRecommendations.
 */
import { expect, test } from 'vitest'
import { chooseRecommendations, readRecommendations, resolveAction } from './recommendation'

const link = { type: 'link', labelFa: 'برو', href: '/tools' }
const item = (kind: string, fields = {}) => ({ kind, category: 'page', titleFa: 'کار', primary: link, ...fields })
const read = (...items: unknown[]) => readRecommendations({ items })
const kindsOf = (list: { kind: string }[]) => list.map(({ kind }) => kind)

test.each([
  { primary: { ...link, href: '//other.example' } },
  { primary: { ...link, labelFa: ' ' } },
  { primary: { ...link, type: 'external', href: 'http://other.example' } },
  { primary: { ...link, type: 'external', href: 'javascript:alert(1)' } },
  { primary: { ...link, type: 'vorli' } },
  { category: 'sport' },
  { titleFa: 7 },
  { kind: 'agent_credits_low' },
])('an item with %j is dropped alone', (fault) => {
  // The null entry and the faulty one disappear, while the valid entry after them must survive.
  expect(kindsOf(read(null, item('logo', fault), item('about')))).toEqual(['about'])
})

test('the first of a kind wins, and money comes first', () => {
  const list = read(
    item('logo'),
    item('logo', { category: 'money', impact: 'high' }),
    item('gallery', { impact: 'high' }),
    item('a', { category: 'money' }),
    item('b', { category: 'growth', impact: 'high' }),
    item('c', { category: 'money', impact: 'high' }),
  )
  // The weights are 0 for c, 1 for a, 2 for b, 4 for gallery and 5 for logo. The second logo would
  // weigh 0, but it is dropped before sorting.
  expect(kindsOf(list)).toEqual(['c', 'a', 'b', 'gallery', 'logo'])
})

test('one next step is chosen by its kind, and two suggestions by their weight', () => {
  const list = read(
    item('unlisted', { category: 'money' }),
    item('follow_instagram'),
    item('install_app', { clientCondition: 'pwa_installable' }),
    ...['lapsed_regulars', 'free_slots_tomorrow', 'wallet_low'].map((kind) => item(kind)),
  )
  // install_app stands before follow_instagram in the fixed order, and `unlisted` comes after both
  // in spite of its money category.
  expect(chooseRecommendations(list, { canInstall: true }).nextStep?.kind).toBe('install_app')
  expect(chooseRecommendations(list, {}).nextStep?.kind).toBe('follow_instagram')
  // The three suggestions weigh the same, so the first two in the order sent are kept. An open
  // setup removes the next step only.
  const duringSetup = chooseRecommendations(list, { setupOpen: true })
  expect([duringSetup.nextStep, kindsOf(duringSetup.guide)]).toEqual([
    undefined,
    ['lapsed_regulars', 'free_slots_tomorrow'],
  ])
})

// In the last case the alternative's address is refused, which leaves no alternative, so the
// primary action stands.
test.each([
  [{ labelFa: 'برو', href: '/shop' }, 'link'],
  [{ labelFa: 'برو', href: '/shop', type: 'vorli', prompt: 'بگو' }, 'vorli'],
  [{ labelFa: 'برو', href: '//other.example' }, 'vorli'],
])('a question with the alternative %j is opened as %s', (secondary, type) => {
  const list = read(item('logo', { primary: { type: 'vorli', labelFa: 'بپرس', prompt: 'چطور؟' }, secondary }))
  expect(list.map((recommendation) => resolveAction(recommendation).type)).toEqual([type])
})
