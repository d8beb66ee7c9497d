/*
 * Tests a business's online page from enrolment to what a visitor sees, through the panel's
 * routes, the picture storage and the public address. A picture takes three steps: a ticket gives
 * a signed address and a key, the file is put there, and the key is confirmed for its place. The
 * public page is checked through the JSON that it carries, not through its looks.
 */
import { expect, test } from 'vitest'
import { MINUTE, SECOND } from '../platform/clock'
import { NEIGHBOURS, PINNED_TODAY, SAMPLE, SERVICES } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

/**
 * The tests count on the sample data being fresh for each of them: one ends with the page switched
 * off, and the next visits it.
 */
const platform = testPlatform()
const owner = () => platform.as(SAMPLE.owner)
const pageOf = ({ id }: { id: string }) => `/workspace/workspaces/${id}/online`
const A = pageOf(SAMPLE.businessA)
const B = pageOf(SAMPLE.businessB)
const read = async (path = A) => (await owner().get(path)).data.workspaceOnline

/**
 * Eight bytes that the storage accepts as a PNG.
 */
const PNG = Buffer.from('89504e470d0a1a0a', 'hex')
/**
 * Sent without signing in: the signed address is all that the storage asks for.
 */
const put = (url: string, body: Buffer = PNG, type = 'image/png') =>
  fetch(url, { method: 'PUT', headers: { 'Content-Type': type }, body: body as BodyInit })

/**
 * The file name tries to climb out of its folder; a test below checks that none of it gets into
 * the key.
 */
const ticket = (place: string, page = A) =>
  owner().post(`${page}/${place}/upload-url`, { fileName: '../../mine.png', contentType: 'image/png' })

/**
 * Uploads only. The picture belongs to no page until its key is confirmed.
 */
async function uploaded(place: string): Promise<string> {
  const { uploadUrl, key } = (await ticket(place)).data
  expect((await put(uploadUrl)).status).toBe(200)
  return key
}

const confirm = (place: string, imageKey: string, page = A) => owner().post(`${page}/${place}/confirm`, { imageKey })
const statusOfPicture = async (key: string) => (await fetch(`${platform.origin}/${key}`)).status

test('a business has no page until it enrols, and enrols once', async () => {
  // Reading, updating and asking for a ticket are all refused alike before enrolment.
  for (const answer of [await owner().get(B), await owner().post(B, { about: 'x' }), await ticket('hero', B)]) {
    expect(outcomeOf(answer)).toBe('402 WORKSPACE_ONLINE_NOT_SETUP')
  }
  expect((await owner().post(`${B}/enroll`)).data.workspaceOnline).toMatchObject({
    status: 'active',
    slug: 'lash-1001',
  })
  expect(outcomeOf(await owner().post(`${B}/enroll`))).toBe('409 WORKSPACE_ONLINE_ALREADY_EXISTS')
})

test('an update changes the given fields only, and null clears', async () => {
  const before = await read()
  await owner().post(A, { about: null, slug: 'mahoor_2' })
  // The whole answer is compared, so a change to any field that was not sent fails here.
  expect(await read()).toEqual({ ...before, about: null, slug: 'mahoor_2' })
})

// A neighbour's slug is taken, while the page's own may be sent again. A province is accepted only
// together with its city.
test.each([
  [{}, '400 NO_FIELDS_TO_UPDATE'],
  [{ slug: NEIGHBOURS.rose.slug }, '400 SLUG_ALREADY_EXISTS'],
  [{ slug: SAMPLE.slug }, '200'],
  [{ slug: 'Mahoor' }, '400 VALIDATION_ERROR'],
  [{ latitude: null }, '400 VALIDATION_ERROR'],
  [{ province: 'فارس' }, '400 VALIDATION_ERROR'],
  [{ province: 'فارس', city: 'شیراز' }, '200'],
  [{ contactInfo: { whatsapp: ['9121234567'] } }, '400 VALIDATION_ERROR'],
])('the update %j answers %s', async (body, outcome) => {
  expect(outcomeOf(await owner().post(A, body))).toBe(outcome)
})

test('a draft is kept beside the published look until it is published or discarded', async () => {
  const { published } = (await read()).theme
  // The field that the schema does not know has to come back as well, so that looks with newer
  // fields are not cut down.
  const config = { key: 'howz', settings: {}, later: 'field' }
  expect((await owner().post(`${A}/theme/draft`, { config })).data.theme).toMatchObject({ published, draft: config })
  expect((await owner().delete(`${A}/theme/draft`)).data.theme).toMatchObject({ published, draft: null })
  // Drafted again, so that publishing has a draft to clear.
  await owner().post(`${A}/theme/draft`, { config })
  expect((await owner().post(`${A}/theme/publish`, { config })).data.theme).toMatchObject({
    published: config,
    draft: null,
  })
})

test('the storage takes only the signed type, under the signature, in time', async () => {
  const { uploadUrl, key } = (await ticket('hero')).data
  expect(key).not.toContain('mine')
  // No hex or base64 signature holds an exclamation mark, so the change can never leave the
  // signature as it was.
  const forged = await put(uploadUrl.replace(/Signature=./, 'Signature=!'))
  expect([forged.status, await forged.text()]).toEqual([403, expect.stringContaining('<Code>SignatureDoesNotMatch')])
  expect((await put(uploadUrl, PNG, 'image/gif')).status).toBe(403)
  // The type and the signature are right here and the body is as long as the accepted one, so it
  // is the content that is refused: 400, not 403.
  expect((await put(uploadUrl, Buffer.from('<script>'))).status).toBe(400)
  // Moved only now, so that the attempts above fail for their own reasons and not for lateness.
  // Nothing was stored under the key, which is why confirming it fails too.
  await platform.control.advance(16 * MINUTE)
  expect((await put(uploadUrl)).status).toBe(403)
  expect(outcomeOf(await confirm('hero', key))).toBe('400 VALIDATION_ERROR')
})

