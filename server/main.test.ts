/*
 * Runs the real server as a child process and checks what its database file holds after a sudden
 * kill. The test writes under load, kills the server, starts another on the same file and compares
 * what was answered with what was kept. It ends with an orderly stop, which must leave nothing but
 * the database in the folder.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { controlClient } from './control-client'
import { PROJECT_DIR } from './demo'
import { SAMPLE } from './seed/sample'
import { testClient } from './testing'

const BATCH = 50

/**
 * Port 0 lets the system choose a free port, so the address has to be read from what the server
 * prints.
 */
function startServer(DATA_FILE: string) {
  const server = spawn(process.execPath, ['--import', 'tsx', 'server/main.ts'], {
    cwd: PROJECT_DIR,
    env: { ...process.env, DATA_FILE, PORT: '0', CONTROL: '1' },
  })
  const ended = once(server, 'close')
  onTestFinished(() => void server.kill('SIGKILL'))
  let output = ''
  return new Promise<{ origin: string; stop(signal: NodeJS.Signals): Promise<unknown[]> }>((resolve, reject) => {
    const read = (text: Buffer) => {
      // Output may arrive in pieces, so it is gathered and searched as a whole. It also becomes
      // the error text if the server ends early.
      output += text
      const origin = /runs at (\S+)\n/.exec(output)?.[1]
      if (!origin) return
      resolve({
        origin,
        stop(signal) {
          server.kill(signal)
          return ended
        },
      })
    }
    server.stdout.on('data', read)
    server.stderr.on('data', read)
    // Once the address is found the promise is settled, and this rejection on a later stop does
    // nothing.
    ended.then(() => reject(new Error(output)))
  })
}

test('killed while it writes, it starts again with every answered write and no half of one', {
  timeout: 120_000,
}, async () => {
  const folder = mkdtempSync(join(tmpdir(), 'platform-'))
  onTestFinished(() => rmSync(folder, { recursive: true, force: true }))
  const file = join(folder, 'platform.db')

  const first = await startServer(file)
  // A second server on a file in use must refuse to start.
  await expect(startServer(file)).rejects.toThrow('is in use')
  const { accessToken } = await controlClient(first.origin).signIn(SAMPLE.owner.phone)
  const create = (origin: string) =>
    testClient(origin, accessToken).post('/workspace/workspaces', { name: 'سالن نو' }, { 'Idempotency-Key': 'k' })
  const created = await create(first.origin)

  // Several senders keep the server writing without a pause; their JSON goes as text/plain, like a beacon's.
  const body = JSON.stringify({ events: Array(BATCH).fill({ name: 'page_view', props: { filler: 'x'.repeat(2000) } }) })
  let answered = 0
  const keepSending = async () => {
    while ((await fetch(`${first.origin}/api/public/events`, { method: 'POST', body })).ok) {
      // Six senders share the count, and just one of them sees exactly 40. Answers already under
      // way may still raise it.
      if (++answered === 40) await first.stop('SIGKILL')
    }
  }
  // The kill makes open requests reject, which is expected here, so failures are let through.
  await Promise.allSettled(Array.from({ length: 6 }, keepSending))
  expect(answered).toBeGreaterThanOrEqual(40)

  // As after a restart of the machine: the killed server's id now belongs to some other program.
  if (process.platform === 'linux') writeFileSync(`${file}.pid`, String(process.pid))
  const second = await startServer(file)
  const kept = (await controlClient(second.origin).events()).length
  // More may be kept than was answered: a batch can be written while its answer is lost.
  expect(kept).toBeGreaterThanOrEqual(answered * BATCH)
  // Each request carries 50 events, so a remainder would mean a batch written in part.
  expect(kept % BATCH).toBe(0)
  // The same idempotency key must give the first answer again, even after the restart.
  expect((await create(second.origin)).data).toEqual(created.data)

  expect(await second.stop('SIGTERM')).toEqual([0, null])
  expect(readdirSync(folder)).toEqual(['platform.db'])
})
