const START = [0x1b, 0x40, 0x1b, 0x61, 0x01]
const BAND = [0x1d, 0x76, 0x30, 0x00]
const FEED = [0x1b, 0x64]
const CUT = [0x1d, 0x56, 0x42, 0x00]

/**
 * The dots of an ESC/POS raster job, row by row, true for black. It throws at any byte that is not in its place: a
 * real printer would feed metres of stray letters.
 */
export function readPrintJob(job: Uint8Array): boolean[][] {
  let at = 0
  const refuse = (what: string) => new Error(`print job: ${what} at byte ${at}`)

  function take(count: number) {
    if (at + count > job.length) throw refuse('ends too early')
    at += count
    return [...job.subarray(at - count, at)]
  }

  function skip(command: number[]) {
    const isThere = command.every((byte, index) => job[at + index] === byte)
    if (isThere) at += command.length
    return isThere
  }

  if (!skip(START)) throw refuse('no start')
  const rows: boolean[][] = []
  while (skip(BAND)) {
    const [widthLow = 0, widthHigh = 0, height = 0, heightHigh] = take(4)
    const bytesPerRow = widthLow + 256 * widthHigh
    if (height === 0 || heightHigh !== 0) throw refuse('a band of no or too many rows')
    if (rows[0] && rows[0].length !== bytesPerRow * 8) throw refuse('a band of another width')
    for (let row = 0; row < height; row++) {
      rows.push(take(bytesPerRow).flatMap((byte) => [7, 6, 5, 4, 3, 2, 1, 0].map((bit) => ((byte >> bit) & 1) === 1)))
    }
  }
  if (!skip(FEED)) throw refuse('no feed')
  take(1)
  skip(CUT)
  if (at !== job.length) throw refuse('stray bytes')
  return rows
}
