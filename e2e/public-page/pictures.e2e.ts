/*
 * Drives the gallery and brand pages of the panel in a real browser, then compares what the page
 * shows with what the server's record holds. Most gallery tests take the page and the stored list
 * from `openGallery` and measure their results against that earlier list. Pictures go in through
 * `pick` or `pickAndCrop`, and `storedPicture` reads back the file that came out. Faults have to
 * be set before the click whose request they are meant to hit. The success toast or a changed
 * label marks the moment when the record may be read.
 */
import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { onlinePageOf, onlinePages } from '@/server/records/online-pages'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { swipe } from '../support/touch'
import { logoFile, photoFile, storedPicture } from './picture-files'

const panel = setUpPanel()
const BUILDER = '/settings/workspace-online'
const API = '/workspace/workspaces/:id/online'

type PickedFile = Awaited<ReturnType<typeof photoFile>>

/**
 * Reads the record anew at each call, so a check after an action has to call it again. The `!`
 * relies on business A having a public page.
 */
const stored = () => onlinePageOf(panel.store, SAMPLE.businessA.id)!
const toastShows = (page: Page, text: string) => expect.poll(() => toastsOf(page)).toContain(text)
const cropFrame = (page: Page) => page.getByRole('group', { name: 'کادر برش' })

async function pick(page: Page, opener: string, file: PickedFile) {
  // Listening starts before the click, because a chooser that opened first would be missed and the
  // wait would run into its timeout.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, opener).click()])
  await chooser.setFiles(file)
}

async function pickAndCrop(page: Page, opener: string, file: PickedFile) {
  await pick(page, opener, file)
  await button(page, 'برش و ذخیره').click()
}

