import { expect, test } from 'vitest'
import { PAGE_THEME_KEYS } from '@/features/public-page/page-theme-config'
import { SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel } from '../support/panel'

const panel = setUpPanel()

async function visitWearing(config: object) {
  const api = await panel.api()
  await api(`POST /workspace/workspaces/${SAMPLE.businessA.id}/online/theme/publish`, { config })
  const page = await panel.newTab({ ...PHONE, as: null })
  await page.goto(`/w/${SAMPLE.slug}`)
  await page.getByRole('heading', { name: SAMPLE.businessA.name }).waitFor()
  return page
}

test.each(PAGE_THEME_KEYS)('the %s theme can be read on a phone, with all its pictures', async (key) => {
  const page = await visitWearing({ key })
  await page.evaluate(() => Promise.all([...document.images].map((image) => image.decode())))
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(PHONE.width)
  expect(await seriousFindings(page)).toEqual([])
})

test('the page follows the order, the hidden sections, the featured services and the extras of its look', async () => {
  await panel.control.setClock('2026-12-20T11:00:00+03:30')
  const page = await visitWearing({
    key: 'howz',
    sections: { order: ['hours', 'about'], hidden: ['reviews', 'team', 'map'] },
    featured: [SERVICES.pedicure.id, SERVICES.updo.id, SERVICES.haircut.id],
    seasonal: true,
    hideBranding: true,
  })
  const headings = (level: number) => page.getByRole('heading', { level }).allTextContents()
  expect(await headings(2)).toEqual(['ساعات کاری', 'نمونه‌کارها', 'درباره ما', 'خدمات', 'راه‌های تماس'])
  expect((await headings(3)).slice(0, 3)).toEqual(['پدیکورمحبوب', 'کوتاهی مومحبوب', SERVICES.blowDry.name])
  expect(await page.getByText('یلدایتان خوش').count()).toBe(1)
  expect(await page.getByText('ساخته‌شده با ورلا').count()).toBe(0)
})
