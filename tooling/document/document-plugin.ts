import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { minifySync, type Plugin } from 'vite'
import { BRAND_CREAM, BRAND_DRAWINGS, SPLASH_VIEW_BOX } from '../../kit/brand/brand-drawings.ts'

const HEAD_SCRIPTS = ['install-capture.js', 'early-errors.js', 'first-paint.js']

function headScripts(apiOrigin: string) {
  const eventsUrl = JSON.stringify(`${apiOrigin.replace(/\/+$/, '')}/api/public/events`)
  return HEAD_SCRIPTS.map((file) => {
    const source = readFileSync(join(import.meta.dirname, file), 'utf8').replaceAll('__EVENTS_URL__', eventsUrl)
    // Only white space and names are shortened: a rewrite could bring in syntax that old web views do not read.
    return `<script>${minifySync(file, source, { compress: false }).code}</script>`
  }).join('')
}

const { label, path } = BRAND_DRAWINGS.full
const SPLASH_LOGO = `<svg role="img" aria-label="${label}" viewBox="${SPLASH_VIEW_BOX}"><path fill="${BRAND_CREAM}" d="${path}"/></svg>`

// Preloaded from the head, the font would hold back the first paint and take half the line from the code.
// Asked for once the stylesheet is in, it arrives while that code starts up.
const LOAD_FONT = `onload="document.fonts.load('1em Vazirmatn RD')"`

// A browser's history brings an old document back without asking the host, also when its files are gone from there and
// from the browser. A reload asks; what a reload has brought would only fail again.
const RELOAD_ONCE = `onerror="performance.navigation.type==1||location.reload()"`

/** In the head the stylesheet would hold back the first paint; at the end it holds back only the panel's script. */
function withStylesheetLast(html: string) {
  const [link, href] = /<link rel="stylesheet"[^>]*href="([^"]+)"[^>]*>/.exec(html) ?? []
  if (!link) return html
  return html
    .replace(link, `<link rel="preload" as="style" crossorigin href="${href}">`)
    .replace('</body>', `${link.replace('<link', `<link ${LOAD_FONT} ${RELOAD_ONCE}`)}</body>`)
}

/** Fills index.html with what must work before the panel's code has arrived. */
export function documentPlugin(): Plugin {
  let apiOrigin = ''
  return {
    name: 'panel-document',
    configResolved({ env }) {
      apiOrigin = env.VITE_API_ORIGIN ?? ''
    },
    transformIndexHtml: {
      order: 'post',
      handler: (html, { path }) =>
        path === '/index.html'
          ? withStylesheetLast(html)
              .replace('<script type="module"', `$& ${RELOAD_ONCE}`)
              .replace('<!--head-scripts-->', () => headScripts(apiOrigin))
              .replace('<!--splash-logo-->', SPLASH_LOGO)
          : html,
    },
  }
}
