/*
 * Pins down how the public page API reports trouble: which refusals the screen has to tell itself,
 * which ones raise a toast, and when a write counts as done. The calls run against a fake server
 * that refuses them, answers without a record or cuts the connection. In the last case the API
 * reads the record back to learn whether the write took effect, so those tests set what the read
 * will show.
 */
import { renderHook } from '@testing-library/react'
import { describe, expect, onTestFinished, test } from 'vitest'
import { setOfflineHandlers } from '@/core/api/api-client'
import { isAppError } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { useApiErrorToasts } from '@/shell/frame/guard/use-api-error-toasts'
import { fakeServer } from '@/testing/fake-server'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { workspaceOnlineApi as api, uploadGalleryImage, uploadLogo } from './workspace-online-api'

const PAGE = '/workspace/workspaces/w1/online'
const photo = new File(['bytes'], 'photo.gif', { type: 'image/gif' })
/**
 * A call that succeeds yields the error of `expect.unreachable`, which then fails the comparison
 * in the test.
 */
const failureOf = (call: Promise<unknown>) => call.then(() => expect.unreachable()).catch((error: Error) => error)

const CALLS = {
  update: ['', () => api.update('w1', { slug: 'roz' })],
  ticket: ['/gallery/upload-url', () => uploadGalleryImage('w1', photo)],
  deleteLogo: ['/logo', () => api.deleteLogo('w1')],
  draft: ['/theme/draft', () => api.saveThemeDraft('w1', { key: 'howz', settings: {} })],
  enroll: ['/enroll', () => api.enroll('w1')],
} as const

async function refused(name: keyof typeof CALLS, status: number, code: string) {
  const [path, call] = CALLS[name]
  // Mounted so that errors left to the general handler do turn into toasts, which can be counted.
  renderHook(useApiErrorToasts)
  const toasts = watchErrorToasts()
  fakeServer().refuse(PAGE + path, status, code, { message: 'به گفتهٔ سرور' })
  return { error: await failureOf(call()), toasts: await toasts() }
}

// These end as a plain error with a text ready to show, and no toast, so the user is not told
// twice.
test.each([
  ['update', 400, 'SLUG_ALREADY_EXISTS', 'این نشانی را صفحهٔ دیگری گرفته است.'],
  ['update', 400, 'VALIDATION_ERROR', 'به گفتهٔ سرور'],
  ['update', 402, 'ANY', 'صفحهٔ اختصاصی هنوز فعال نشده است. ابتدا آن را فعال کنید.'],
  ['ticket', 400, 'GALLERY_LIMIT_REACHED', 'گالری حداکثر ۲۰ عکس دارد. اول عکسی را حذف کنید.'],
  ['deleteLogo', 404, 'ANY', 'لوگویی برای حذف پیدا نشد'],
  ['draft', 400, 'ANY', 'به گفتهٔ سرور'],
] as const)("%s refused with %i %s is the screen's to tell", async (name, status, code, text) => {
  const { error, toasts } = await refused(name, status, code)
  expect([error.message, getErrorMessage(error), isAppError(error), toasts]).toEqual([text, text, false, []])
})

// These stay app errors with their code. An existing page on enrolling is the one case here
// without a toast, so its caller has to deal with it.
test.each([
  ['update', 400, 'OTHER', 1],
  ['draft', 409, 'OTHER', 1],
  ['draft', 500, 'INTERNAL_ERROR', 1],
  ['enroll', 409, 'WORKSPACE_ONLINE_ALREADY_EXISTS', 0],
] as const)('%s refused with %i %s keeps its code, after %i toasts', async (name, status, code, count) => {
  const { error, toasts } = await refused(name, status, code)
  expect([error, toasts.length]).toMatchObject([{ code, statusCode: status }, count])
})

// The requests themselves succeed, but with an empty body.
test('a write whose answer lacks the record is no success', async () => {
  watchErrorToasts()
  for (const [path] of Object.values(CALLS)) fakeServer().answer(PAGE + path, {})
  for (const name of ['update', 'draft', 'enroll'] as const) await expect(CALLS[name][1]()).rejects.toThrow()
})

test.each([
  [403, '<Error><Code>AccessDenied</Code><Message>Too late</Message></Error>', 'AccessDenied: Too late'],
  [500, 'broken', 'خطا در آپلود فایل به storage: 500'],
])('bytes that the storage refuses with %i are never confirmed', async (status, body, text) => {
  const server = fakeServer()
  const uploadUrl = 'https://storage.example/key?X-Amz-SignedHeaders=Content-Type%3Bhost'
  server.answer(`${PAGE}/gallery/upload-url`, { uploadUrl, key: 'key' })
  server.answer('PUT https://storage.example/key', new Response(body, { status }))
  await expect(uploadGalleryImage('w1', photo)).rejects.toThrow(text)
  // No second POST follows, so the server never hears of a photo that the storage does not have.
  expect(server.sent().map(({ method }) => method)).toEqual(['POST', 'PUT'])
  // The upload carries the file's own type and no other header.
  expect([...server.sent()[1]!.headers].map(([name, value]) => [name.toLowerCase(), value])).toEqual([
    ['content-type', 'image/gif'],
  ])
})

