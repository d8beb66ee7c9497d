import { useEffect, useState } from 'react'
import { decodePicture, drawPicture, encodeCanvas } from './picture-canvas'

type FetchedImage = { status: 'loading' | 'failed' } | { status: 'ready'; url: string }

const PIXELS = ['image/jpeg', 'image/png', 'image/webp', 'image/gif', 'image/avif']
const LONGEST_SIDE = 4096

/**
 * An object URL has the panel's origin. A drawing that holds a script would run there, with the session in its reach,
 * once somebody opens the picture in a tab of its own; so whatever is not plainly pixels is turned into pixels.
 */
async function asPixels(file: Blob): Promise<Blob> {
  if (PIXELS.includes(file.type)) return file
  const picture = await decodePicture(file)
  const canvas = drawPicture(picture, { maxSide: LONGEST_SIDE, type: 'image/png' })
  picture.release?.()
  return encodeCanvas(canvas, 'image/png')
}

/**
 * For an image that needs the bearer token, which an `<img>` cannot send: it is fetched, and shown from an object URL.
 * As with `useRead`, a new read follows the ids and not the function.
 */
export function useFetchedImage<Ids extends string[]>(
  read: (...args: NoInfer<[...Ids, AbortSignal]>) => Promise<Blob>,
  ...ids: Ids
) {
  const [image, setImage] = useState<FetchedImage>({ status: 'loading' })
  const [tries, setTries] = useState(0)

  useEffect(() => {
    const request = new AbortController()
    let url: string | undefined
    setImage({ status: 'loading' })
    read(...ids, request.signal)
      .then(asPixels)
      .then(
        (file) => {
          if (request.signal.aborted) return
          url = URL.createObjectURL(file)
          setImage({ status: 'ready', url })
        },
        () => request.signal.aborted || setImage({ status: 'failed' }),
      )
    return () => {
      request.abort()
      if (url) URL.revokeObjectURL(url)
    }
  }, [JSON.stringify(ids), tries])

  return { image, retry: () => setTries(tries + 1), markBroken: () => setImage({ status: 'failed' }) }
}
