/*
 * Serves the panel's side of a business's online page: enrolment, details, pictures, look and
 * preview links. Handlers stay thin: they fetch the enrolled page, hand the change to the books,
 * and answer with the record that comes back. Members may read, while every change, upload ticket
 * and preview link needs an admin. A look lives in two fields, draft and published, and a preview
 * link works through a stored pass that holds only the hash of its token.
 */
import { z } from 'zod'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { LOGO_COLORS_MAX, type PagePreviewToken, TAGLINE_MAX } from '@/features/public-page/workspace-online'
import {
  enrolledPageOf,
  enrolPage,
  isSlugFree,
  neighboursOf,
  pageAnswer,
  pageChanges,
  themeAnswer,
  updatePage,
} from '../books/online-page'
import { addGalleryImage, issueUploadTicket, removeGalleryImage, setHeroImage, setLogo } from '../books/page-pictures'
import { ok } from '../platform/answers'
import { HOUR, SECOND } from '../platform/clock'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import { hashOf, newSecret } from '../platform/tokens'
import { type OnlinePage, onlinePages, type PicturePlace, previewPasses } from '../records/online-pages'

const ONLINE_PAGE_COPY = { taglineLong: 'شعار حداکثر ۸۰ حرف است.' }

const PAGE = '/workspace/workspaces/:workspaceId/online'
const PREVIEW_LIFE = 2 * HOUR
/**
 * Counted in characters of the look's JSON, not in bytes.
 */
const LOOK_MAX_LENGTH = 20_000

/**
 * Only the key and the length are checked, and unknown fields are kept, so a look with newer
 * fields survives. The cast proves nothing about the rest: code that reads a look must not count
 * on its settings having been checked here.
 */
const lookBody = z.object({
  config: z
    .looseObject({ key: z.string() })
    .refine((config) => JSON.stringify(config).length <= LOOK_MAX_LENGTH)
    .transform((config) => config as unknown as PageThemeConfig),
})
const confirmBody = z.object({ imageKey: z.string() })
/**
 * Six hex digits in either case: #1A2b3c passes, #fff does not.
 */