test('a picture is confirmed only by its own business, for its own place; the replaced one is gone', async () => {
  // Without a page of its own, B would be refused with 402 before the key was looked at.
  await owner().post(`${B}/enroll`)
  const { heroImage: old } = await read()
  const key = await uploaded('hero')
  expect(outcomeOf(await confirm('hero', key, B))).toBe('400 VALIDATION_ERROR')
  expect(outcomeOf(await confirm('gallery', key))).toBe('400 VALIDATION_ERROR')
  await confirm('hero', key)
  // As after a lost answer.
  expect((await confirm('hero', key)).data.heroImage).toBe(key)
  // The repeated confirmation must not take the picture for the one it replaces and delete it;
  // only the old one is gone.
  expect([await statusOfPicture(key), await statusOfPicture(old)]).toEqual([200, 404])
})

test('the gallery holds twenty photos, each once', async () => {
  const first = await uploaded('gallery')
  // Uploaded while there is still room, because a full gallery gives no ticket. The confirmation
  // has to check the limit by itself.
  const oneTooMany = await uploaded('gallery')
  await confirm('gallery', first)
  expect(outcomeOf(await confirm('gallery', first))).toBe('400 IMAGE_ALREADY_EXISTS')
  // Fills up from however many photos the sample has, with a new key each time.
  while ((await read()).galleryImages.length < 20) await confirm('gallery', await uploaded('gallery'))
  expect(outcomeOf(await ticket('gallery'))).toBe('400 GALLERY_LIMIT_REACHED')
  expect(outcomeOf(await confirm('gallery', oneTooMany))).toBe('400 GALLERY_LIMIT_REACHED')

  // Encoded, so that a slash in the key does not split the path.
  const { gallery } = (await owner().delete(`${A}/gallery/${encodeURIComponent(first)}`)).data
  expect([gallery.length, gallery.includes(first)]).toEqual([19, false])
})

test("the logo's colours go with it", async () => {
  expect((await owner().delete(`${A}/logo`)).data.theme.brand).toMatchObject({ logo: null, logoColors: [] })
  expect((await owner().delete(`${A}/logo`)).status).toBe(404)
})

async function visit(address: string) {
  const response = await fetch(address)
  // The match stops at the first closing script tag. If the page let such a tag through from a
  // text, the JSON would be cut short and fail to parse. A page without this block gives null.
  const [, json = 'null'] = /type="application\/json">(.*?)<\/script>/s.exec(await response.text()) ?? []
  return { status: response.status, content: JSON.parse(json) }
}

test('customers see the published look of a page that is switched on, and no text of it is markup', async () => {
  const address = `${platform.origin}/w/${SAMPLE.slug}`
  const about = '</script><script>alert(1)</script>'
  await owner().post(A, { about })
  await owner().post(`${A}/theme/draft`, { config: { key: 'howz' } })
  // The draft is not shown: the look is still the published one.
  const { content } = await visit(address)
  expect(content).toMatchObject({ about, look: { key: 'compose' } })
  expect(JSON.stringify(content)).not.toContain(SERVICES.updo.name)

  await owner().post(A, { status: 'inactive' })
  expect(await visit(address)).toEqual({ status: 404, content: null })
})

test("on a day off the page names no hours for today, and the week's usual ones for the rest", async () => {
  const address = `${platform.origin}/w/${SAMPLE.slug}`
  const { hours, today } = (await visit(address)).content
  const { id } = SAMPLE.businessA
  const closure = { workspaceId: id, entityType: 'workspace', entityId: id, format: 'block', period: 'once' }
  const closed = { date: PINNED_TODAY, startTime: '00:00', endTime: '23:59' }
  expect(outcomeOf(await owner().post('/working-hours', { ...closure, ...closed }))).toBe('200')
  // Index today is emptied in a copy of the hours read before the closure; the other days have to
  // stay as they were.
  expect((await visit(address)).content).toMatchObject({ hours: hours.with(today, []), isOpen: false })
})

test('a preview shows the draft, also of a page that is switched off, until its token ends', async () => {
  // Switched off first: the public address would now give 404, but the preview has to open.
  await owner().post(A, { status: 'inactive' })
  await owner().post(`${A}/theme/draft`, { config: { key: 'howz' } })
  const { previewUrl, expiresIn } = (await owner().post(`${A}/theme/preview-token`)).data
  expect((await visit(previewUrl)).content.look).toEqual({ key: 'howz' })
  expect((await visit(`${previewUrl}x`)).status).toBe(403)
  // Moved by exactly the life of the token, so it has to be over at that very instant.
  await platform.control.advance(expiresIn * SECOND)
  expect((await visit(previewUrl)).status).toBe(403)
})

test("the neighbours are the city's other pages", async () => {
  const neighbours = async () => (await owner().get(`${A}/theme/neighbors`)).data
  expect(await neighbours()).toEqual({
    city: 'تهران',
    fingerprints: [
      'compose:bio:rose:modern:circle',
      'salmani:bottle',
      'howz:turquoise',
      'compose:showcase:lapis:plain:plain',
    ],
  })
  // The page is now the only one in its city, so the list is empty.
  await owner().post(A, { province: 'فارس', city: 'شیراز' })
  expect(await neighbours()).toEqual({ city: 'شیراز', fingerprints: [] })
})
