/*
 * Serves the built gallery from a local preview server and opens its sections in fresh browser
 * profiles. The server runs from before the file's first test until after its last, so the
 * returned functions work only in between.
 */
import { type PreviewServer, preview } from 'vite'
import { afterAll, beforeAll } from 'vitest'
import { type Device, setUpBrowser } from './browser'

/** Call at the top of a test file: `const gallery = setUpGallery()`, then `await gallery.open('forms', PHONE)`. */
export function setUpGallery() {
  const newPage = setUpBrowser()
  let host: PreviewServer

  beforeAll(async () => {
    host = await preview({
      configFile: false,
      appType: 'mpa',
      build: { outDir: '.cache/gallery' },
      preview: { port: 0, host: '127.0.0.1' },
    })
  })
  afterAll(() => host.close())

  const origin = () => new URL(host.resolvedUrls!.local[0]!).origin
  return {
    origin,
    async open(section: string, device?: Device) {
      const page = await newPage(origin(), device)
      await page.goto(`/gallery/?section=${section}`)
      await page.locator('[data-gallery-section]').first().waitFor()
      await page.evaluate(() => document.fonts.ready)
      return page
    },
  }
}
