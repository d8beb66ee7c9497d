// Reads, redraws and encodes a picture on the device. Each step throws when the browser cannot do it.

export interface Picture {
  source: CanvasImageSource
  width: number
  height: number
  release?: () => void
}

export interface PictureArea {
  x: number
  y: number
  width: number
  height: number
}

export type PictureType = 'image/jpeg' | 'image/png'

async function decodeAsBitmap(file: Blob): Promise<Picture> {
  // A phone stores its photo as the sensor lay, and notes in the metadata which way is up.
  const bitmap = await createImageBitmap(file, { imageOrientation: 'from-image' })
  return { source: bitmap, width: bitmap.width, height: bitmap.height, release: () => bitmap.close() }
}

export async function loadPicture(address: string): Promise<Picture> {
  const image = new Image()
  image.src = address
  await image.decode()
  return { source: image, width: image.naturalWidth, height: image.naturalHeight }
}

function decodeAsElement(file: Blob) {
  const address = URL.createObjectURL(file)
  return loadPicture(address).finally(() => URL.revokeObjectURL(address))
}

/** The upright picture of a file. Call its `release` when done. */
export const decodePicture = (file: Blob) => decodeAsBitmap(file).catch(() => decodeAsElement(file))

interface Drawing {
  /** A smaller picture is not enlarged. */
  maxSide: number
  /** What the canvas will be encoded as. */
  type: PictureType
  /** The whole picture by default. */
  area?: PictureArea
}

export function drawPicture(picture: Picture, { maxSide, type, area }: Drawing) {
  const { x, y, width, height } = area ?? { ...picture, x: 0, y: 0 }
  const canvas = document.createElement('canvas')
  const scale = Math.min(1, maxSide / Math.max(width, height))
  canvas.width = Math.max(1, Math.round(width * scale))
  canvas.height = Math.max(1, Math.round(height * scale))
  const context = canvas.getContext('2d')
  if (!context || width <= 0 || height <= 0) throw new Error('The picture cannot be drawn')
  if (type === 'image/jpeg') {
    // JPEG knows no transparency, and would make it black.
    context.fillStyle = '#ffffff'
    context.fillRect(0, 0, canvas.width, canvas.height)
  }
  context.imageSmoothingQuality = 'high'
  context.drawImage(picture.source, x, y, width, height, 0, 0, canvas.width, canvas.height)
  return canvas
}

export const encodeCanvas = (canvas: HTMLCanvasElement, type: PictureType, quality?: number) =>
  new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(
      (bytes) => (bytes ? resolve(bytes) : reject(new Error('The picture cannot be encoded'))),
      type,
      quality,
    ),
  )
