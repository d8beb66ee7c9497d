/*
 * Drives the theme editor hook against a fake server, with the timers of the autosave under the
 * test's control. A test opens the editor, edits through `edit`, moves the clock, and compares
 * what the server was sent with what the hook reports. `holdRequests` keeps an answer back until
 * the test gives it, which brings the order of queued writes to light. The write queue of
 * workspace `w1` outlives a test, so it has to settle before the next one starts.
 */
import { act, cleanup, renderHook } from '@testing-library/react'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { hasUnsavedInput } from '@/core/unsaved-input'
import { COMPOSE_PRESETS } from '@/features/page-look/compose-choices'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { toast } from '@/kit/feedback/toast'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { themeWritesSettled } from '../client/theme-write-queue'
import { workspaceOnlineApi } from '../workspace-online-api'
import { canonicalPageThemeConfig, initialPageThemeConfig } from './editor-config'
import { type ThemeEditor, usePageThemeEditor } from './use-page-theme-editor'

const THEME = '/workspace/workspaces/:id/online/theme'
const [SAVE, PUBLISH, DISCARD] = [`POST ${THEME}/draft`, `POST ${THEME}/publish`, `DELETE ${THEME}/draft`]
const READ = 'GET /workspace/workspaces/:id/online'
const LIVE: PageThemeConfig = { key: 'howz', settings: {}, featured: ['a'] }
const RECOMMENDED: PageThemeConfig = { key: 'ghatreh', settings: {} }

/**
 * The server's answer to a write: LIVE is published and there is no draft, unless `looks` says
 * otherwise.
 */
const answerWith = (looks: object = {}) => ({ theme: { brand: {}, published: LIVE, draft: null, ...looks } })
const configOf = ({ body }: { body: unknown }) => (body as { config: PageThemeConfig }).config
const savedKeys = () =>
  fakeServer()
    .sent(SAVE)
    .map((request) => configOf(request).key)
/**
 * With 0 no time passes, but pending promises and the React updates that follow from them still
 * get their turn.
 */
const wait = (ms = 0) => act(() => vi.advanceTimersByTimeAsync(ms))

function openEditor() {
  const { result, unmount } = renderHook(() =>
    usePageThemeEditor('w1', { ...answerWith(), recommendedTheme: RECOMMENDED }),
  )
  // `void` keeps a returned promise from `act`, so a publish started this way stays under way
  // while the test goes on.
  return { result, unmount, edit: (work: (editor: ThemeEditor) => unknown) => act(() => void work(result.current)) }
}

beforeEach(() => {
  signInAs()
  // The sent look comes back as the stored draft, as the session takes its `theme` from the
  // answer.
  fakeServer().answer(SAVE, (request) => answerWith({ draft: configOf(request) }))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
})
// An editor that goes away sends its last edit, which must still find the fake server.
afterEach(async () => {
  cleanup()
  await themeWritesSettled('w1')
})

/** Answers are read through streams, which take real turns of the event loop. */
const until = (check: () => unknown) => act(() => vi.waitFor(check, { interval: 1, timeout: 5000 }))
async function statusBecomes(result: { current: ThemeEditor }, status: string) {
  await vi.waitFor(
    async () => {
      await wait()
      expect(result.current.saveStatus).toBe(status)
    },
    { interval: 1, timeout: 5000 },
  )
}

test('a look that another device has stored is taken over on return, but not under an edit', async () => {
  // Moves the clock on by ten seconds before the page reports that its visibility has changed.
  const comeBack = () => {
    vi.setSystemTime(Date.now() + 10_000)
    act(() => void document.dispatchEvent(new Event('visibilitychange')))
  }
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  fakeServer().answer(READ, { workspaceOnline: answerWith({ published: { key: 'poster', settings: {} } }) })
  const { result, edit } = openEditor()
  comeBack()
  await until(() => expect(result.current.config.key).toBe('poster'))
  expect(result.current).toMatchObject({ canPublish: false, saveStatus: 'idle' })

  // The second read is asked for before the edit and answered after it. By then the state is no
  // longer the one that `refresh` started from, so the answer is dropped and `ayeneh` stays.
  fakeServer().answer(READ, { workspaceOnline: answerWith() })
  comeBack()
  edit((editor) => editor.selectTheme('ayeneh'))
  await until(() => expect(fakeServer().sent(READ)).toHaveLength(2))
  await wait(800)
  await statusBecomes(result, 'saved')
  expect(result.current.config.key).toBe('ayeneh')
})

