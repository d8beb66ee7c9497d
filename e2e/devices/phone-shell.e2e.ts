/*
 * Tests the simulated phone itself, on which other tests rely: that it keeps and renews the
 * tokens, that its database and flight mode behave across reloads, and that a person can start it
 * from the command line. The first two tests call the shell from inside the page and compare the
 * answers with its state. The last starts a server process of its own and works the tray around
 * the phone.
 */
import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { addressOf, setUpPanel } from '../support/panel'
import { openOnPhone } from '../support/shells'

const panel = setUpPanel({ signInCode: SAMPLE.signInCode })

const frameOf = (page: Page) => page.locator('[data-layout=dashboard]')

test('the tokens stay in the shell, which renews them and ends a refused session', async () => {
  const { page, shell } = await openOnPhone(panel, '/customers', { as: null })
  await page.getByLabel('شمارهٔ موبایل').fill(SAMPLE.owner.phone)
  await page.keyboard.press('Enter')
  await page.locator('[name=code]:focus').waitFor()
  // A key bound before the profile arrives would be forgotten with the new session.
  await panel.control.fault({ path: '/v2/auth/me', do: 'delay', ms: 500 })
  await page.keyboard.type(SAMPLE.signInCode)
  await frameOf(page).waitFor()
  await expect.poll(async () => (await shell.state()).isKeyBound).toBe(true)
  const { tokens } = await shell.state()
  // The page can read its own local storage, so the refresh token must not be there.
  expect(await page.evaluate('JSON.stringify(localStorage)')).not.toContain(tokens.refreshToken)

  await panel.control.expireAccessTokens()
  await page.reload()
  // A different token shows that the old one was renewed, and the panel opens without a new
  // sign-in.
  await expect.poll(async () => (await shell.state()).tokens.accessToken).not.toBe(tokens.accessToken)
  await frameOf(page).waitFor()

  await panel.control.endSessions(SAMPLE.owner.phone)
  await page.reload()
  await expect.poll(() => addressOf(page)).toBe('/login')
})

test('the database and flight mode outlive a reload, and a failed set writes nothing', async () => {
  const { page, shell } = await openOnPhone(panel, '/login', { as: null })
  // Calls the plugin through the bridge, inside the page. The options travel as JSON within the
  // script, and the database is "notes" unless they name another.
  const sqlite = (method: string, options: object = {}) =>
    page.evaluate(
      `Capacitor.nativePromise('CapacitorSQLite', '${method}', ${JSON.stringify({ database: 'notes', ...options })})`,
    )
  const insert = (text: string | null) => ({ statement: 'INSERT INTO notes VALUES (?)', values: [text] })
  await sqlite('createConnection')
  await sqlite('open')
  await sqlite('execute', { statements: 'CREATE TABLE notes (text NOT NULL);\nCREATE INDEX by_text ON notes (text);' })
  await sqlite('run', insert('سارا'))
  // The first row is valid and the second breaks NOT NULL. Both must be undone, as the query after
  // the reload shows.
  await expect(sqlite('executeSet', { set: [insert('undone'), insert(null)] })).rejects.toThrow('NOT NULL')

  await shell.setFlightMode(true)
  await page.reload()
  // One value tells two things: "sent" would mean that the request got through, and false means
  // that it failed and the page knows it is offline.
  expect(await page.evaluate("fetch('/api/v2/auth/me').then(() => 'sent', () => navigator.onLine)")).toBe(false)
  // The connection has outlived the reload, so it cannot be made twice, but the database has to be
  // opened again.
  await expect(sqlite('createConnection')).rejects.toThrow('already exists')
  await sqlite('open')
  expect(await sqlite('query', { statement: 'SELECT * FROM notes' })).toEqual({ values: [{ text: 'سارا' }] })
  await sqlite('deleteDatabase')
  expect(await shell.sql('SELECT 1', 'notes')).toBeNull()
})

test('APP_SHELL=phone gives a person the shell and its tray', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'phone-shell-'))
  // A free port and a data file in a new folder keep this server apart from the others.
  const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts', '.cache/panel'], {
    env: { ...process.env, APP_SHELL: 'phone', PORT: '0', DATA_FILE: join(folder, 'platform.db') },
  })
  const ended = new Promise((resolve) => server.on('exit', resolve))
  onTestFinished(async () => {
    server.kill()
    // The folder is removed only after the process has ended, as it still uses the data file until
    // then.
    await ended
    rmSync(folder, { recursive: true })
  })
  let printed = ''
  server.stdout.on('data', (text) => (printed += text))
  // Output comes in pieces. The space after the address shows that it has been printed whole.
  await expect.poll(() => printed, { timeout: 60_000 }).toMatch(/http:\S+\s/)

  const page = await panel.newTab({ as: null })
  await page.goto(`${/http:\S+/.exec(printed)}/login`)
  const tray = page.frameLocator('[title=Simulator]')
  await tray.getByRole('button', { name: 'Phone' }).click()
  await tray.getByLabel('Flight mode').click()
  expect(await page.evaluate('[Capacitor.isNativePlatform(), navigator.onLine]')).toEqual([true, false])
})
