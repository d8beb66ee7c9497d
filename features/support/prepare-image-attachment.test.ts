// The order of the attempts and the cleaning up. What the pixels come to is proved in e2e/support-requests.
import { expect, test, vi } from 'vitest'
import { formatAttachmentSize } from './image-attachment'
import { prepareImageAttachment } from './prepare-image-attachment'

/**
 * A File takes its size from its content, so an own property shadows it and lets one byte pass for
 * 30 MB.
 */
const photo = (name = 'a.jpg', type = 'image/jpeg', size = 1) =>
  Object.defineProperty(new File(['x'], name, { type }), 'size', { value: size })

/** A browser in which a photo of 4000 × 3000 encodes to `width × quality` bytes. */
function fakeBrowser() {
  const bitmap = { width: 4000, height: 3000, close: vi.fn() }
  vi.stubGlobal('createImageBitmap', async () => bitmap)
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({ fillRect() {}, drawImage() {} } as never)
  // Makes the size predictable: a canvas 1600 wide at quality 0.86 gives 1376 bytes.
  vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(function (
    this: HTMLCanvasElement,
    done,
    type,
    quality = 1,
  ) {
    done(new Blob(['x'.repeat(Math.round(this.width * quality))], { type }))
  })
  return bitmap
}

// The passes try widths 1600, 1280, 1024 and 819. A target of 800 is met by 1600 × 0.5; 799 needs
// the next width, where 1280 × 0.6 gives 768. The smallest result is 819 × 0.5, rounded to 410, so
// 409 cannot be met.
test.each([
  [1400, { width: 1600, height: 1200, bytes: 1376 }],
  [800, { width: 1600, bytes: 800 }],
  [799, { width: 1280, bytes: 768 }],
  [410, { width: 819, height: 614, bytes: 410 }],
  [409, { code: 'too_large' }],
])('a target of %i bytes gives %o, and the bitmap is released', async (targetBytes, outcome) => {
  const bitmap = fakeBrowser()
  expect(await prepareImageAttachment(photo(), { targetBytes }).catch((error) => error)).toMatchObject(outcome)
  expect(bitmap.close).toHaveBeenCalledOnce()
})

// The last column counts revoked object URLs. A file of exactly 30 × 1024 × 1024 bytes still
// reaches the decoder, while one byte more is refused before any URL is made.
test.each([
  [photo('a.jpg', 'application/pdf'), 'not_image', 0],
  [photo('a.jpg', 'image/jpeg', 31_457_281), 'too_large', 0],
  [photo('a.jpg', 'image/jpeg', 31_457_280), 'unreadable', 1],
  [photo('IMG_1.HEIC', ''), 'heic_unsupported', 1],
])('undecodable file %# fails as %s and leaves no object URL', async (file, code, addresses) => {
  // Without this function the decoder falls back to an Image with an object URL.
  vi.stubGlobal('createImageBitmap', undefined)
  vi.stubGlobal(
    'Image',
    class {
      decode = () => Promise.reject(new Error('no codec'))
    },
  )
  vi.spyOn(URL, 'createObjectURL').mockReturnValue('blob:a')
  const revoke = vi.spyOn(URL, 'revokeObjectURL').mockReturnValue()
  await expect(prepareImageAttachment(file)).rejects.toMatchObject({ code })
  expect(revoke).toHaveBeenCalledTimes(addresses)
})

// A megabyte counts as a million bytes here: 1,250,000 reads as 1.3.
test.each([
  [400, '۱ کیلوبایت'],
  [1_250_000, '۱٫۳ مگابایت'],
])('%i bytes read %s', (bytes, text) => expect(formatAttachmentSize(bytes)).toBe(text))
