import { isRequestCanceled } from '@/core/errors/app-error'
import { logger } from '@/core/logger'
import { CLIENT_COPY } from './client-copy'

/** S3-compatible storage explains a refusal as XML. */
function reasonIn(body: string) {
  const xml = new DOMParser().parseFromString(body, 'application/xml')
  const [code, message] = ['Code', 'Message'].map((name) => xml.getElementsByTagName(name)[0])
  return code && message ? `${code.textContent}: ${message.textContent}` : null
}

/** Sends the bytes straight to the object storage: no token, no time limit. */
export async function putToPresignedUrl(uploadUrl: string, file: Blob) {
  const { origin, pathname, searchParams } = new URL(uploadUrl)
  const signedHeaders = searchParams.get('X-Amz-SignedHeaders') ?? ''
  const headers = /content-type/i.test(signedHeaders) ? { 'Content-Type': file.type } : undefined

  const response = await fetch(uploadUrl, { method: 'PUT', headers, body: file }).catch((error) => {
    throw new Error(isRequestCanceled(error) ? CLIENT_COPY.aborted : CLIENT_COPY.notSent)
  })
  if (response.ok) return

  const { status, statusText } = response
  const body = await response.text().catch(() => '')
  // Without the query, which holds the signature.
  logger.error('The storage refused an upload', { status, statusText, body, signedHeaders, url: origin + pathname })
  throw new Error(reasonIn(body) ?? CLIENT_COPY.storageRefused(status))
}
