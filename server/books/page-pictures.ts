/*
 * Takes a picture from upload ticket to its place on the page, and removes it when it is replaced
 * or taken off. `issueUploadTicket` records an awaited picture and returns its address; once its
 * state has moved on, the setters can mark it shown and write its key to the page. Each picture
 * lives in two places, a record and a blob, which `dropPicture` removes together.
 */
import { GALLERY_MAX, type ImageUploadTicket, LOGO_TYPES, PHOTO_TYPES } from '@/features/public-page/workspace-online'
import { refuse } from '../platform/answers'
import { DAY, MINUTE, SECOND } from '../platform/clock'
import { newId } from '../platform/ids'
import type { PublicContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { hashOf, newSecret } from '../platform/tokens'
import { type OnlinePage, onlinePages, type PicturePlace, pagePictures } from '../records/online-pages'

const PICTURE_COPY = {
  wrongType: 'این نوع عکس پذیرفته نمی‌شود.',
  galleryFull: 'گالری حداکثر ۲۰ عکس دارد.',
  notUploaded: 'این عکس هنوز آپلود نشده است.',
  inGallery: 'این عکس قبلاً در گالری وجود دارد.',
  missing: 'این عکس پیدا نشد.',
}

const TICKET_LIFE = 15 * MINUTE

type Page = Stored<OnlinePage>

export const pictureKeyOf = (place: PicturePlace, id: string, extension: string) =>
  `pictures/${place}/${id}.${extension}`

/**
 * Checked for the ticket and again on adding, because tickets reserve no place: with one place
 * left, two can be issued, and the second picture is refused when added.
 */
function keepRoomInGallery({ galleryImages }: Page) {
  if (galleryImages.length >= GALLERY_MAX) refuse(400, 'GALLERY_LIMIT_REACHED', PICTURE_COPY.galleryFull)
}

/** A signed address for one picture of this type. The key is ours: nothing of the file's name enters it. */
export function issueUploadTicket(
  { store, now, settings }: Pick<PublicContext, 'store' | 'now' | 'settings'>,
  page: Page,
  place: PicturePlace,
  contentType: string,
): ImageUploadTicket {
  const types = place === 'logo' ? LOGO_TYPES : PHOTO_TYPES
  if (!types.includes(contentType)) refuse(400, 'VALIDATION_ERROR', PICTURE_COPY.wrongType)
  if (place === 'gallery') keepRoomInGallery(page)
  const { workspaceId } = page
  // Each accepted ticket request clears this business's leftovers, uploaded or not, that were
  // never shown. A ticket issued at 10:00 runs out at 10:15, and its picture may go after 10:15
  // the next day.
  for (const { key, state, expiresAt } of store.list(pagePictures, { workspaceId })) {
    if (state !== 'shown' && expiresAt + DAY < now) dropPicture(store, workspaceId, key)
  }

  const id = newId()
  // 'image/png' gives the ending "png"; the type check above limits what can get here.
  const key = pictureKeyOf(place, id, contentType.replace('image/', ''))
  // Only the hash is stored, so the signature can't be read back from the record later.
  const signature = newSecret()
  const ticket = { state: 'awaited', signatureHash: hashOf(signature), expiresAt: now + TICKET_LIFE } as const
  store.put(pagePictures, { id, workspaceId, key, place, contentType, ...ticket })
  const query = new URLSearchParams({
    'X-Amz-Expires': String(TICKET_LIFE / SECOND),
    'X-Amz-SignedHeaders': 'content-type;host',
    'X-Amz-Signature': signature,
  })
  return { key, uploadUrl: `${settings.outsideOrigin}/${key}?${query}` }
}

/** Only what this business has uploaded for this place. */
function takeUploaded(store: Store, { workspaceId }: Page, place: PicturePlace, key: string) {
  const [picture] = store.list(pagePictures, { workspaceId, place, key })
  // A picture already shown passes too, so setting the same key again is no error.
  if (!picture || picture.state === 'awaited') refuse(400, 'VALIDATION_ERROR', PICTURE_COPY.notUploaded)
  store.put(pagePictures, { ...picture, state: 'shown' })
}

function dropPicture(store: Store, workspaceId: string, key: string | null) {
  // An empty key or one without a record is passed over quietly, so callers need not check for an
  // earlier picture.
  const [picture] = key ? store.list(pagePictures, { workspaceId, key }) : []
  if (!picture) return
  store.remove(pagePictures, picture.id)
  store.removeBlob(picture.key)
}

function refuseMissing(): never {
  refuse(404, 'IMAGE_NOT_FOUND', PICTURE_COPY.missing)
}

/** Null removes the main image. */
export function setHeroImage(store: Store, page: Page, key: string | null) {
  // The new picture is taken before the old one is dropped, so a refused key leaves the present
  // image in place.
  if (key !== null) takeUploaded(store, page, 'hero', key)
  else if (!page.heroImage) refuseMissing()
  // Without this comparison, setting the current key again would delete the very picture the page
  // keeps.
  if (page.heroImage !== key) dropPicture(store, page.workspaceId, page.heroImage)
  return store.put(onlinePages, { ...page, heroImage: key })
}

/** Null removes the logo; its colours go with it. */
export function setLogo(store: Store, page: Page, key: string | null, logoColors: string[] = []) {
  if (key !== null) takeUploaded(store, page, 'logo', key)
  else if (!page.logo) refuseMissing()
  if (page.logo !== key) dropPicture(store, page.workspaceId, page.logo)
  // A new logo sent without colours also clears the earlier ones, through the empty default.
  return store.put(onlinePages, { ...page, logo: key, logoColors })
}

export function addGalleryImage(store: Store, page: Page, key: string) {
  // `takeUploaded` would accept a picture that is already shown, so repeats have to be caught
  // here.
  if (page.galleryImages.includes(key)) refuse(400, 'IMAGE_ALREADY_EXISTS', PICTURE_COPY.inGallery)
  keepRoomInGallery(page)
  takeUploaded(store, page, 'gallery', key)
  return store.put(onlinePages, { ...page, galleryImages: [...page.galleryImages, key] })
}

export function removeGalleryImage(store: Store, page: Page, key: string) {
  // `dropPicture` does not look at the place, so this check keeps a hero or logo key from being
  // deleted through the gallery.
  if (!page.galleryImages.includes(key)) refuseMissing()
  dropPicture(store, page.workspaceId, key)
  return store.put(onlinePages, { ...page, galleryImages: page.galleryImages.filter((other) => other !== key) })
}
