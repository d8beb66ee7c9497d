// Builds the panel into dist/: the code, one document per path, and the files that hosts and browsers read.
import { spawnSync } from 'node:child_process'
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { build, type Rolldown } from 'vite'
import { DYNAMIC_ROUTES } from '@/core/router/resolve-page'
import { bundleIdOf } from '@/device/bundle-id'
import { BRAND_CREAM, BRAND_DRAWINGS, BRAND_INK } from '@/kit/brand/brand-drawings'
import { layoutOf, ONE_PAGE_ENTRIES } from '@/shell/frame/routes/page-table'
import { documentTitleOf } from '@/shell/frame/routes/page-title'
import { preparedPages } from './prepared-pages'

const outDir = process.argv[2] ?? 'dist'

function publish(path: string, content: string) {
  const file = join(outDir, path)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
}

const { output } = (await build({ logLevel: 'warn', build: { outDir, emptyOutDir: true } })) as Rolldown.RolldownOutput
const chunks = new Map(output.flatMap((file) => (file.type === 'chunk' ? [[file.fileName, file] as const] : [])))
const document = readFileSync(join(outDir, 'index.html'), 'utf8')

/** The files that the browser needs before it can run these sources. */
function filesOf(...sources: string[]) {
  const holdsSource = (id: string) => sources.some((source) => id.endsWith(`/${source}`))
  const files = new Set(
    [...chunks.values()].filter((chunk) => chunk.moduleIds.some(holdsSource)).map((c) => c.fileName),
  )
  for (const file of files) for (const imported of chunks.get(file)?.imports ?? []) files.add(imported)
  return [...files]
}

/** The file that stands for a source, with that source's own exports. */
const fileExporting = (source: string) =>
  [...chunks.values()].find((chunk) => chunk.facadeModuleId?.endsWith(`/${source}`))?.fileName

const pages = preparedPages()
for (const [page, source] of pages) {
  const layout = `shell/frame/layouts/${layoutOf(page)}-layout.tsx`
  // A page without a layout mostly sends the visitor on, and so needs the table of pages at once.
  const own = layoutOf(page) === 'none' ? undefined : fileExporting(source)
  const table = own ? [] : ['shell/frame/routes/page-modules.ts']
  const sources = page === '/login' ? ['shell/frame/sign-in/login-page.tsx'] : [source, layout, ...table]
  // The installed app starts here, on its way home.
  if (page === '/') sources.push('pages/home.tsx', 'shell/frame/layouts/dashboard-layout.tsx')
  const preloads = filesOf(...sources)
    .filter((file) => !document.includes(file))
    .map((file) => {
      const mark = file === own ? ` data-page="${ONE_PAGE_ENTRIES[page] ?? page}"` : ''
      return `<link rel="modulepreload" crossorigin href="/${file}"${mark}>`
    })
  const html = document
    .replace(/<title>.*<\/title>/, `<title>${documentTitleOf(page, (path) => pages.has(path))}</title>`)
    .replace('</head>', `${preloads.join('')}</head>`)
  publish(join(page, 'index.html'), html)
}
for (const file of ['404.html', '404/index.html', '_not-found/index.html']) publish(file, document)

for (const [type, { label, viewBox, path }] of Object.entries(BRAND_DRAWINGS)) {
  for (const [variant, fill] of Object.entries({ light: BRAND_CREAM, dark: BRAND_INK })) {
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}" role="img" aria-label="${label}"><path d="${path}" fill="${fill}"/></svg>`
    // The symbol is the same in every language.
    publish(type === 'logomark' ? `/brand/logomark/${variant}.svg` : `/brand/${type}/fa/${variant}.svg`, drawing)
  }
}

const buildTime = new Date()
const packageVersion: string = JSON.parse(readFileSync('package.json', 'utf8')).version
const version = `${packageVersion}-${buildTime.getTime()}`
publish('app-version.json', JSON.stringify({ version, buildTime, packageVersion }, null, 2))
// Sources that came without their history have no commit to name.
const commit = spawnSync('git', ['rev-parse', '--short', 'HEAD'], { encoding: 'utf8' }).stdout?.trim() || '0000000'
publish('bundle-version.txt', bundleIdOf(buildTime, commit))
publish('dynamic-routes.json', JSON.stringify(DYNAMIC_ROUTES, null, 2))
// The document without a page's preloads: the service worker answers every address with it while offline.
publish('panel.html', document)

const kept = [
  // The fonts among the assets are those of the public page's themes, which most devices never show.
  ...readdirSync(join(outDir, 'assets'))
    .filter((file) => !file.endsWith('.woff2'))
    .map((file) => `/assets/${file}`),
  ...['/panel.html', '/offline.html', '/manifest.json', '/fonts/vazirmatn-rd.woff2'],
  ...['/favicon.ico', '/icons/icon.svg', '/icons/icon-192.png', '/icons/icon-512.png'],
]
await build({
  configFile: false,
  publicDir: false,
  logLevel: 'warn',
  define: { __RELEASE__: JSON.stringify({ version, files: kept, pages: [...pages.keys()] }) },
  build: {
    outDir,
    emptyOutDir: false,
    lib: { entry: 'service-worker/service-worker.ts', formats: ['iife'], name: 'worker', fileName: () => 'sw.js' },
  },
})

console.log(`Built ${pages.size} pages into ${outDir}/.`)
