/*
 * Renders answers through AssistantMarkdownContent and inspects the DOM that comes out: which
 * elements and attributes are absent, where links lead, which way paragraphs run and what text
 * remains of unfinished syntax.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { AssistantMarkdownContent } from './assistant-markdown-content'

const draw = (content: string, streaming?: boolean) =>
  render(<AssistantMarkdownContent content={content} streaming={streaming} />).container

test.each([
  '<form action="/pay"><input name="pin"></form>',
  '<img src=x onerror=alert(1)> <script>alert(1)</script> <style>*{display:none}</style>',
  '![pixel](https://evil.test/p.png) ![ref][p]\n\n[p]: https://evil.test/p.png',
  '[a](javascript:alert(1)) [b](JaVa&#x53;cript:alert(1)) [c](data:text/html,x) <javascript:alert(1)>',
  '[a](//evil.test) [b](/.//evil.test) [c](http://evil.test) http://evil.test <a@evil.test> [d](tel:123)',
  '# root\n\n- [x] done\n\n```html onclick="x"\n<b>\n```',
  'note[^root]\n\n[^root]: text',
])('nothing loads, runs, leads away or takes a name in %j', (content) => {
  // Both modes are drawn because streaming switches a parser option.
  for (const streaming of [false, true]) {
    // The selector looks for elements and attributes, so raw HTML that stays visible as text
    // passes.
    expect(draw(content, streaming).querySelector('a, img, form, input, script, style, [id], [onclick]')).toBeNull()
  }
})

test('links go into the panel, or to https in a new tab', () => {
  const links = [...draw('[تقویم](/calendar?day=1) [صفحه](https://salon.test/p)').querySelectorAll('a')]
  expect(links.map((link) => [link.getAttribute('href'), link.target, link.rel])).toEqual([
    ['/calendar?day=1', '', ''],
    ['https://salon.test/p', '_blank', 'noopener noreferrer'],
  ])
})

test('each paragraph has its own direction, also when a Latin name opens it', () => {
  // The first paragraph mixes both scripts and counts as Persian, the second has Latin letters
  // only, and the third has no Latin letter, so it falls to 'rtl'.
  const paragraphs = [...draw('**Sara** فردا نوبت دارد.\n\nSee you!\n\n۱۰:۰۰ – ۱۱:۰۰').querySelectorAll('p')]
  expect(paragraphs.map(({ dir }) => dir)).toEqual(['rtl', 'ltr', 'rtl'])
})

test('half-written syntax is held back only while the answer grows', () => {
  // The open ** vanishes while streaming; the lone bracket of a finished answer stays.
  expect(draw('قیمت **رنگ', true).textContent).toBe('قیمت رنگ')
  expect(draw('یادداشت [مهم').textContent).toBe('یادداشت [مهم')
})
