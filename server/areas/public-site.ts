import { escapeMarkup } from '../outside/markup'
import type { PlainAnswer } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { hashOf } from '../platform/tokens'
import { onlinePageOf, onlinePages, previewPasses } from '../records/online-pages'
import { type PublicPageContent, publicPageContent } from './public-page-content'

const SITE_COPY = {
  noPage: 'این صفحه پیدا نشد یا فعلاً نمایش داده نمی‌شود.',
  noPreview: 'این پیش‌نمایش دیگر باز نمی‌شود. آن را دوباره از «ظاهر صفحه» باز کنید.',
}

/** On the real public site they hold the platform's own texts and files. */
const PLATFORM_PAGES = {
  app: 'اپ‌های اندروید و کامپیوتر را از سایت اصلی ورلا بگیرید. این سرور فقط برای آزمایش است و فایلی برای نصب ندارد.',
  terms: 'قوانین و مقررات ورلا در سایت اصلی است. این سرور فقط برای آزمایش است.',
  privacy: 'متن حریم خصوصی ورلا در سایت اصلی است. دادهٔ این سرور آزمایشی از همین دستگاه بیرون نمی‌رود.',
}

/** The two files under "/site/" are what `npm run build:site` makes of the folder `site/`. */
const documentOf = (status: number, title: string, body: string): PlainAnswer => ({
  status,
  // A preview's address is its secret.
  headers: { 'Content-Type': 'text/html; charset=utf-8', 'Referrer-Policy': 'no-referrer' },
  body: `<!doctype html>
<html lang="fa" dir="rtl">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<link rel="icon" href="data:,">
<link rel="stylesheet" href="/site/page.css">
<title>${escapeMarkup(title)}</title>
${body}
</html>`,
})

const notice = (status: number, text: string) => documentOf(status, text, `<main class="notice">${text}</main>`)

function pageDocument(content: PublicPageContent) {
  // An owner's text could else close the script.
  const json = JSON.stringify(content).replaceAll('<', '\\u003c')
  const body = `<div id="root"></div>
<script id="content" type="application/json">${json}</script>
<script type="module" src="/site/page.js"></script>`
  return documentOf(200, content.name, body)
}

/** What customers see of a business, the same page as the theme editor's preview, and the platform's own pages that the panel links to. */
export const publicSiteArea: Area = {
  routes: [],
  outsideRoutes: [
    route('GET /legal/terms', { need: 'public' }, () => notice(200, PLATFORM_PAGES.terms)),
    route('GET /legal/privacy', { need: 'public' }, () => notice(200, PLATFORM_PAGES.privacy)),
    route('GET /app', { need: 'public' }, () => notice(200, PLATFORM_PAGES.app)),

    route('GET /w/:slug', { need: 'public' }, ({ store, now, params }) => {
      const [page] = store.list(onlinePages, { slug: params.slug, status: 'active' })
      return page ? pageDocument(publicPageContent(store, page, now, false)) : notice(404, SITE_COPY.noPage)
    }),

    route('GET /preview/:token', { need: 'public' }, ({ store, now, params }) => {
      const [pass] = store.list(previewPasses, { hash: hashOf(params.token) })
      const page = pass && now < pass.expiresAt && onlinePageOf(store, pass.workspaceId)
      return page ? pageDocument(publicPageContent(store, page, now, true)) : notice(403, SITE_COPY.noPreview)
    }),
  ],
}
