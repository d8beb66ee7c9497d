/*
 * Weighs the scripts that a first visit fetches against a limit for each address, and checks which
 * built files mention each other's names. Both tests read the built files from disk, so that
 * directory must hold the same build that the panel serves.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { expect, test } from 'vitest'
import { SCRIPT_LIMITS_KB } from '@/tooling/bench/script-limits'
import { setUpPanel } from '../support/panel'

const panel = setUpPanel()
const ASSETS = '.cache/panel/assets'

const codeOf = (file: string) => readFileSync(join(ASSETS, file), 'utf8')
/**
 * Compresses the file here instead of measuring the transfer, so the figure does not depend on the
 * server. A result of 51200 bytes counts as 50.
 */
const kilobytesOf = (file: string) => gzipSync(codeOf(file)).length / 1024

test.each([
  { address: '/login', visit: { as: null }, until: 'form input', limit: SCRIPT_LIMITS_KB.signIn },
  { address: '/customers', visit: {}, until: 'main [data-slot=list-row]', limit: SCRIPT_LIMITS_KB.customerList },
])('a first visit to $address fetches at most $limit KB of JavaScript', async ({ address, visit, until, limit }) => {
  const page = await panel.newTab(visit)
  const fetched = new Set<string>()
  // Listening starts before the page is opened, or the first scripts would be missed. The set
  // counts a file once even if it is requested twice.
  page.on('request', (request) => /\/assets\/.*\.js$/.test(request.url()) && fetched.add(basename(request.url())))

  // Asking for the worker's script is the last thing that a page does by itself.
  await Promise.all([page.waitForRequest('**/sw.js'), page.goto(address)])
  await page.locator(until).first().waitFor()

  const total = [...fetched].reduce((sum, file) => sum + kilobytesOf(file), 0)
  const files = [...fetched].map((file) => `${file} ${kilobytesOf(file).toFixed(1)}`).join(', ')
  expect(fetched.size).toBeGreaterThan(0)
  expect(total, `see tooling/build/chunk-groups.ts: ${files}`).toBeLessThanOrEqual(limit)
})

test('a change in one page renames no other: only the entry names the table of pages, and nothing names the entry', () => {
  const files = readdirSync(ASSETS).filter((file) => file.endsWith('.js'))
  const entry = /<script type="module"[^>]* src="\/assets\/(.*?)"/.exec(
    readFileSync('.cache/panel/panel.html', 'utf8'),
  )![1]!
  const table = files.find((file) => file.startsWith('page-modules-'))!
  const filesNaming = (name: string) => files.filter((file) => codeOf(file).includes(name))
  // A file that names another has to change whenever that other is renamed, so these mentions
  // decide how far a rename spreads.
  expect([filesNaming(table), filesNaming(entry)]).toEqual([[entry], []])
})
