/*
 * Checks that seeds run once per database file and that a failing seed stops the start only when
 * the database is new. Each `notesAfterStart` call opens the same file, reads the note texts and
 * closes it again, so the calls build on one another and their order matters.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { createRuntime } from './runtime'
import { defineKind, type Store } from './store'

const notes = defineKind<{ text: string }>('note')

const seedOf = (name: string) => ({
  name,
  run(store: Store) {
    store.put(notes, { text: name })
    // Throws after the put, so the expected lists also show that the seed's write is rolled back.
    if (name === 'misfit') throw new Error('what it builds on is gone')
  },
})

test('a database of an older version gets the later seeds once, and starts without one that does not fit', () => {
  const folder = mkdtempSync(join(tmpdir(), 'platform-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const printed: string[] = []
  const options = { areas: [], keepsRequests: false, log: (line: string) => printed.push(line) }
  function notesAfterStart(...names: string[]) {
    const { store, close } = createRuntime({ ...options, databaseFile: join(folder, 'db'), seeds: names.map(seedOf) })
    const texts = store.list(notes).map(({ text }) => text)
    close()
    return texts
  }

  expect(notesAfterStart('first')).toEqual(['first'])
  expect(notesAfterStart('first', 'misfit', 'later')).toEqual(['first', 'later'])
  expect(notesAfterStart('first', 'later')).toEqual(['first', 'later'])
  expect(printed).toEqual([expect.stringContaining('misfit')])
  // With no file this is a new database, where a seed's error is rethrown.
  expect(() => createRuntime({ ...options, seeds: [seedOf('misfit')] })).toThrow('is gone')
})
