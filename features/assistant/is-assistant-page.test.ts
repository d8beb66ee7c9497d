/*
 * Pins which addresses count as conversation pages, from the bare route to near misses and an
 * absent path.
 */
import { expect, test } from 'vitest'
import { isAssistantPage } from './is-assistant-page'

// The first three rows differ only in the end of the path: a trailing slash or a session id
// changes nothing. '/assistants' shares the leading letters but is another route, so a bare prefix
// check would fail here.
test.each([
  ['/assistant', true],
  ['/assistant/', true],
  ['/assistant/s1', true],
  ['/assistant/knowledge', false],
  ['/assistant/knowledge/d1', false],
  ['/assistants', false],
  [null, false],
])('%s is an assistant page: %s', (path, expected) => expect(isAssistantPage(path)).toBe(expected))
