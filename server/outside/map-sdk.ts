// Stands in for the map vendor's script and stylesheet, so that the maps work without a key or a network.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

const { resolve } = createRequire(import.meta.url)

const fileOf = (type: string, modules: string[]) => () =>
  new Response(modules.map((name) => readFileSync(resolve(name), 'utf8')).join('\n'), {
    headers: { 'Content-Type': `${type}; charset=utf-8`, 'Cache-Control': 'no-cache' },
  })

/** By the paths at which a panel looks that was built without map settings. */
export const MAP_SDK_FILES = {
  '/neshan-sdk/map.js': fileOf('text/javascript', ['leaflet/dist/leaflet.js', './map-stand-in.js']),
  '/neshan-sdk/map.css': fileOf('text/css', ['leaflet/dist/leaflet.css']),
}
