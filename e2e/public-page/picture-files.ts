import type { Locator, Page } from 'playwright-core'

async function drawn(page: Page, name: string, mimeType: string, boxes: [string, number, number, number, number][]) {
  const dataUrl = await page.evaluate(
    ({ mimeType, boxes }) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 1200, height: 900 })
      const pen = canvas.getContext('2d')!
      for (const [fillStyle, ...box] of boxes) Object.assign(pen, { fillStyle }).fillRect(...box)
      return canvas.toDataURL(mimeType)
    },
    { mimeType, boxes },
  )
  return { name, mimeType, buffer: Buffer.from(dataUrl.split(',')[1]!, 'base64') }
}

/** 1200 × 900, red on the left and blue on the right. A PNG, so that an upload as JPEG has to convert it. */
export const photoFile = (page: Page) =>
  drawn(page, 'salon.png', 'image/png', [
    ['#f00', 0, 0, 600, 900],
    ['#00f', 600, 0, 600, 900],
  ])

/** Two colours in the middle of a transparent ground, the first more than the second. */
export const logoFile = (page: Page) =>
  drawn(page, 'logo.png', 'image/png', [
    ['#cc2266', 300, 225, 600, 300],
    ['#116688', 300, 525, 600, 150],
  ])

/** What the storage really holds for an image on screen: its type, its size and the RGBA of its last top pixel. */
export const storedPicture = (image: Locator) =>
  image.evaluate(async ({ src }: HTMLImageElement) => {
    const bytes = await (await fetch(src, { cache: 'no-store' })).blob()
    const bitmap = await createImageBitmap(bytes)
    const { width, height } = bitmap
    const pen = new OffscreenCanvas(width, height).getContext('2d')!
    pen.drawImage(bitmap, 0, 0)
    const corner = [...pen.getImageData(width - 1, 0, 1, 1).data].map((value) => (value > 127 ? 'f' : '0')).join('')
    return { type: bytes.type, width, height, corner }
  })
