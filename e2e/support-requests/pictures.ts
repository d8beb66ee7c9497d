import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { onTestFinished } from 'vitest'

/** An Exif segment with one entry: orientation 6, "turn a quarter clockwise". */
const TURNED_EXIF = Buffer.from('ffe100224578696600004d4d002a00000008000101120003000000010006000000000000', 'hex')

const bytesOf = (dataUrl: string) => Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64')

/** Playwright takes many seconds to hand a page megabytes from memory, and none for a path. */
function fileOf(name: string, bytes: Buffer) {
  const folder = mkdtempSync(join(tmpdir(), 'support-picture-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  writeFileSync(join(folder, name), bytes)
  return join(folder, name)
}

export const pdfFile = () => fileOf('bill.pdf', Buffer.from('%PDF'))

/**
 * 12 megapixels, red on the left and blue on the right, too grainy to meet the budget by quality alone.
 * `turned` has the same pixels as a phone stores them when it is held upright: the left edge is the top.
 */
export async function largePhotos(page: Page) {
  const dataUrl = await page.evaluate(() => {
    const grain = new ImageData(1000, 750)
    for (let at = 0; at < grain.data.length; at++) grain.data[at] = at % 4 === 3 ? 255 : Math.random() * 256
    const small = new OffscreenCanvas(grain.width, grain.height)
    small.getContext('2d')!.putImageData(grain, 0, 0)
    const canvas = Object.assign(document.createElement('canvas'), { width: 4000, height: 3000 })
    const context = Object.assign(canvas.getContext('2d')!, { imageSmoothingEnabled: false })
    context.drawImage(small, 0, 0, 4000, 3000)
    Object.assign(context, { fillStyle: 'red' }).fillRect(0, 0, 200, 3000)
    Object.assign(context, { fillStyle: 'blue' }).fillRect(3800, 0, 200, 3000)
    return canvas.toDataURL('image/jpeg', 0.7)
  })
  const jpeg = bytesOf(dataUrl)
  return {
    photo: fileOf('photo.jpg', jpeg),
    turned: fileOf('turned.jpg', Buffer.concat([jpeg.subarray(0, 2), TURNED_EXIF, jpeg.subarray(2)])),
  }
}

/** 300 × 150, and nothing drawn on it. */
export async function transparentPng(page: Page) {
  const dataUrl = await page.evaluate(() => document.createElement('canvas').toDataURL('image/png'))
  return fileOf('empty.png', bytesOf(dataUrl))
}

/** Of every attachment on screen: its real size, and the colours at its top and bottom edge to the nearest corner. */
export const attachmentsOf = (page: Page) =>
  page.getByAltText('عکس پیوست').evaluateAll((images: HTMLImageElement[]) =>
    Promise.all(
      images.map(async (image) => {
        await image.decode()
        const { naturalWidth: width, naturalHeight: height } = image
        const context = new OffscreenCanvas(width, height).getContext('2d')!
        context.drawImage(image, 0, 0)
        const [top, bottom] = [5, height - 5].map((y) =>
          [...context.getImageData(width / 2, y, 1, 1).data.slice(0, 3)]
            .map((value) => (value > 127 ? 'f' : '0'))
            .join(''),
        )
        return { width, height, top, bottom }
      }),
    ),
  )
