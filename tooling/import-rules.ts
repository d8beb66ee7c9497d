/*
 * Reads imports out of source text with regular expressions and reports those that break the
 * folder layering. The same pass records what each file needs at load time. A depth-first walk
 * over that record then finds import circles, and a second walk from `server/main.ts` finds
 * browser-only packages the server would load. The record must be complete before either walk
 * starts.
 */
import { posix } from 'node:path'

interface Import {
  target: string
  /** "load": needed when the importer loads; "call": a dynamic import; "type": erased by the compiler. */
  when: 'load' | 'call' | 'type'
}

/**
 * No quote, `;` or `=` may stand before `from`, so `export const a = 'b'` is not taken for an
 * import; line breaks may, so a list over several lines is read whole.
 */
const STATIC_IMPORT = /^(?:import|export)\s+(type\s)?(?:[^'";=]*?\sfrom\s+)?['"]([^'"]+)['"]/gm
const DYNAMIC_IMPORT = /\bimport\(\s*['"]([^'"]+)['"]\s*\)/g
const BROWSER_ONLY_PACKAGES = /^(react|zustand|swr|sonner)(\/|-|$)/

function readImports(file: string, sources: Map<string, string>): Import[] {
  const resolve = (name: string) => {
    if (!name.startsWith('@/') && !name.startsWith('.')) return name
    const base = name.startsWith('@/') ? name.slice(2) : posix.join(posix.dirname(file), name)
    // `@/kit` becomes `kit/index.ts`; a package name never gets here, and a path that fits no
    // source stays as `base`.
    return ['.ts', '.tsx', '/index.ts'].map((ending) => base + ending).find((path) => sources.has(path)) ?? base
  }
  const text = sources.get(file) ?? ''
  return [
    ...[...text.matchAll(STATIC_IMPORT)].map(
      ([, type, name = '']): Import => ({ target: resolve(name), when: type ? 'type' : 'load' }),
    ),
    ...[...text.matchAll(DYNAMIC_IMPORT)].map(([, name = '']): Import => ({ target: resolve(name), when: 'call' })),
  ]
}

function layerOf(file: string) {
  const [top = '', next] = file.split('/')
  return top === 'shell' && next === 'base' ? 'shell/base' : top
}

/** The one file of the kit that names pieces of a feature; so only pages and the gallery may import it. */
const KIT_INDEX = 'kit/index.ts'

const LOWER = ['core', 'kit', 'shell/base']
const BUSINESS = [...LOWER, 'features', 'device']
const MAY_IMPORT: Record<string, string[]> = {
  core: ['core'],
  kit: ['core', 'kit'],
  'shell/base': LOWER,
  features: BUSINESS,
  device: BUSINESS,
  shell: [...BUSINESS, 'shell'],
  pages: [...BUSINESS, 'shell'],
  server: [...BUSINESS, 'server', 'simulators'],
  site: ['core', 'kit', 'features', 'server', 'site'],
}

/** The folder whose inside a file belongs to, unless it is public: a root file, or a record of its `model/`. */
function privateOwnerOf(file: string) {
  // `features/y/list/b.ts` gives `features/y`; `features/y/b.ts` and `features/y/model/b.ts` give
  // undefined.
  return /^(features\/[^/]+|device)\/(?!model\/)[^/]+\//.exec(file)?.[1]
}

function refusalOf(file: string, target: string) {
  const from = layerOf(file)
  // A folder without an entry may import anything.
  if (!MAY_IMPORT[from] || /\.test\.tsx?$/.test(file)) return null
  // Must come before the layer check, which would refuse it: the list of `kit` lacks `features`.
  if (file === KIT_INDEX && layerOf(target) === 'features') return null
  if (!MAY_IMPORT[from].includes(layerOf(target))) return `${from} does not import ${layerOf(target)}`
  if (target === KIT_INDEX && from !== 'pages') return "import the component's own file"
  const owner = privateOwnerOf(target)
  if (owner && from !== 'pages' && !file.startsWith(`${owner}/`))
    return `only the root files and the model of ${owner} are public`
  return null
}

/** Every breach of the folder layering and every import circle, one sentence each. */
export function findImportFaults(sources: Map<string, string>): string[] {
  const faults: string[] = []
  const loads = new Map<string, string[]>()
  for (const file of sources.keys()) {
    const imports = readImports(file, sources)
    loads.set(
      file,
      imports.filter(({ when }) => when === 'load').map(({ target }) => target),
    )
    for (const { target } of imports) {
      const refusal = sources.has(target) && refusalOf(file, target)
      if (refusal) faults.push(`${file} imports ${target}: ${refusal}`)
    }
  }

  const visit = (file: string, trail: string[], seen: Set<string>, check: (trail: string[]) => void) => {
    // Comes before the `seen` test, because the file that closes a circle has already been seen.
    check([...trail, file])
    if (seen.has(file)) return
    seen.add(file)
    for (const target of loads.get(file) ?? []) visit(target, [...trail, file], seen, check)
  }

  const seen = new Set<string>()
  for (const file of sources.keys()) {
    visit(file, [], seen, (trail) => {
      // For x → a → b → a, the first a is at 1 and the end at 3, so the report reads a → b → a,
      // without x.
      const first = trail.indexOf(trail.at(-1) ?? '')
      if (first < trail.length - 1) faults.push(`import circle: ${trail.slice(first).join(' → ')}`)
    })
  }

  // Needs a fresh set: the shared one would stop this walk at its first file. Packages have no
  // entry in `loads`, so a trail ends at them.
  visit('server/main.ts', [], new Set(), (trail) => {
    if (BROWSER_ONLY_PACKAGES.test(trail.at(-1) ?? '')) {
      faults.push(`the server takes only pure modules of the panel: ${trail.join(' → ')}`)
    }
  })
  return faults
}
