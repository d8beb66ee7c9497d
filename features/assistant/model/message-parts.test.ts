/*
 * Runs malformed and borderline input through the readers and checks what survives: whole messages
 * first, then single questions, buttons and points. The page address is built from SITE_ORIGIN, so
 * the same cases hold whatever origin the build has.
 */
import { expect, test } from 'vitest'
import { SITE_ORIGIN } from '@/core/build-flags'
import { parseCtaButton } from './cta-part'
import { readPoint } from './location-request'
import { parseMessageParts, parseToolPart } from './message-parts'

const PAGE = `${SITE_ORIGIN}/w/maryam`

test('whatever is malformed is dropped, and the rest keeps its order', () => {
  // "constructor" is a name that objects inherit, so it shows that a type is looked up among the
  // readers' own keys.
  const parts = parseMessageParts([
    null,
    [],
    { type: 'constructor' },
    { type: 'text', text: 5 },
    { type: 'image', imageId: 'i', mime: 'image/gif' },
    { type: 'photo_request', id: 'p', purpose: 'banner' },
    { type: 'page_preview', url: 'https://evil.example/w/maryam', title: 'سالن' },
    { type: 'plan', planId: 'p1', plan: {} },
    { type: 'image', imageId: 'i', mime: 'image/png', width: '5', thumbnail: 'https://evil.example/a.png' },
    { type: 'page_preview', url: PAGE, title: ' سالن \n مریم ', moreServices: 2.9 },
  ])
  // A plan that cannot be read leaves its id with null. The width sent as text counts as 0, and
  // 2.9 services are rounded down to 2.
  expect(parts).toMatchObject([
    { type: 'plan', planId: 'p1', plan: null },
    { type: 'image', width: 0, thumbnail: null },
    { type: 'page_preview', id: `preview:${PAGE}`, title: 'سالن مریم', moreServices: 2 },
  ])
})

test('every question gets an id of its own, and one without options does not count', () => {
  const asked = (id?: string, labels = ['بله']) => ({
    id,
    prompt: '؟',
    options: labels.map((labelFa) => ({ labelFa })),
  })
  // Seven options are cut to six, the second "a" takes its position as a suffix, and the third
  // question is named after its place. The blank option removes "x", and "c" would be the fifth,
  // one over the limit.
  const questions = [asked('a', [...'1234567']), asked('a'), asked(), asked('x', [' ']), asked('b'), asked('c')]
  const part = parseToolPart({ type: 'questions', id: 'f', questions })
  expect(part?.type === 'questions' && part.questions.map(({ id, options }) => `${id}:${options.length}`)).toEqual([
    'a:6',
    'a-2:1',
    'q3:1',
    'b:1',
  ])
})

// Browsers remove a tab from an address, so "/\t/evil.example" would be followed as
// "//evil.example", which is another host.
test.each([
  ['/settings?tab=1', false, true],
  ['/a b', false, false],
  ['/\t/evil.example', false, false],
  ['//evil.example', false, false],
  ['javascript:alert(1)', true, false],
  [PAGE, false, false],
  [`${PAGE}/`, true, true],
  [`${PAGE}?next=x`, true, false],
  [`${SITE_ORIGIN}/other`, true, false],
])('a button to %j (external: %s) is kept: %s', (href, external, isKept) =>
  expect(parseCtaButton({ labelFa: 'برو', href, external }) !== null).toBe(isKept),
)

test('of two buttons only the first is primary', () => {
  // The outline button comes first here, yet it is sorted behind the two primary ones and cut.
  const buttons = [{ href: '/a', variant: 'outline' }, { href: '/b' }, { href: '/c' }].map((one) => ({
    labelFa: 'برو',
    ...one,
  }))
  expect(parseToolPart({ type: 'cta', buttons })).toMatchObject({
    id: 'cta:/b|/c',
    buttons: [{ variant: 'primary' }, { variant: 'outline' }],
  })
})

test.each([
  [
    { lat: '35.7', lng: 51 },
    { latitude: 35.7, longitude: 51 },
  ],
  [{ latitude: 0, longitude: 0 }, null],
  [{ latitude: 90.1, longitude: 1 }, null],
  [{ latitude: ' ', longitude: 1 }, null],
])('%j is the point %j', (sent, point) => expect(readPoint(sent)).toEqual(point))
