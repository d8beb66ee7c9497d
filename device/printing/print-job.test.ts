/*
 * Checks the printer's byte format by taking finished jobs apart again, and the way from colour to
 * bits on a small picture.
 */
import { expect, test } from 'vitest'
import { packMonochrome, rasterJob, rgbaToGrey, toBase64 } from './print-job'

/** Takes a job apart by its own lengths, and fails on any byte too many or too few. */
function decode(job: Uint8Array) {
  // A copy that shrinks as parts are taken off its front; what remains after the last band is the
  // ending.
  const left = [...job]
  expect(left.splice(0, 5)).toEqual([0x1b, 0x40, 0x1b, 0x61, 1])
  const bands: number[] = []
  const bits: number[] = []
  while (left[0] === 0x1d) {
    const header = left.splice(0, 8)
    const rows = header[6] ?? 0
    expect(header).toEqual([0x1d, 0x76, 0x30, 0, 72, 0, rows, 0])
    bands.push(rows)
    bits.push(...left.splice(0, 72 * rows))
  }
  return { bands, bits, ending: left }
}

// 266 rows are one full band of 255 and a rest of 11; 510 are exactly two full bands, with no
// empty third.
test.each([
  [266, [255, 11]],
  [510, [255, 255]],
])('%i rows come back whole from bands of %j', (height, bands) => {
  // The pattern repeats every 251 bytes, out of step with the 72-byte rows, so a shifted or
  // swapped row shows.
  const bits = Array.from({ length: 72 * height }, (_, index) => index % 251)
  expect(decode(rasterJob(bits, 576, height))).toEqual({ bands, bits, ending: [0x1b, 0x64, 4, 0x1d, 0x56, 0x42, 0] })
  expect(decode(rasterJob(bits, 576, height, { cut: false, feedLines: 2 })).ending).toEqual([0x1b, 0x64, 2])
})

test('only dots darker than the threshold print, from the highest bit on, and nothing beyond the width', () => {
  const opaque = (grey: number) => [grey, grey, grey, 255]
  // 159 prints, 160 does not, and a fully transparent dot counts as white. With seven black dots
  // after them the bits are 10011111 and 11, padded to 0x9f and 0xc0.
  const row = [opaque(159), opaque(160), [0, 0, 0, 0], ...Array(7).fill(opaque(0))].flat()
  expect([...packMonochrome(rgbaToGrey([...row, ...row], 10, 2), 10, 2)]).toEqual([0x9f, 0xc0, 0x9f, 0xc0])
})

test('a job longer than one slice is encoded as a whole', () => {
  // 70,000 bytes take three slices of 32,768, the last one partly filled.
  const bytes = Uint8Array.from({ length: 70_000 }, (_, index) => index)
  expect(toBase64(bytes)).toBe(Buffer.from(bytes).toString('base64'))
})
