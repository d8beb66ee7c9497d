/*
 * Reads and changes a workspace's public page over the API and takes picked pictures through their
 * upload. A picture needs three steps in order: a ticket is asked for, the bytes go to the
 * ticket's address, and the key from the ticket is confirmed. Several writes go through `checked`,
 * which settles a lost answer by reading the record again and looking there for the result. Two
 * pieces of state outside this module matter: the queue of theme writes, which `get` waits for,
 * and the note of an unsure photo, which a repeated gallery upload consults first.
 */
import { apiClient, type RequestConfig } from '@/core/api/api-client'
import { readList, readText, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { STORAGE_URL } from '@/core/build-flags'
import { AppError, errorCodeOf, statusOf } from '@/core/errors/app-error'
import { handleError } from '@/core/errors/error-message'
import { logger } from '@/core/logger'
import { isUnanswered, orAsStored } from '@/core/lost-answers'
import { sameJson } from '@/core/same-json'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { CLIENT_COPY } from './client/client-copy'
import { KNOWN_FAILURES, NOT_SET_UP, passOn, UNANNOUNCED, wording } from './client/known-failures'
import { putToPresignedUrl } from './client/put-to-presigned-url'
import { themeWritesSettled } from './client/theme-write-queue'
import { forgetUnsurePhoto, noteUnsurePhoto, unsureKeyOf } from './client/unsure-photo'
import {
  type ImageUploadTicket,
  LOGO_COLORS_MAX,
  LOGO_TYPES,
  type PageBrand,
  type PagePreviewToken,
  type PageThemeNeighbors,
  PHOTO_TYPES,
  type WorkspaceOnline,
  type WorkspaceOnlineTheme,
  type WorkspaceOnlineUpdate,
} from './workspace-online'

export const ALREADY_ENROLLED = 'WORKSPACE_ONLINE_ALREADY_EXISTS'

/**
 * A body may be missing altogether, so these answers are read with `?.`, and `required` guards the
 * part a caller depends on.
 */
type PageAnswer = { workspaceOnline?: WorkspaceOnline } | undefined
type ThemeAnswer = { theme?: WorkspaceOnlineTheme } | undefined
type GalleryAnswer = { gallery?: string[] } | undefined

const pagePath = (workspaceId: string) => restPath`/workspace/workspaces/${workspaceId}/online`

/**
 * `more` is spread last, so a caller can add to the defaults of `UNANNOUNCED` or override them.
 */
const post = <Answer>(workspaceId: string, path: string, body: object, more?: RequestConfig) =>
  apiClient.post<Answer>(pagePath(workspaceId) + path, body, { ...UNANNOUNCED, ...more })

const remove = <Answer>(workspaceId: string, path: string) =>
  apiClient.delete<Answer>(pagePath(workspaceId) + path, UNANNOUNCED)

/**
 * An answer without a page becomes null, while a refused request still throws.
 */
const readRecord = async (workspaceId: string) =>
  (await apiClient.get<PageAnswer>(pagePath(workspaceId)))?.workspaceOnline ?? null

/** A write whose answer, if it is lost, `findIn` takes from the stored record. */
const checked = <Answer>(
  workspaceId: string,
  write: Promise<Answer>,
  findIn: (page: WorkspaceOnline) => NoInfer<Answer> | false,
) =>
  orAsStored(write, async () => {
    // A missing page gives null and a page without the change gives false. Only a page on which
    // `findIn` recognises the change yields something truthy.
    const page = await readRecord(workspaceId)
    return page && findIn(page)
  })

/** A stored picture is its key, or an address that holds it. */
const isPicture = (stored: string | null | undefined, key: string) => stored?.includes(key) === true

const holdsPhoto = (gallery: string[], key: string) => gallery.some((photo) => isPicture(photo, key))

/**
 * Compares just the fields that were sent, so a colleague's change to another field does not hide
 * that this write arrived. An empty update matches every page.
 */
const holdsFields = (page: WorkspaceOnline, fields: WorkspaceOnlineUpdate) =>
  Object.entries(fields).every(([name, value]) => sameJson(page[name as keyof WorkspaceOnlineUpdate], value))

/**
 * Status and code must both match, so a 402 or 409 with another code counts as a different
 * failure.
 */
const isFailure = (error: unknown, status: number, code: string) =>
  statusOf(error) === status && errorCodeOf(error) === code

const themeOf = (answer: ThemeAnswer) => required(answer?.theme, CLIENT_COPY.notSaved)

/**
 * The request and the check for a theme both run inside the callback, so `wording` sees a refusal
 * as well as an answer that lacks its theme.
 */
const postTheme = (workspaceId: string, path: string, body: object, more?: RequestConfig) =>
  wording(KNOWN_FAILURES.theme, async () => themeOf(await post(workspaceId, path, body, more)))

/** The draft of a look is shown by its editor alone, which saves it every second. */
const UNSEEN = { _changesNothing: true }

/**
 * The write is already under way when it is passed in. A match in the record is wrapped as `{
 * theme }`, the shape of a real answer, so `themeOf` can unwrap either one and callers get the
 * whole theme.
 */
const writeBrand = (workspaceId: string, write: Promise<ThemeAnswer>, isStored: (brand: PageBrand) => boolean) =>
  checked(workspaceId, write, ({ theme }) => isStored(theme.brand) && { theme }).then(themeOf)

/**
 * The names double as path segments: `hero` asks at `/hero/upload-url`. A GIF is accepted for the
 * main image and the gallery but not for the logo, whose list lacks `image/gif`.
 */
const PICTURES = {
  hero: { types: PHOTO_TYPES, wrongType: CLIENT_COPY.photoType, known: KNOWN_FAILURES.heroTicket },
  gallery: { types: PHOTO_TYPES, wrongType: CLIENT_COPY.photoType, known: KNOWN_FAILURES.galleryTicket },
  logo: { types: LOGO_TYPES, wrongType: CLIENT_COPY.logoType, known: KNOWN_FAILURES.theme },
}

const ticketFor = (picture: keyof typeof PICTURES) => async (workspaceId: string, file: File) => {
  const { types, wrongType, known } = PICTURES[picture]
  // Checked before anything is sent and outside `wording`, so the text reaches the caller as it
  // stands. A GIF picked as a logo rejects with `CLIENT_COPY.logoType`, and so does a file whose
  // type is empty.
  if (!types.includes(file.type)) throw new Error(wrongType)
  const body = { fileName: file.name, contentType: file.type }
  return wording(known, () => post<ImageUploadTicket>(workspaceId, `/${picture}/upload-url`, body, UNSEEN))
}

/** A failure that this client knows is a plain error with its Persian text, and no toast has told of it. */
export const workspaceOnlineApi = {
  /** Null while the workspace has no public page. */
  get: (workspaceId: string) =>
    reported(async (): Promise<WorkspaceOnline | null> => {
      // Without this wait, the record could be read before a theme write still in progress and
      // show the look from before it.
      await themeWritesSettled(workspaceId)
      try {
        // The `await` is needed: a promise returned bare would reject outside this `try`, and the
        // 402 below would not be caught.
        return await readRecord(workspaceId)
      } catch (error) {
        if (isFailure(error, 402, NOT_SET_UP)) return null
        throw error
      }
    }),

  async enroll(workspaceId: string) {
    try {
      return required((await post<PageAnswer>(workspaceId, '/enroll', {}))?.workspaceOnline, CLIENT_COPY.notOpened)
    } catch (error) {
      // Only this conflict becomes an `AppError`. It keeps its code and status, so a caller can
      // tell a page that already exists from other failures, which go through `passOn`.
      if (!isFailure(error, 409, ALREADY_ENROLLED)) return passOn(error)
      throw new AppError(CLIENT_COPY.alreadyEnrolled, { code: ALREADY_ENROLLED, statusCode: 409 })
    }
  },

  update: (workspaceId: string, body: WorkspaceOnlineUpdate) =>
    wording(KNOWN_FAILURES.update, async () => {
      const write = post<PageAnswer>(workspaceId, '', body)
      // If the answer to `{ slug: 'salon' }` is lost and the record now has that slug, the record
      // itself stands in as the answer.
      const answer = await checked(workspaceId, write, (page) => holdsFields(page, body) && { workspaceOnline: page })
      return required(answer?.workspaceOnline, CLIENT_COPY.notSaved)
    }),

  /** Whether the slug is free. */
  checkSlug: (workspaceId: string, slug: string) =>
    reported(async () => {
      const path = `${pagePath(workspaceId)}/check-slug`
      return (await apiClient.get<{ available: boolean }>(path, { params: { slug } })).available
    }),

  getHeroUploadUrl: ticketFor('hero'),

  confirmHeroUpload: (workspaceId: string, imageKey: string) =>
    wording(KNOWN_FAILURES.confirmHero, () => {
      const write = post<Pick<WorkspaceOnline, 'heroImage'>>(workspaceId, '/hero/confirm', { imageKey })
      return checked(workspaceId, write, ({ heroImage }) => isPicture(heroImage, imageKey) && { heroImage })
    }),

  deleteHeroImage: (workspaceId: string) =>
    wording(KNOWN_FAILURES.deleteHero, async () => {
      // An empty `heroImage` in the record is the proof that the deletion arrived. The result is
      // dropped, so callers learn of success or failure and nothing more.
      await checked(workspaceId, remove<unknown>(workspaceId, '/hero'), ({ heroImage }) => !heroImage)
    }),

  getGalleryUploadUrl: ticketFor('gallery'),

  confirmGalleryUpload: (workspaceId: string, imageKey: string) =>
    wording(KNOWN_FAILURES.confirmPhoto, async () => {
      const write = post<GalleryAnswer>(workspaceId, '/gallery/confirm', { imageKey })
      // The record calls the list `galleryImages` and the answer calls it `gallery`, hence the
      // renaming. A record without a list counts as an empty gallery, which cannot hold the photo.
      const answer = await checked(
        workspaceId,
        write,
        ({ galleryImages: gallery = [] }) => holdsPhoto(gallery, imageKey) && { gallery },
      )
      // Other fields of the answer are kept, but a missing gallery is a failure.
      return { ...answer, gallery: required(answer?.gallery, CLIENT_COPY.notSaved) }
    }),

  getGallery: (workspaceId: string) =>
    wording(KNOWN_FAILURES.gallery, async () =>
      readList((await apiClient.get<GalleryAnswer>(`${pagePath(workspaceId)}/gallery`))?.gallery),
    ),

  /** Resolves with the photos that are left. */
  deleteGalleryImage: (workspaceId: string, imageKey: string) =>
    wording(KNOWN_FAILURES.deletePhoto, async () => {
      const write = remove<GalleryAnswer>(workspaceId, restPath`/gallery/${imageKey}`)
      // Here absence is the proof: the key must be gone from the record. A record without a list
      // therefore counts as deleted and gives an empty gallery.
      const answer = await checked(
        workspaceId,
        write,
        ({ galleryImages: gallery = [] }) => !holdsPhoto(gallery, imageKey) && { gallery },
      )
      return required(answer?.gallery, CLIENT_COPY.notSaved)
    }),

  saveThemeDraft: (workspaceId: string, config: PageThemeConfig) =>
    postTheme(workspaceId, '/theme/draft', { config }, UNSEEN),

  discardThemeDraft: (workspaceId: string) =>
    wording(KNOWN_FAILURES.theme, async () => themeOf(await remove(workspaceId, '/theme/draft'))),

  publishTheme: (workspaceId: string, config: PageThemeConfig) =>
    wording(KNOWN_FAILURES.theme, async () => {
      const write = post<ThemeAnswer>(workspaceId, '/theme/publish', { config })
      // Publishing is recognised by two signs: no draft is left, and the published look equals the
      // sent one. Both looks are normalized first, because a stored look may differ in form from
      // the config that was sent.
      const isPublished = ({ draft, published }: WorkspaceOnlineTheme) =>
        !draft && sameJson(normalizePageThemeConfig(published), normalizePageThemeConfig(config))
      return themeOf(await checked(workspaceId, write, ({ theme }) => isPublished(theme) && { theme }))
    }),

  getThemeNeighbors: (workspaceId: string) =>
    wording(KNOWN_FAILURES.theme, async (): Promise<PageThemeNeighbors> => {
      const path = `${pagePath(workspaceId)}/theme/neighbors`
      const answer = await apiClient.get<Partial<PageThemeNeighbors> | undefined>(path)
      // A missing city becomes an empty string, so the result has both fields even when the answer
      // is empty.
      return { city: readText(answer?.city) ?? '', fingerprints: readList(answer?.fingerprints) }
    }),

  createPreviewToken: (workspaceId: string) =>
    wording(KNOWN_FAILURES.theme, () => post<PagePreviewToken>(workspaceId, '/theme/preview-token', {}, UNSEEN)),

  updateBrand: (workspaceId: string, body: Pick<PageBrand, 'tagline'>) =>
    wording(KNOWN_FAILURES.theme, () =>
      writeBrand(workspaceId, post(workspaceId, '/brand', body), ({ tagline = null }) => tagline === body.tagline),
    ),

  getLogoUploadUrl: ticketFor('logo'),

  confirmLogo: (workspaceId: string, imageKey: string, colors: string[]) =>
    wording(KNOWN_FAILURES.theme, () => {
      // Keeps the first `LOGO_COLORS_MAX` colours, so their order decides which are dropped: of
      // eight, the last two are not sent.
      const body = { imageKey, colors: colors.slice(0, LOGO_COLORS_MAX) }
      // After a lost answer the logo's key alone is looked for; the colours are not compared.
      return writeBrand(workspaceId, post(workspaceId, '/logo/confirm', body), ({ logo }) => isPicture(logo, imageKey))
    }),

  deleteLogo: (workspaceId: string) =>
    wording(KNOWN_FAILURES.deleteLogo, () =>
      writeBrand(workspaceId, remove(workspaceId, '/logo'), ({ logo }) => !logo),
    ),
}

/** The address of a stored picture. */
export function getImageUrl(key?: string | null) {
  if (!key) return null
  // A full address, as logos have, is returned unchanged. A key such as `hero/a.png` is put under
  // `STORAGE_URL`. Null, undefined and the empty string have already given null.
  return /^https?:\/\//.test(key) ? key : `${STORAGE_URL}/${key}`
}

/** Resolves with the key under which the bytes wait to be confirmed. */
async function store(ticket: Promise<ImageUploadTicket>, file: File) {
  // The key is handed on only after the bytes have been put, so a failed transfer rejects here and
  // nothing is confirmed.
  const { uploadUrl, key } = await ticket
  await putToPresignedUrl(uploadUrl, file)
  return key
}

/**
 * The return type `never` lets a `catch` that ends here keep the type of the successful result.
 * The same error is thrown again for the caller to show.
 */
function logAndPassOn(error: unknown): never {
  logger.warn('A photo was not uploaded', handleError(error))
  throw error
}

/**
 * The `catch` stands at the end of the chain, so a failed ticket, transfer or confirmation is
 * logged once, whichever step it was.
 */
export const uploadHeroImage = (workspaceId: string, file: File) =>
  store(workspaceOnlineApi.getHeroUploadUrl(workspaceId, file), file)
    .then((key) => workspaceOnlineApi.confirmHeroUpload(workspaceId, key))
    .catch(logAndPassOn)

/** The gallery, if an earlier try at this same photo has arrived after all. */
async function findEarlierUpload(workspaceId: string, file: File) {
  const key = await unsureKeyOf(workspaceId, file)
  if (!key) return null
  const gallery = await workspaceOnlineApi.getGallery(workspaceId)
  // Null means that the photo still has to be uploaded, either because no unsure key was noted for
  // this file or because the gallery does not hold that key.
  return holdsPhoto(gallery, key) ? { gallery } : null
}

async function addPhoto(workspaceId: string, file: File) {
  const key = await store(workspaceOnlineApi.getGalleryUploadUrl(workspaceId, file), file)
  // Only the confirmation is watched. A failure before it cannot have put the photo in the
  // gallery, but an unanswered confirmation may have, so its key is noted for the next try.
  return workspaceOnlineApi.confirmGalleryUpload(workspaceId, key).catch((error) => {
    if (isUnanswered(error)) noteUnsurePhoto({ workspaceId, file, key })
    throw error
  })
}

/** A second main image or logo takes the first one's place, but a photo that is tried again would be there twice. */
export async function uploadGalleryImage(workspaceId: string, file: File) {
  try {
    // The upload starts only when the search gives null. If the search itself fails, the whole try
    // fails, since uploading then could add the photo a second time.
    const answer = (await findEarlierUpload(workspaceId, file)) ?? (await addPhoto(workspaceId, file))
    // Reached only on success. After a failure the note stays, and the next try with the same file
    // can find it.
    forgetUnsurePhoto()
    return answer
  } catch (error) {
    logAndPassOn(error)
  }
}

/**
 * The colours travel with the confirmation, not with the ticket or the bytes.
 */
export const uploadLogo = (workspaceId: string, file: File, colors: string[]) =>
  store(workspaceOnlineApi.getLogoUploadUrl(workspaceId, file), file).then((key) =>
    workspaceOnlineApi.confirmLogo(workspaceId, key, colors),
  )
