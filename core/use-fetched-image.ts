import { useEffect, useState } from 'react'

type FetchedImage = { status: 'loading' | 'failed' } | { status: 'ready'; url: string }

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
    read(...ids, request.signal).then(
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