const colorsField = z.array(z.string().regex(/^#[\da-f]{6}$/i)).max(LOGO_COLORS_MAX)

/**
 * Refuses when the business has not enrolled, so whatever follows it in a handler has a page to
 * work on.
 */
const pageOf = ({ store, workspace }: WorkspaceContext) => enrolledPageOf(store, workspace.id)

const okPage = ({ store, settings }: WorkspaceContext, page: Stored<OnlinePage>) =>
  ok({ workspaceOnline: pageAnswer(store, settings, page) })

const okTheme = ({ settings }: WorkspaceContext, page: Stored<OnlinePage>) => ok({ theme: themeAnswer(settings, page) })

/**
 * Writes the stored page back with the changes on top. The spread carries its id, so the record is
 * replaced, and a null among the changes clears that field.
 */
const changeTheme = (context: WorkspaceContext, changes: Partial<OnlinePage>) =>
  okTheme(context, context.store.put(onlinePages, { ...pageOf(context), ...changes }))

/**
 * Only the content type is passed on to the ticket; the file name has no part in it.
 */
const ticketRoute = (place: PicturePlace) =>
  route(
    `POST ${PAGE}/${place}/upload-url`,
    { need: 'admin', body: z.object({ fileName: z.string(), contentType: z.string() }) },
    (context) => ok(issueUploadTicket(context, pageOf(context), place, context.body.contentType)),
  )

/**
 * Publishing takes the look from the body, not from the stored draft, and clears the draft in the
 * same write, so the two cannot get out of step. A tagline of spaces is trimmed to nothing and
 * stored as null.
 */
export const onlinePageArea: Area = {
  routes: [
    route(`GET ${PAGE}`, { need: 'member' }, (context) => okPage(context, pageOf(context))),

    route(`POST ${PAGE}/enroll`, { need: 'admin' }, (context) =>
      okPage(context, enrolPage(context.store, context.workspace)),
    ),

    route(`POST ${PAGE}`, { need: 'admin', body: pageChanges }, (context) =>
      okPage(context, updatePage(context.store, pageOf(context), context.body)),
    ),

    // A slug that breaks the rules is nobody's: the form tells what is wrong with it when it is submitted.
    route(`GET ${PAGE}/check-slug`, { need: 'member', query: z.object({ slug: z.string() }) }, (context) =>
      ok({ available: isSlugFree(context.store, context.query.slug, pageOf(context).workspaceId) }),
    ),

    ticketRoute('hero'),
    route(`POST ${PAGE}/hero/confirm`, { need: 'admin', body: confirmBody }, (context) =>
      ok({ heroImage: setHeroImage(context.store, pageOf(context), context.body.imageKey).heroImage }),
    ),
    route(`DELETE ${PAGE}/hero`, { need: 'admin' }, (context) => {
      // Null in place of a key takes the picture off the page.
      setHeroImage(context.store, pageOf(context), null)
      return ok()
    }),

    route(`GET ${PAGE}/gallery`, { need: 'member' }, (context) => ok({ gallery: pageOf(context).galleryImages })),
    ticketRoute('gallery'),
    route(`POST ${PAGE}/gallery/confirm`, { need: 'admin', body: confirmBody }, (context) =>
      ok({ gallery: addGalleryImage(context.store, pageOf(context), context.body.imageKey).galleryImages }),
    ),
    route(`DELETE ${PAGE}/gallery/:imageKey`, { need: 'admin' }, (context) =>
      ok({ gallery: removeGalleryImage(context.store, pageOf(context), context.params.imageKey).galleryImages }),
    ),

    route(
      `POST ${PAGE}/brand`,
      {
        need: 'admin',
        body: z.object({ tagline: z.string().trim().max(TAGLINE_MAX, ONLINE_PAGE_COPY.taglineLong).nullable() }),
      },
      (context) => changeTheme(context, { tagline: context.body.tagline || null }),
    ),
    ticketRoute('logo'),
    route(
      `POST ${PAGE}/logo/confirm`,
      { need: 'admin', body: confirmBody.extend({ colors: colorsField.default([]) }) },
      (context) => {
        // Colours come from the caller along with the key; left out, they are an empty list.
        const { imageKey, colors } = context.body
        return okTheme(context, setLogo(context.store, pageOf(context), imageKey, colors))
      },
    ),
    route(`DELETE ${PAGE}/logo`, { need: 'admin' }, (context) =>
      okTheme(context, setLogo(context.store, pageOf(context), null)),
    ),

    route(`POST ${PAGE}/theme/draft`, { need: 'admin', body: lookBody }, (context) =>
      changeTheme(context, { draft: context.body.config }),
    ),
    route(`DELETE ${PAGE}/theme/draft`, { need: 'admin' }, (context) => changeTheme(context, { draft: null })),
    route(`POST ${PAGE}/theme/publish`, { need: 'admin', body: lookBody }, (context) =>
      changeTheme(context, { published: context.body.config, draft: null }),
    ),

    route(`GET ${PAGE}/theme/neighbors`, { need: 'member' }, (context) =>
      ok(neighboursOf(context.store, pageOf(context))),
    ),

    route(`POST ${PAGE}/theme/preview-token`, { need: 'admin' }, (context) => {
      const { store, now, settings } = context
      const { workspaceId } = pageOf(context)
      // Old passes are cleared whenever a new one is made, so they do not pile up. Those still
      // running stay, and several links can work side by side.
      for (const { id, expiresAt } of store.list(previewPasses, { workspaceId })) {
        // A pass is over at the very instant of expiresAt, not after it.
        if (expiresAt <= now) store.remove(previewPasses, id)
      }
      // The token itself leaves only in this answer. The store gets its hash, so a lost link
      // cannot be shown again and a new one has to be made.
      const token = newSecret()
      store.put(previewPasses, { workspaceId, hash: hashOf(token), expiresAt: now + PREVIEW_LIFE })
      const previewUrl = `${settings.outsideOrigin}/preview/${token}`
      // The clock counts in milliseconds and the answer in seconds: two hours go out as 7200.
      return ok({ token, previewUrl, expiresIn: PREVIEW_LIFE / SECOND } satisfies PagePreviewToken)
    }),
  ],
}
