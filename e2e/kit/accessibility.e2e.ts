/*
 * Opens each gallery section twice, on a light phone and a dark desktop, and expects no serious
 * accessibility finding and no sideways overflow.
 */
import { readdirSync } from 'node:fs'
import { describe, expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()
/**
 * Read while the tests are collected, as describe.each needs its list then; the path is relative
 * to the working directory.
 */
const sections = readdirSync('gallery/sections').map((file) => file.replace('.tsx', ''))

describe.each(sections)('the samples of %s', (section) => {
  test.each([
    { ...PHONE, theme: 'light' as const },
    { ...DESKTOP, theme: 'dark' as const },
  ])('are accessible and fit at $width px, $theme', async (device) => {
    const page = await gallery.open(section, device)
    expect(await seriousFindings(page)).toEqual([])
    expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBeLessThanOrEqual(device.width)
  })
})
