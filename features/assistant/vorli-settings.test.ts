/*
 * Checks that stored settings survive bad content, stay apart per account, and that a failing
 * storage is admitted, not hidden.
 */
import { expect, test } from 'vitest'
import { readVorliSettings, writeVorliSettings } from './vorli-settings'

// The last value is not valid JSON and ends in the catch; the others parse but lack a known answer
// length.
test.each(['{"answerLength":"long"}', '["detailed"]', '7', 'null', 'detailed'])('%s reads as short', (stored) => {
  localStorage.setItem('vorli-settings:anonymous', stored)
  expect(readVorliSettings(localStorage, ' ')).toEqual({ answerLength: 'short' })
})

test('each account keeps its own choice, and going back to short leaves no entry', () => {
  // The spaces are trimmed, so this writes the entry that "a1" reads.
  expect(writeVorliSettings(localStorage, ' a1 ', { answerLength: 'detailed' })).toBe(true)
  expect(readVorliSettings(localStorage, 'a1').answerLength).toBe('detailed')
  expect(readVorliSettings(localStorage, 'a2').answerLength).toBe('short')
  writeVorliSettings(localStorage, 'a1', { answerLength: 'short' })
  expect(localStorage.length).toBe(0)
})

test('a missing or blocked storage is not reported as written', () => {
  // Throws on reading any property, so even looking up `getItem` fails.
  const blocked = new Proxy(localStorage, {
    get() {
      throw new DOMException('blocked', 'SecurityError')
    },
  })
  for (const storage of [null, blocked]) {
    expect(writeVorliSettings(storage, 'a1', { answerLength: 'detailed' })).toBe(false)
    expect(readVorliSettings(storage, 'a1').answerLength).toBe('short')
  }
})