describe('the gallery', () => {
  const tiles = (page: Page) => page.getByAltText(/^عکس .+ از /)
  // The space after the digit keeps this to the first photo: «عکس ۱ از» matches, «عکس ۱۰ از» does
  // not.
  const openPhoto = (page: Page) => button(page, /^عکس ۱ از/).click()

  // Waits for a tile before it returns, so later counts do not run against a list that is still
  // loading. The gallery therefore needs at least one photo.
  async function openGallery(visit = {}) {
    const page = await panel.open(`${BUILDER}/gallery`, visit)
    await tiles(page).first().waitFor()
    return { page, before: stored().galleryImages }
  }

  test('takes the part of a photo that a finger has moved into the frame, as a JPEG of 3:4', async () => {
    const { page, before } = await openGallery(PHONE)
    expect(await seriousFindings(page)).toEqual([])
    await pick(page, 'افزودن عکس', await photoFile(page))
    // A trial click presses nothing. It only waits until the frame is visible, still and able to
    // receive a click, so the accessibility check sees the finished dialog.
    await cropFrame(page).click({ trial: true })
    expect(await seriousFindings(page)).toEqual([])

    await page.getByLabel('بزرگ‌نمایی').fill('2')
    // Measured after zooming, since the swipe starts 5 px inside the frame's corner and ends 60 px
    // beyond its right edge: a frame 300 px wide gives a move of 355 px across and 235 px down.
    const { x, y, width } = (await cropFrame(page).boundingBox())!
    // Down as well: the sheet must not take that for a swipe.
    await swipe(page, { x: x + 5, y: y + 5 }, { x: x + width + 60, y: y + 240 })
    await button(page, 'برش و ذخیره').click()

    await toastShows(page, 'عکس به گالری اضافه شد')
    expect(await tiles(page).count()).toBe(before.length + 1)
    const photo = await storedPicture(tiles(page).last())
    expect(photo).toMatchObject({ type: 'image/jpeg', height: 450, corner: 'f00f' })
    // Three quarters of 450 is 337.5, which no whole width can meet. Two decimals allow a
    // difference below 0.005, so 337 (0.7489) and 338 (0.7511) both pass.
    expect(photo.width / photo.height).toBeCloseTo(3 / 4, 2)
  })

  test('stays as it was after a refused file, a cancelled crop and a storage that says no', async () => {
    const { page, before } = await openGallery()
    const photo = await photoFile(page)
    // The bytes are a good photo and only the declared type is wrong. The next file is the
    // reverse, an accepted type around bytes that are no picture, and so gets a different message.
    await pick(page, 'افزودن عکس', { ...photo, mimeType: 'image/bmp' })
    await toastShows(page, 'این فایل تصویر نیست. یک فایل JPEG، PNG، GIF یا WebP انتخاب کنید.')
    await pick(page, 'افزودن عکس', { ...photo, buffer: Buffer.from('no picture') })
    await toastShows(page, 'تصویر آماده نشد. دوباره امتحان کنید.')

    await pick(page, 'افزودن عکس', photo)
    // Read while the dialog is still open, because the image leaves the page together with it.
    const source = (await page.getByRole('dialog').locator('img').getAttribute('src'))!
    await button(page, 'انصراف').click()
    // Runs inside the page, so it can use only its argument and nothing from this scope. A fetch
    // that fails means that the address no longer leads to the picture.
    const isReleased = (address: string) =>
      fetch(address).then(
        () => false,
        () => true,
      )
    await expect.poll(() => page.evaluate(isReleased, source)).toBe(true)

    await panel.control.fault({ method: 'PUT', path: '/pictures/:place/:file', do: 'status', status: 403 })
    await pickAndCrop(page, 'افزودن عکس', photo)
    await toastShows(page, 'عکس آپلود نشد. دوباره امتحان کنید.')
    // The page and the record are checked separately, as either could have kept a photo whose
    // upload failed.
    expect(await tiles(page).count()).toBe(before.length)
    expect(stored().galleryImages).toEqual(before)
  })

  test('shows both photos when a replaced one cannot be deleted, and one after the next try', async () => {
    const { page, before } = await openGallery(PHONE)
    // Two DELETE requests are cut, and both must be used up by the first replacement, or the
    // second one below would fail as well.
    await panel.control.fault({ method: 'DELETE', path: `${API}/gallery/:key`, do: 'cut-before', times: 2 })
    await openPhoto(page)
    await pickAndCrop(page, 'جایگزینی عکس', await photoFile(page))
    await expect.poll(() => toastsOf(page)).toEqual(['عکس حذف نشد. دوباره امتحان کنید.'])
    expect(await tiles(page).count()).toBe(before.length + 1)

    await openPhoto(page)
    await pickAndCrop(page, 'جایگزینی عکس', await photoFile(page))
    await toastShows(page, 'عکس جایگزین شد')
    // The first replacement added a photo and deleted none, giving one more than before. The
    // second added one and deleted one, so the count stays there.
    expect(await tiles(page).count()).toBe(before.length + 1)
    expect(stored().galleryImages).not.toContain(before[0])
    // Zero means that the photo and crop dialogs have left no entries behind in the browser's
    // history.
    expect(await (await watchHistory(page)).overlayEntries()).toBe(0)
  })

  test('adds a photo once and deletes it for good, though the network leaves with each answer', async () => {
    const { page, before } = await openGallery()
    const photo = await photoFile(page)
    // The server does its work and only the answer is lost. With each GET cut as well, the page
    // cannot learn from a fresh read that the photo is already in the gallery.
    await panel.control.fault({ method: 'POST', path: `${API}/gallery/confirm`, do: 'cut-after' })
    await panel.control.fault({ method: 'DELETE', path: `${API}/gallery/:key`, do: 'cut-after', times: 2 })
    await panel.control.fault({ method: 'GET', path: API, do: 'cut-before', times: 'always' })
    await pickAndCrop(page, 'افزودن عکس', photo)
    await toastShows(page, 'عکس آپلود نشد. دوباره امتحان کنید.')
    // The same file again: the first attempt has already reached the record, so a second entry
    // would make the count below too high by one.
    await pickAndCrop(page, 'افزودن عکس', photo)
    await toastShows(page, 'عکس به گالری اضافه شد')
    expect([await tiles(page).count(), stored().galleryImages.length]).toEqual([before.length + 1, before.length + 1])

    await openPhoto(page)
    await button(page, 'حذف عکس').click()
    // Both buttons carry the same words, so the search is limited to the dialog. The locator is
    // used twice, which works only if the question stays open after the failed deletion.
    const confirm = button(page.getByRole('dialog', { name: 'این عکس حذف شود؟' }), 'حذف عکس')
    await confirm.click()
    await toastShows(page, 'عکس حذف نشد. دوباره امتحان کنید.')
    await confirm.click()
    await toastShows(page, 'عکس حذف شد')
    expect(await tiles(page).count()).toBe(before.length)
  })

  test('is counted right on the overview when an upload ends after its page was left', async () => {
    const page = await panel.open(BUILDER, PHONE)
    const row = page.getByRole('link', { name: 'گالری عکس‌ها' })
    await row.click()
    const history = await watchHistory(page)
    await panel.control.fault({ method: 'POST', path: `${API}/gallery/confirm`, do: 'hold' })
    await pickAndCrop(page, 'افزودن عکس', await photoFile(page))
    // The crop dialog has to be gone first, so that going back leaves the page and does not merely
    // close the dialog.
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await history.back()
    // Five while the confirmation is held, then six once the fault is lifted, with no reload in
    // between.
    await row.getByText('۵ عکس').waitFor()
    await panel.control.clearFaults()
    await row.getByText('۶ عکس').waitFor()
  })

  test('is full with the twentieth photo, and has room again after a deletion', async () => {
    // Fills the gallery up to 19, so that one upload makes it full: with 5 photos stored, 19 - 5 =
    // 14 keys are added, numbered 0 to 13.
    const filler = Array.from({ length: 19 - stored().galleryImages.length }, (_, at) => `pictures/gallery/${at}.jpg`)
    panel.store.put(onlinePages, { ...stored(), galleryImages: [...stored().galleryImages, ...filler] })
    const { page, before } = await openGallery()
    await pickAndCrop(page, 'افزودن عکس', await photoFile(page))
    await page.getByText('گالری پر است (۲۰ عکس). برای عکس تازه، یکی را حذف کنید.').waitFor()
    expect(await button(page, 'افزودن عکس').count()).toBe(0)

    await openPhoto(page)
    // A plain click and not `pick`, because the refusal comes before any file chooser opens. A
    // replacement adds the new photo before it deletes the old one, so a full gallery has no room
    // for it.
    await button(page, 'جایگزینی عکس').click()
    await toastShows(page, 'گالری حداکثر ۲۰ عکس دارد. اول عکسی را حذف کنید.')
    await openPhoto(page)
    await button(page, 'حذف عکس').click()
    await button(page.getByRole('dialog', { name: 'این عکس حذف شود؟' }), 'حذف عکس').click()
    await toastShows(page, 'عکس حذف شد')
    await button(page, 'افزودن عکس').waitFor()
    expect(stored().galleryImages).not.toContain(before[0])
  })
})

