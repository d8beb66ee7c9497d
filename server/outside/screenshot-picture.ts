import { crc32, deflateSync } from 'node:zlib'

const WIDTH = 480
const HEIGHT = 320
const PNG_SIGNATURE = Buffer.from('89504e470d0a1a0a', 'hex')
/** Eight bits a channel, RGB, and the format's defaults for the rest. */
const PNG_LAYOUT = Buffer.from([8, 2, 0, 0, 0])

type Box = [x: number, y: number, width: number, height: number, colour: string]

const rowAt = (y: number, statusColour: string): Box[] => [
  [24, y, 432, 64, 'ffffff'],
  [404, y + 14, 36, 36, 'd4e6ee'],
  [252, y + 16, 136, 12, '4d5a62'],
  [180, y + 38, 208, 10, 'dde3e7'],
  [40, y + 22, 72, 20, statusColour],
]

/** Painted in this order. */
const BOXES: Box[] = [
  [0, 0, WIDTH, HEIGHT, 'f4f7f9'],
  [0, 0, WIDTH, 56, '082938'],
  [320, 20, 136, 16, 'fffaf3'],
  ...rowAt(80, '7ad59c'),
  ...rowAt(156, 'ffa09c'),
  ...rowAt(232, '7ad59c'),
]

function chunk(type: string, data: Buffer) {
  const named = Buffer.concat([Buffer.from(type), data])
  return Buffer.concat([uint32(data.length), named, uint32(crc32(named))])
}

function uint32(value: number) {
  const bytes = Buffer.alloc(4)
  bytes.writeUInt32BE(value)
  return bytes
}

/** The outline of a list with one failed row, as somebody would attach it to a support request. */
export function screenshotPicture() {
  // Every line starts with the byte that names its filter; 0 is none.
  const lineBytes = 1 + WIDTH * 3
  const pixels = Buffer.alloc(lineBytes * HEIGHT)
  for (const [x, y, width, height, colour] of BOXES) {
    for (let line = y; line < y + height; line++) {
      const start = line * lineBytes + 1 + x * 3
      pixels.fill(colour, start, start + width * 3, 'hex')
    }
  }
  const content = Buffer.concat([
    PNG_SIGNATURE,
    chunk('IHDR', Buffer.concat([uint32(WIDTH), uint32(HEIGHT), PNG_LAYOUT])),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ])
  return { mime: 'image/png', width: WIDTH, height: HEIGHT, content } as const
}