describe('the draft', () => {
  test('is saved once after a burst of edits, which the browser guards until then', async () => {
    const { result, edit } = openEditor()
    expect(result.current).toMatchObject({ hasDraft: false, canPublish: false })
    // The edits are 100 ms apart, and each one restarts the 800 ms delay. The last falls at 1000
    // ms, so nothing is sent at 1799 ms and one save goes out at 1800 ms, with `s10` alone.
    for (let step = 1; step <= 10; step++) {
      await wait(100)
      edit((editor) => editor.setFeatured([`s${step}`]))
    }
    await wait(799)
    expect([savedKeys(), hasUnsavedInput(), result.current.saveStatus]).toEqual([[], true, 'pending'])
    await wait(1)
    await statusBecomes(result, 'saved')
    expect(fakeServer().sent(SAVE).map(configOf)).toMatchObject([{ featured: ['s10'] }])
    expect(hasUnsavedInput()).toBe(false)
  })

  test('is saved one edit after the other, and an old answer says nothing of newer work', async () => {
    const answer = holdRequests(SAVE)
    const { result, edit } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    await wait(800)
    edit((editor) => editor.selectTheme('ayeneh'))
    await wait(800)
    // The second save has been asked for too, but it waits in the queue until the first is
    // answered.
    expect(savedKeys()).toEqual(['poster'])

    answer({}, answerWith())
    await until(() => expect(savedKeys()).toEqual(['poster', 'ayeneh']))
    // The first answer belongs to revision 1 while the look is at revision 2, so it may not report
    // `saved`.
    expect(result.current.saveStatus).toBe('saving')
    answer({}, refusal(500, 'INTERNAL'))
    await statusBecomes(result, 'error')
    // The answers carry no draft; `hasDraft` is true because of the failed save alone.
    expect([result.current.hasDraft, hasUnsavedInput()]).toEqual([true, true])

    edit((editor) => editor.retrySave())
    answer({}, answerWith())
    await statusBecomes(result, 'saved')
    expect(hasUnsavedInput()).toBe(false)
  })

  test('goes out on leaving, behind the save that is under way and ahead of the next read', async () => {
    fakeServer().answer(READ, { workspaceOnline: answerWith() })
    const answer = holdRequests(SAVE)
    const { edit, unmount } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    await wait(800)
    edit((editor) => editor.selectTheme('ayeneh'))
    // The edit is still waiting for its autosave, so leaving sends it at once. The save joins the
    // queue behind `poster`.
    unmount()
    const read = workspaceOnlineApi.get('w1')
    // Long enough for the autosave timer to fire as well. It finds the revision already handed
    // over and sends nothing more.
    await wait(2000)
    expect(savedKeys()).toEqual(['poster'])
    answer({}, answerWith())
    await until(() => expect(savedKeys()).toEqual(['poster', 'ayeneh']))
    expect(fakeServer().sent(READ)).toEqual([])
    answer({}, answerWith())
    await read
  })

  // If the save failed before leaving, `leave` finds the error status. If it is still under way,
  // the check that `leave` queues runs after it and finds the error then. Both ways `poster` is
  // sent twice.
  test.each(['before', 'after'])('gets one more try when its save fails %s leaving', async (when) => {
    const answer = holdRequests(SAVE)
    const { result, edit, unmount } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    await wait(800)
    if (when === 'after') unmount()
    answer({}, refusal(500, 'INTERNAL'))
    if (when === 'before') {
      await statusBecomes(result, 'error')
      unmount()
    }
    await until(() => expect(savedKeys()).toEqual(['poster', 'poster']))
    // Answers the second try, since the cleanup waits for the queue to settle.
    answer({}, answerWith())
  })
})

describe('publishing', () => {
  test('takes the place of the draft that was waiting', async () => {
    const success = vi.spyOn(toast, 'success')
    fakeServer().answer(PUBLISH, (request) => answerWith({ published: configOf(request) }))
    const { result, edit } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    await act(() => result.current.publish())
    // Publishing has marked the revision as sent, so the autosave timer that is still running must
    // pass without a save.
    await wait(2000)
    expect(result.current).toMatchObject({ published: { key: 'poster' }, hasDraft: false, canPublish: false })
    expect([savedKeys(), success.mock.calls]).toEqual([[], [['منتشر شد']]])
  })

  test('that fails leaves the newest look as the draft', async () => {
    const answer = holdRequests(PUBLISH)
    const { result, edit } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    // The publish is held with `poster` while the next edit makes `ayeneh` the newest look.
    edit((editor) => editor.publish())
    edit((editor) => editor.selectTheme('ayeneh'))
    await wait(800)
    answer({}, refusal(500, 'INTERNAL'))
    await statusBecomes(result, 'saved')
    // `ayeneh` may go out twice, once from its autosave and once from the failed publish, so the
    // test checks just that `poster` was not saved.
    expect(savedKeys()).not.toContain('poster')
    expect(result.current).toMatchObject({ published: LIVE, canPublish: true })
  })
})

