/*
 * Publishes a look for business A and opens its public page on a phone, signed in as nobody, to
 * check what a visitor gets. Each test goes through `visitWearing`, which publishes over the API
 * and then loads the page in a new tab. Whatever a test changes in the store or on the clock
 * therefore has to be in place before that call. The checks cover readability, long names, missing
 * pictures and the settings of a look.
 */
import { expect, test } from 'vitest'
import { PAGE_THEME_KEYS } from '@/features/page-look/page-theme-config'
import { onlinePageOf, onlinePages } from '@/server/records/online-pages'
import { workspaces } from '@/server/records/workspaces'
import { SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel } from '../support/panel'

const panel = setUpPanel()

/**
 * Accepts a partial config such as `{ key }`. It returns once the main heading is there, so
 * callers can count elements straight away.
 */
async function visitWearing(config: object) {
  const api = await panel.api()
  await api(`POST /workspace/workspaces/${SAMPLE.businessA.id}/online/theme/publish`, { config })
  const page = await panel.newTab({ ...PHONE, as: null })
  await page.goto(`/w/${SAMPLE.slug}`)
  await page.getByRole('heading', { level: 1 }).waitFor()
  return page
}

test.each(PAGE_THEME_KEYS)('the %s theme can be read on a phone, with all its pictures', async (key) => {
  const page = await visitWearing({ key })
  // `decode()` rejects for an image that cannot be loaded, so a single broken picture fails the
  // test.
  await page.evaluate(() => Promise.all([...document.images].map((image) => image.decode())))
  // Content that sticks out sideways would make the scroll width larger than the screen.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(PHONE.width)
  expect(await page.locator('.logo').count()).toBe(1)
  expect(await page.getByRole('heading', { name: SAMPLE.businessA.name }).count()).toBe(1)
  expect(await seriousFindings(page)).toEqual([])
})

// Each name strains its layout in another way: several long words, two scripts, or 21 letters
// without a space to break at.
test.each([
  ['poster', { words: 'stack' }, SAMPLE.businessA.name],
  ['poster', { words: 'steps' }, 'سالن زیبایی و آکادمی تخصصی عروس شهرزاد'],
  ['poster', { words: 'vertical' }, 'Golden Scissors BARBERSHOP'],
  ['compose', { layout: 'sign' }, 'Nailsbyniloofarstudio'],
])('%s with %j shows all of the name %s', async (key, options, name) => {
  panel.store.put(workspaces, { ...panel.store.linked(workspaces, SAMPLE.businessA.id), name })
  const page = await visitWearing({ key, settings: { [key]: { options } } })
  const lines = await page.locator('h1 bdi').evaluateAll(async (words) => {
    // Widths measured before the fonts have loaded would belong to the fallback font.
    await document.fonts.ready
    return words.map((word) => word.getBoundingClientRect()).map(({ left, right }) => [left, right])
  })
  // Without this, a heading with no words would pass the check below, as it has no edges to
  // compare.
  expect(lines).not.toEqual([])
  // The turned word's box is as thick as its font is tall, which is more than its letters.
  const edges = lines.slice('words' in options && options.words === 'vertical' ? 1 : 0).flat()
  // A word from -3 to 200 leaves its -3 in the list and fails. In the vertical layout the first
  // word is left out of the comparison.
  expect(edges.filter((edge) => edge < 0 || edge > PHONE.width)).toEqual([])
})

test('an album that lacks its photos gives way to the plain layout', async () => {
  const stored = onlinePageOf(panel.store, SAMPLE.businessA.id)!
  panel.store.put(onlinePages, { ...stored, galleryImages: stored.galleryImages.slice(0, 3) })
  const page = await visitWearing({ key: 'gallery' })
  // One picture in the cover and the three remaining photos in the gallery section: the plain
  // layout in place of the album.
  expect([await page.locator('.cover img').count(), await page.locator('.gallery img').count()]).toEqual([1, 3])
})

test("without a main photo its place holds the look's art, as the panel says", async () => {
  const stored = onlinePageOf(panel.store, SAMPLE.businessA.id)!
  panel.store.put(onlinePages, { ...stored, heroImage: null })
  const page = await visitWearing({ key: 'compose' })
  expect(await page.locator('.cover > *').getAttribute('data-slot')).toBe('page-placeholder-art')
})

test('the page follows the order, the hidden sections, the featured services and the extras of its look', async () => {
  // Set before the visit, because the greeting expected below belongs to the days around Yalda.
  await panel.control.setClock('2026-12-20T11:00:00+03:30')
  const page = await visitWearing({
    key: 'howz',
    sections: { order: ['hours', 'about'], hidden: ['reviews', 'team', 'map'] },
    featured: [SERVICES.pedicure.id, SERVICES.updo.id, SERVICES.haircut.id],
    seasonal: true,
    hideBranding: true,
  })
  const headings = (level: number) => page.getByRole('heading', { level }).allTextContents()
  // The order names only two sections, yet the others still appear: the gallery even stands
  // between the hours and the text about the business. The three hidden ones are missing.
  const shown = ['ساعات کاری', 'نمونه‌کارها', 'درباره ما', 'خدمات', 'راه‌های تماس', 'قوانین مجموعه']
  expect(await headings(2)).toEqual(shown)
  // The text of a heading joins name and badge without a space. The third service has no badge,
  // and the featured updo is not among these three.
  expect((await headings(3)).slice(0, 3)).toEqual(['پدیکورمحبوب', 'کوتاهی مومحبوب', SERVICES.blowDry.name])
  expect(await page.getByText('یلدایتان خوش').count()).toBe(1)
  expect(await page.getByText('ساخته‌شده با ورلا').count()).toBe(0)
})