// The same file passes as a gallery photo above; the limit on types here belongs to logos.
test('a GIF logo is refused before any request', async () => {
  const server = fakeServer()
  await expect(uploadLogo('w1', photo, [])).rejects.toThrow('JPEG, PNG, WebP')
  expect(server.sent()).toEqual([])
})

describe('a write whose answer is lost', () => {
  const LOOK = { key: 'compose', settings: {} } as const
  // EMPTY and FULL differ in every field that a write below touches, so each can serve as the
  // record before or after it.
  const EMPTY = { status: 'active', heroImage: null, galleryImages: [], theme: { brand: {} } }
  const FULL = {
    status: 'inactive',
    heroImage: 'key',
    galleryImages: ['key'],
    theme: { brand: { logo: 'https://storage.example/key', tagline: 'رز' }, published: LOOK },
  }
  const storing = (workspaceOnline: object) => fakeServer().answer(`GET ${PAGE}`, { workspaceOnline })

  test.each([
    ['POST', '', EMPTY, FULL, () => api.update('w1', { status: 'inactive' })],
    ['POST', '/brand', EMPTY, FULL, () => api.updateBrand('w1', { tagline: 'رز' })],
    ['POST', '/theme/publish', EMPTY, FULL, () => api.publishTheme('w1', LOOK)],
    ['POST', '/hero/confirm', EMPTY, FULL, () => api.confirmHeroUpload('w1', 'key')],
    ['POST', '/logo/confirm', EMPTY, FULL, () => api.confirmLogo('w1', 'key', [])],
    ['POST', '/gallery/confirm', EMPTY, FULL, () => api.confirmGalleryUpload('w1', 'key')],
    ['DELETE', '/hero', FULL, EMPTY, () => api.deleteHeroImage('w1')],
    ['DELETE', '/logo', FULL, EMPTY, () => api.deleteLogo('w1')],
    ['DELETE', '/gallery/key', FULL, EMPTY, () => api.deleteGalleryImage('w1', 'key')],
  ])('%s %s has succeeded only if the record shows it', async (method, path, before, after, write) => {
    // The answer is cut for both attempts. With the old record the write fails as a network error;
    // with the new one the same write resolves, though it got no answer itself.
    fakeServer().cut(`${method} ${PAGE}${path}`)
    storing(before)
    await expect(write()).rejects.toMatchObject({ isNetworkError: true })
    storing(after)
    await write()
  })

  test('is not proved by an offline copy', async () => {
    // The offline copy shows no hero image, just what a successful delete would leave. With the
    // live read cut as well, it must not count as proof.
    setOfflineHandlers({ store() {}, read: async () => ({ success: true, data: { workspaceOnline: EMPTY } }) })
    onTestFinished(() => setOfflineHandlers(null))
    for (const path of ['', '/hero']) fakeServer().cut(PAGE + path)
    await expect(api.deleteHeroImage('w1')).rejects.toMatchObject({ isNetworkError: true })
  })

  // The third file has the same name, type, date and length as the first, so only its bytes tell
  // them apart.
  test.each([
    ['the same photo is not sent again once it has arrived', photo, ['key'], 1],
    ['the same photo is sent again if it has not', photo, [], 2],
    ['another photo of the same size is sent', new File(['BYTES'], photo.name, photo), ['key'], 2],
  ])('with the network gone until the next try, %s', async (_, next, gallery, uploads) => {
    const server = fakeServer()
    server.answer(`${PAGE}/gallery/upload-url`, { uploadUrl: 'https://storage.example/key', key: 'key' })
    server.answer('PUT https://storage.example/key', new Response())
    server.answer(`${PAGE}/gallery/confirm`, { gallery: ['key'] })
    server.answer(`GET ${PAGE}/gallery`, { gallery })
    // The confirmation and the read that could settle it are both lost once, so the first try ends
    // without knowing whether the photo arrived.
    for (const path of ['', '/gallery/confirm']) server.cut(PAGE + path, { times: 1 })

    await expect(uploadGalleryImage('w1', photo)).rejects.toThrow()
    expect(await uploadGalleryImage('w1', next)).toEqual({ gallery: ['key'] })
    // The lost confirmation counts as one. A second is sent unless the gallery already lists the
    // key of this very photo.
    expect(server.sent(`${PAGE}/gallery/confirm`)).toHaveLength(uploads)
  })
})