describe('the brand page', () => {
  // Looks only inside the dialog, as the page behind it has a button with the same label.
  const confirm = (page: Page, label: string) => button(page.getByRole('dialog'), label).click()

  test('keeps a logo transparent and lists its colours, which go with it', async () => {
    const page = await panel.open(`${BUILDER}/brand`)
    await pickAndCrop(page, 'جایگزینی لوگو', await logoFile(page))
    await toastShows(page, 'لوگو ذخیره شد')
    const swatches = page.getByRole('list', { name: 'رنگ‌های لوگو' }).getByRole('listitem')
    // Only the first digit of each colour is fixed, which leaves room for small shifts in shade.
    // The order of the two counts.
    expect(await swatches.allTextContents()).toEqual([expect.stringMatching(/^#c/), expect.stringMatching(/^#1/)])
    const logo = await storedPicture(page.getByAltText('لوگوی مجموعه'))
    // PNG matters here: a JPEG has no alpha channel and could not keep the logo transparent.
    expect(logo).toEqual({ type: 'image/png', width: 512, height: 512, corner: '0000' })
    expect(await seriousFindings(page)).toEqual([])

    await button(page, 'حذف لوگو').click()
    await confirm(page, 'حذف لوگو')
    await button(page, 'آپلود لوگو').waitFor()
    expect(await swatches.count()).toBe(0)
  })

  test('is where the main image’s address leads, and puts the placeholder art in place of a deleted image', async () => {
    const page = await panel.open(`${BUILDER}/hero`, PHONE)
    await button(page, 'حذف عکس').click()
    // The address can be read at once, since the button just clicked belongs to the brand page and
    // the redirect is over by then.
    expect(addressOf(page)).toBe(`${BUILDER}/brand`)
    await confirm(page, 'حذف عکس')
    await page.locator('[data-slot=page-placeholder-art]').waitFor()

    await pickAndCrop(page, 'آپلود عکس اصلی', await photoFile(page))
    await toastShows(page, 'عکس اصلی ذخیره شد')
    const hero = await storedPicture(page.getByAltText('عکس اصلی صفحه'))
    expect(hero).toEqual({ type: 'image/jpeg', width: 1200, height: 900, corner: '00ff' })
  })

  test('removes a tagline of blanks, says so when the network is gone, and guards it meanwhile', async () => {
    const page = await panel.open(`${BUILDER}/brand`)
    await page.getByLabel('شعار', { exact: true }).fill('   ')
    await panel.control.fault({ method: 'POST', path: `${API}/brand`, do: 'cut-before' })
    await button(page, 'ذخیره شعار').click()
    await expect.poll(async () => (await toastsOf(page)).length).toBe(1)
    // The failed save leaves the change unsaved, so the link opens a question instead of leaving.
    // Escape answers it by staying, and the blanks are still there to be saved again.
    await page.getByRole('link', { name: 'ظاهر صفحه' }).click()
    await page.getByRole('dialog').waitFor()
    await page.keyboard.press('Escape')

    await button(page, 'ذخیره شعار').click()
    await toastShows(page, 'شعار حذف شد')
    // Blanks are stored as null, not as an empty or blank string.
    expect(stored().tagline).toBeNull()
    // Waits for the button to become disabled, the sign that nothing is left to save.
    await button(page, 'ذخیره شعار').and(page.locator(':disabled')).waitFor()
  })

  test('tells a staff member who may change it, and asks the server nothing', async () => {
    const page = await panel.open(`${BUILDER}/brand`, { as: SAMPLE.staff })
    await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
    // Means something only after the wait above: before the page has rendered, the list of
    // requests would be empty anyway.
    expect(await panel.control.requests(`GET ${API}`)).toEqual([])
  })
})
