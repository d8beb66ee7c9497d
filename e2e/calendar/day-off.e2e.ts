import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const TOMORROW = '1405-08-19'
const { id } = SAMPLE.businessA

test.each([PHONE, DESKTOP])('at $width px a day off is grey, and whoever books on it is warned', async (device) => {
  const page = await panel.open('/tools', device)
  const dayOff = { entityType: 'workspace', entityId: id, workspaceId: id, format: 'block', period: 'once' }
  await (await panel.api())('POST /working-hours', {
    ...dayOff,
    date: TOMORROW,
    startTime: '00:00',
    endTime: '23:59',
  })

  await page.goto(`/calendar?date=${TOMORROW}`)
  const grey = page.locator('.fc-event-unavailable')
  await expect.poll(() => grey.evaluateAll((parts) => parts.map((part) => part.style.height))).toEqual(['100%'])

  await page.getByRole('button', { name: 'ثبت نوبت' }).last().click()
  await expect.poll(() => addressOf(page)).toBe(`/appointments/new?date=${TOMORROW}`)
  await page.getByText('مجموعه در این زمان تعطیل است.').waitFor()

  await page.goBack()
  await page.locator(`[data-day="${TOMORROW}"] .paper-slot[value="19:00"]`).click()
  await expect.poll(() => toastsOf(page)).toEqual(['این زمان خارج از ساعات کاری مجموعه است'])
  await button(page, 'بازگشت').first().waitFor()
})
