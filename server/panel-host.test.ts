/*
 * Starts the platform on a temporary panel folder and checks over HTTP which file, status and
 * headers an address gets. Every file holds its own name as its text, so a response body tells
 * which file was served. The tests share one platform, started before the first of them and closed
 * after the last.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type Platform, startPlatform } from './start-platform'

const root = mkdtempSync(join(tmpdir(), 'panel-host-'))
let platform: Platform

beforeAll(async () => {
  const files = [
    'index.html',
    '404.html',
    'customers/new/index.html',
    'customers/_/index.html',
    'assets/app.js',
    '../secret/index.html',
  ]
  for (const name of files) {
    // The name that begins with ".." lands beside "dist", still under the temporary root, so the
    // cases that try to leave the folder aim at a file that exists.
    const file = join(root, 'dist', name)
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, name)
  }
  platform = await startPlatform({ panelDir: join(root, 'dist') })
})

afterAll(async () => {
  // The platform serves from this folder, so it is closed before the folder goes.
  await platform.close()
  rmSync(root, { recursive: true })
})

test.each([
  ['/', 200, 'index.html'],
  ['/customers/new/?from=home', 200, 'customers/new/index.html'],
  ['/customers/42', 200, 'customers/_/index.html'],
  ['/customers/%E0', 200, 'customers/_/index.html'],
  ['/nowhere', 404, '404.html'],
  ['/assets/gone.js', 404, '404.html'],
  ['/..%2Fsecret', 404, '404.html'],
  ['/assets/..%2F..%2Fsecret%2Findex.html', 404, '404.html'],
  ['/index.html%00', 404, '404.html'],
])('%s is %i %s', async (path, status, file) => {
  const response = await fetch(platform.origin + path)
  expect([response.status, await response.text()]).toEqual([status, file])
})

test('assets are compressed and kept for good, pages are asked for again', async () => {
  const asset = await fetch(`${platform.origin}/assets/app.js`)
  expect(Object.fromEntries(asset.headers)).toMatchObject({
    'content-type': expect.stringContaining('text/javascript'),
    'content-encoding': 'gzip',
    'cache-control': expect.stringContaining('immutable'),
  })
  const { headers } = await fetch(platform.origin)
  expect(headers.get('Cache-Control')).toBe('no-cache')
  // "no-cache" lets a browser keep the page but makes it ask again; sending the ETag back confirms
  // the kept copy.
  expect((await fetch(platform.origin, { headers: { 'If-None-Match': headers.get('ETag')! } })).status).toBe(304)
})

// The asset's text is 13 bytes, so 12 is the last offset: "bytes=7-" skips "assets/" and leaves
// "app.js".
test.each([
  ['bytes=0-1', 206, 'bytes 0-1/13', 'as'],
  ['bytes=7-', 206, 'bytes 7-12/13', 'app.js'],
  ['bytes=-2', 206, 'bytes 11-12/13', 'js'],
  ['bytes=11-99', 206, 'bytes 11-12/13', 'js'],
  ['bytes=13-', 416, 'bytes */13', ''],
  ['bytes=0-1,4-5', 200, null, 'assets/app.js'],
])('the range %s is %i', async (Range, ...answer) => {
  const response = await fetch(`${platform.origin}/assets/app.js`, { headers: { Range } })
  expect([response.status, response.headers.get('Content-Range'), await response.text()]).toEqual(answer)
})

test('the control is closed unless it was asked for', async () => {
  expect((await fetch(`${platform.origin}/__control/reset`, { method: 'POST', body: '[]' })).status).toBe(404)
})
