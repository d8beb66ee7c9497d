/*
 * Takes in the bytes of a picture and serves them again under the same key. An upload needs an
 * existing `pagePictures` record, which holds the hash of its signature, the agreed type, the
 * expiry and the state. PUT checks the request against that record, then the bytes against the
 * type, and only then stores; GET reads the blob alone and never looks at the record.
 */
import { z } from 'zod'
import type { PlainAnswer } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { hashOf } from '../platform/tokens'
import { pagePictures } from '../records/online-pages'

const PICTURE = '/pictures/:place/:file'
/**
 * Upload and download both build the key here, and it must equal the `key` of the picture's
 * record.
 */
const keyOf = ({ place, file }: { place: string; file: string }) => `pictures/${place}/${file}`

const JPEG_START = /^ffd8ff/

/** How each type's first bytes read in hex. */
const FILE_STARTS: Record<string, RegExp> = {
  'image/jpeg': JPEG_START,
  'image/jpg': JPEG_START,
  'image/png': /^89504e47/,
  'image/gif': /^47494638/,
  'image/webp': /^52494646.{8}57454250/,
}

const storageError = (status: number, code: string, message: string): PlainAnswer => ({
  status,
  headers: { 'Content-Type': 'application/xml' },
  body: `<?xml version="1.0" encoding="UTF-8"?><Error><Code>${code}</Code><Message>${message}</Message></Error>`,
})

/** The object storage of the public pages' pictures. It answers as S3-compatible storage does, not in envelopes. */
export const pictureStorageArea: Area = {
  routes: [],
  outsideRoutes: [
    route(
      `PUT ${PICTURE}`,
      { need: 'public', upload: true, query: z.object({ 'X-Amz-Signature': z.string().default('') }) },
      ({ store, now, params, query, bytes, header }) => {
        const [picture] = store.list(pagePictures, { key: keyOf(params) })
        // Without a record the left side is undefined and equals no hash, so an unknown key and a
        // wrong signature get the same answer.
        if (
          picture?.signatureHash !== hashOf(query['X-Amz-Signature']) ||
          picture.contentType !== header('Content-Type')
        ) {
          return storageError(403, 'SignatureDoesNotMatch', 'The signature does not fit this request.')
        }
        // A picture that is stored but not yet shown can be uploaded again until it expires; the
        // moment of expiry itself is already too late.
        if (picture.expiresAt <= now || picture.state === 'shown') {
          return storageError(403, 'AccessDenied', 'This address has expired.')
        }
        // Twelve bytes make 24 hex characters, just what the longest pattern (webp, 8 + 8 + 8)
        // needs. A type missing from the table gives undefined and is refused too.
        if (!FILE_STARTS[picture.contentType]?.test(Buffer.from(bytes.subarray(0, 12)).toString('hex'))) {
          return storageError(400, 'InvalidArgument', 'The bytes are not of the signed type.')
        }
        // The blob goes in before the state changes, so a record is not marked stored ahead of its
        // bytes.
        store.putBlob(picture.key, picture.contentType, bytes)
        store.put(pagePictures, { ...picture, state: 'stored' })
        return { status: 200, headers: {}, body: '' }
      },
    ),

    route(`GET ${PICTURE}`, { need: 'public' }, ({ store, params }) => {
      const blob = store.getBlob(keyOf(params))
      if (!blob) return storageError(404, 'NoSuchKey', 'Nothing is stored under this key.')
      const headers = {
        'Content-Type': blob.type,
        'X-Content-Type-Options': 'nosniff',
        // A picture that changes gets a new key.
        'Cache-Control': 'public, max-age=31536000, immutable',
      }
      return { status: 200, headers, body: blob.bytes }
    }),
  ],
}