describe('discarding', () => {
  // With nothing published, the recommended theme is the one to go back to.
  test.each([
    [LIVE, 'howz'],
    [null, 'ghatreh'],
  ])('with %j published goes back to %s, and sends nothing after', async (published, key) => {
    fakeServer().answer(DISCARD, answerWith({ published }))
    const { result, edit, unmount } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    expect(await act(() => result.current.discardDraft())).toBe(true)
    expect(result.current).toMatchObject({ config: { key }, hasDraft: false })
    // Neither the timer of the discarded edit nor leaving may bring `poster` back as a draft.
    unmount()
    await wait(2000)
    expect(savedKeys()).toEqual([])
  })

  // After 0 ms the edit has not been sent, so the failed discard leads to its first save. After
  // 800 ms the autosave has stored it already, and it is sent again because the server may have
  // carried out the discard whose answer was lost.
  test.each([
    ['was still waiting', 0, ['poster']],
    ['the server may have dropped all the same', 800, ['poster', 'poster']],
  ])('that fails saves the look on screen, which %s', async (_, pause, saved) => {
    fakeServer().cut(DISCARD)
    const { result, edit } = openEditor()
    edit((editor) => editor.selectTheme('poster'))
    await wait(pause)
    expect(await act(() => result.current.discardDraft())).toBe(false)
    await statusBecomes(result, 'saved')
    expect(savedKeys()).toEqual(saved)
  })
})

describe('edits', () => {
  test('keep own colours across palettes in a pro theme, and drop them in the compose theme', () => {
    const { result, edit } = openEditor()
    // Each action reads the store afresh, so several in one `act` build on each other without a
    // render in between.
    edit((editor) => [
      editor.selectPalette('lapis'),
      editor.setCustomColor('water', '#112233'),
      editor.selectPalette('cypress'),
    ])
    // The working look still holds the mixed colours, but the form that is sent leaves them out
    // under an ordinary palette.
    expect(canonicalPageThemeConfig(result.current.config).settings.howz).toEqual({ palette: 'cypress' })
    edit((editor) => editor.selectPalette('custom'))
    // `water` was mixed over the colours of `lapis`, which is where `stone` comes from.
    expect(result.current.resolved.colors).toEqual({ water: '#112233', stone: '#ecedf1' })

    edit((editor) => [
      editor.selectTheme('compose'),
      editor.applyCustomColors({ accent: '#112233' }),
      editor.setComposeChoice('font', 'loud'),
    ])
    // A new font keeps the palette at custom, and with it the colours; choosing `rose` below drops
    // them.
    expect(result.current.resolved.colors.accent).toBe('#112233')
    edit((editor) => editor.setComposeChoice('palette', 'rose'))
    expect(result.current.config.settings.compose?.colors).toBeUndefined()
  })

  test('of the sections leave the default order empty', () => {
    const { result, edit } = openEditor()
    const sections = () => canonicalPageThemeConfig(result.current.config).sections
    // `services` is already first and `hours` last, so neither move changes anything and no order
    // is stored.
    edit((editor) => [
      editor.moveSection('services', -1),
      editor.moveSection('hours', 1),
      editor.setSectionHidden('map', true),
    ])
    expect(sections()).toEqual({ order: [], hidden: ['map'] })
    edit((editor) => editor.moveSection('services', 1))
    expect(sections()?.order.slice(0, 3)).toEqual(['reviews', 'services', 'team'])
    // Moving `services` back spells out the default order in the working look. The canonical form
    // empties it again, so the result equals LIVE down to its text.
    edit((editor) => [editor.moveSection('services', -1), editor.setSectionHidden('map', false)])
    expect(JSON.stringify(canonicalPageThemeConfig(result.current.config))).toBe(
      JSON.stringify(canonicalPageThemeConfig(LIVE)),
    )
  })

  test('bring the own colours back when a combination is undone', () => {
    const { result, edit } = openEditor()
    edit((editor) => editor.selectTheme('compose'))
    edit((editor) => editor.setCustomColor('accent', '#aa0055'))
    const mixed = result.current.config
    const [preset] = COMPOSE_PRESETS
    if (preset) edit((editor) => editor.setComposeChoices(preset.choices))
    expect(result.current.config).not.toEqual(mixed)
    // The undo stack holds the compose settings as they were before the preset, colours included,
    // so the whole look returns.
    edit((editor) => editor.undoCompose())
    expect(result.current.config).toEqual(mixed)
  })

  test('can be undone thirty combinations back, also from a pro theme', () => {
    const { result, edit } = openEditor()
    // The first step leaves an undefined compose look, and the 31st pushes it off the stack of 30.
    // Thirty undos therefore end at the look of step 1, the preset at index 1 with palette `rose`,
    // and the 31st undo does nothing.
    for (let step = 1; step <= 31; step++)
      edit((editor) => editor.setComposeChoices(COMPOSE_PRESETS[step % 7]!.choices))
    edit((editor) => editor.selectTheme('poster'))
    for (let step = 1; step <= 31; step++) edit((editor) => editor.undoCompose())
    expect(result.current).toMatchObject({ canUndoCompose: false, resolved: { key: 'compose', palette: 'rose' } })
  })
})

// A draft goes before the published look. One with an unknown key leads to the recommended theme,
// not to the published `howz`, and with neither a look nor a recommendation the editor starts from
// `compose`.
test.each([
  [{ draft: { key: 'poster' } }, RECOMMENDED, 'poster'],
  [{ draft: { key: 'unknown' } }, RECOMMENDED, 'ghatreh'],
  [{ published: null }, null, 'compose'],
])('with %j the editor starts from the right look', (looks, recommendedTheme, key) => {
  expect(initialPageThemeConfig({ ...answerWith(looks), recommendedTheme }).key).toBe(key)
})
