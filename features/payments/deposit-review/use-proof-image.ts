/*
 * Loads a receipt's photo as a blob and exposes it as an object URL with a loading, ready or
 * failed status.
 */
import { useEffect, useState } from 'react'
import { depositsApi } from '../deposits-api'

type ProofImage = { status: 'loading' | 'failed' } | { status: 'ready'; url: string }

/** The image needs the bearer token, which an `<img>` cannot send: it is fetched, and shown from an object URL. */
export function useProofImage(workspaceId: string, depositId: string, proofId: string) {
  const [image, setImage] = useState<ProofImage>({ status: 'loading' })
  // Its value is never shown; raising it reruns the effect, which is how `retry` fetches again.
  const [tries, setTries] = useState(0)

  useEffect(() => {
    const request = new AbortController()
    let url: string | undefined
    setImage({ status: 'loading' })
    depositsApi.getProofFileBlob(workspaceId, depositId, proofId, request.signal).then(
      (file) => {
        // Cleanup has already run by then, so a URL made here would never be revoked and would
        // hold the blob in memory.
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
  }, [workspaceId, depositId, proofId, tries])

  return { image, retry: () => setTries(tries + 1), markBroken: () => setImage({ status: 'failed' }) }
}
