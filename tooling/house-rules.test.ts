/*
 * Runs one snippet at a time through the rule check, as the only file of a map. The first table
 * wants exactly one fault with the right advice, the second wants none. The path counts as much as
 * the text, since it decides which rules apply, so some rows of the second table set their own.
 */
import { expect, test } from 'vitest'
import { findHouseRuleFaults } from './house-rules.ts'

/**
 * The default path lies in no rule's home and is not exempt, so every rule applies to the snippet.
 */
const faultsOf = (source: string, file = 'features/x/a.tsx') => findHouseRuleFaults(new Map([[file, source]]))

test.each([
  ['<p className="ml-2" />', /start and end/],
  ["cn('flex md:-mr-1')", /start and end/],
  ["cn('absolute right-0')", /start and end/],
  ['cn(`[&>p]:text-left`)', /start and end/],
  ["cn('rounded-tl-lg')", /start and end/],
  ["cn('border-r')", /start and end/],
  ["import { toast } from 'sonner'", /kit\/feedback\/toast/],
  ["await import('sonner')", /kit\/feedback\/toast/],
  ["import { z } from 'zod'", /zod\/mini/],
  ["import * as z from 'zod/v4'", /zod\/mini/],
  ["open('https://a.example', window.localStorage.getItem('a'))", /localStore/],
  ['sessionStorage.clear()', /tabStore/],
  ['new Date(order.createdAt)', /core\/dates/],
  ["new Date('May 1, 2025')", /core\/dates/],
  ['new Date(textOf(day, time))', /core\/dates/],
  ['new Date(text).toISOString()', /core\/dates/],
  ['Date.parse(text)', /core\/dates/],
])('%s is refused', (source, advice) => {
  expect(faultsOf(`/* one\n two */\n${source}`)).toEqual([expect.stringMatching(advice)])
  expect(faultsOf(`/* one\n two */\n${source}`)[0]).toContain('features/x/a.tsx:3:')
})

// `new Date(…).toISOString()` is refused above but passes here, because its path starts with
// `server/`.
test.each<[string, string?]>([
  ["cn('ms-2 rounded-lg border-line border-ring rtl:left-0 data-[side=left]:flex place-items-center')"],
  ['// localStorage, "ml-2" and new Date(text) are only spoken of'],
  ["import * as z from 'zod/mini'"],
  ['[new Date(), new Date(0), new Date(Date.now() + 5), new Date(startMs), new Date(day.getFullYear(), 0, 1)]'],
  ['new Date(row.createdAt).toISOString()', 'server/areas/a.ts'],
  ["import { z } from 'zod'", 'server/areas/a.ts'],
  ["import { toast } from 'sonner'", 'kit/feedback/toast.ts'],
  ['new Date(text)', 'core/dates/wire.ts'],
  ['localStorage.clear()', 'features/x/a.test.ts'],
])('%s passes', (source, file) => expect(faultsOf(source, file)).toEqual([]))
