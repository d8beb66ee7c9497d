import { join } from 'node:path'
import { AREAS } from './area-list'
import { MAP_SDK_FILES } from './outside/map-sdk'
import { createPanelHost } from './panel-host'
import type { Moment } from './platform/clock'
import { createCommandRunner } from './platform/command-runner'
import { createControl } from './platform/control'
import { createApp, listen } from './platform/listen'
import { createPipeline, responseOf } from './platform/pipeline'
import type { Area } from './platform/route'
import { createRuntime, type Runtime } from './platform/runtime'
import { seedContext } from './seed/context'
import { SEEDS } from './seed-list'

export interface PlatformOptions {
  /** Any free port by default. */
  port?: number
  outsidePort?: number
  /** Without a file the data lives in memory. A new database is filled with the sample businesses. */
  databaseFile?: string
  /** Opens the commands of `controlClient`. They sign anybody in: for tests only. */
  control?: boolean
  /** Opens only the areas' own commands, which `control` does too. */
  commands?: boolean
  /** Where the clock starts, also after a reset. */
  now?: Moment
  /** The code of every sign-in; a random one each time by default. */
  signInCode?: string
  /** Seeds 3,000 customers in place of 30. */
  manyCustomers?: boolean
  /** Those customers and 20,000 visits over two years: 70 today and tomorrow, 500 in this week and the next. */
  largeSample?: boolean
  /** The built panel, served on the same origin as the API. */
  panelDir?: string
  /** Runs first in every document of the panel, as the bridge of a shell does. */
  shellScript?: string
  /** Gets the sign-in codes; nothing is printed by default. */
  log?: (line: string) => void
  /** Every area by default; the frame's own tests bring theirs. */
  areas?: Area[]
}

export interface Platform {
  /** The API is at `${origin}/api`. */
  origin: string
  outsideOrigin: string
  store: Runtime['store']
  close(): Promise<void>
}

/** The public site's pages and their pictures. */
export const OUTSIDE_PATHS = ['/w/', '/legal/', '/pictures/']
/** The public site's page with the apps. */
export const DOWNLOAD_PAGE = '/app'

/** The public pages' script and styles, and the panel's font, which they share. */
const SITE_FOLDERS = { '/site/*': '.cache/site', '/fonts/*': 'public' }

function mainApp(runtime: Runtime, { control, commands, panelDir, shellScript }: PlatformOptions) {
  const app = createApp()
  const api = createPipeline(
    runtime,
    runtime.areas.flatMap(({ routes }) => routes),
    '/api',
  )
  app.all('/api/*', ({ env }) => api(env))
  if (control) {
    const run = createControl(runtime)
    app.post('/__control/:command', async ({ req, env }) => responseOf(await run(req.param('command'), env.incoming)))
  }
  if (control || commands) {
    const run = createCommandRunner(runtime)
    app.post('/__commands/:workspaceId/:name', async ({ req, env }) => responseOf(await run(req.param(), env.incoming)))
  }
  for (const [path, send] of Object.entries(MAP_SDK_FILES)) app.get(path, send)
  // Unless its build names others, the panel takes its own origin for the public site's and the storage's.
  for (const path of [...OUTSIDE_PATHS.map((start) => `${start}*`), DOWNLOAD_PAGE]) {
    app.get(path, (c) => c.redirect(runtime.settings.outsideOrigin + new URL(c.req.url).pathname))
  }
  if (panelDir) {
    if (shellScript)
      app.get('/__shell.js', (c) => c.body(shellScript, 200, { 'Content-Type': 'text/javascript; charset=utf-8' }))
    const host = createPanelHost(panelDir, shellScript && '<script src="/__shell.js"></script>')
    app.get('*', ({ req }) => host(req.raw))
  }
  return app
}

function outsideApp(runtime: Runtime) {
  const outside = createPipeline(
    runtime,
    runtime.areas.flatMap(({ outsideRoutes = [] }) => outsideRoutes),
    '',
  )
  const app = createApp()
  for (const [path, send] of Object.entries(MAP_SDK_FILES)) app.get(path, send)
  for (const [path, folder] of Object.entries(SITE_FOLDERS)) {
    const host = createPanelHost(join(import.meta.dirname, '..', folder))
    app.get(path, ({ req }) => host(req.raw))
  }
  return app.all('*', ({ env }) => outside(env))
}

export async function startPlatform(options: PlatformOptions = {}): Promise<Platform> {
  const { port = 0, outsidePort = 0, areas = AREAS, control = false, log = () => {} } = options
  const runtime = createRuntime({
    ...options,
    areas,
    log,
    keepsRequests: control,
    seeds: SEEDS.map((seed) => ({
      name: seed.name,
      run: (store, now) => seed(seedContext(store, now, options)),
    })),
  })

  const listeners: Awaited<ReturnType<typeof listen>>[] = []
  let closing: Promise<void> | undefined
  const close = () => {
    closing ??= Promise.all(listeners.map((listener) => listener.close())).then(runtime.close)
    return closing
  }

  try {
    const main = await listen(mainApp(runtime, options), port)
    listeners.push(main)
    const outside = await listen(outsideApp(runtime), outsidePort)
    listeners.push(outside)
    const origins = { origin: main.origin, outsideOrigin: outside.origin }
    Object.assign(runtime.settings, origins)
    return { ...origins, store: runtime.store, close }
  } catch (error) {
    await close()
    throw error
  }
}
