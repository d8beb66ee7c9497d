import { posix } from 'node:path'
import { normalizePath, type Rolldown } from 'vite'

const PROJECT_DIR = posix.join(normalizePath(import.meta.dirname), '../../')

/** Each pattern is matched against a module's path from the project's root. */
const GROUPS: Record<string, RegExp[]> = {
  react: [/node_modules\/(react|react-dom|scheduler)\//],
  start: [
    /^shell\/frame\/(connect-features|root-error-boundary|root\/root-document)\./,
    /^shell\/frame\/(guard\/redirect-url|routes\/(panel-title|page-table))\./,
    /^shell\/base\/sign-in-rules\./,
    /^core\/(session\/use-auth|api\/changes|use-now|phone|digits)\./,
    /^kit\/(actions\/button|feedback\/(alert|waiting-screen)|chrome\/page-title|forms\/(labelled-field|numeric-input))\./,
    /^device\/(business-address|detect-in-app-browser)\./,
    /^features\/support\/support-chat-button\./,
  ],
  frame: [
    /^core\/shared-copy\./,
    /^shell\/frame\/layouts\//,
    /^shell\/base\/page-header/,
    // The chips under a list need it, and would else fetch all that home shares.
    /^features\/assistant\/model\/read-values\./,
    // What the customer list would else fetch the whole of "common" for.
    /^features\/customers\/customer\.|\/icons\/(plus|book-user|funnel-x)\./,
    /^device\/offline-(store|writes)\.|\/icons\/wifi-off\./,
    // Without what only streams and keep-alive requests need.
    /^core\/(api\/(?!authorized-fetch|event-stream)|dates|latest|use-(changes|read|today))/,
    /^kit\/(lists\/(?!switch-row)|marks\/|format\/(?!number-words))/,
    /^kit\/feedback\/(.*(skeleton|state|notice|alert)|pull-to-refresh-wrapper)\./,
    /^kit\/(chrome\/sticky|containers\/card|forms\/(search-input|textarea)|setup\/optional-divider)/,
  ],
  // Read at each start, which would else fetch all that home shares.
  subscription: [/^features\/billing\/subscription-api\./],
  sheets: [/^kit\/overlays\/(confirm|action)-sheet\./, /^shell\/base\/use-unsaved-leave\./],
  toasts: [/^kit\/feedback\/toast(-host)?\./, /^core\/errors\/error-code-copy\./],
  anchoring: [/node_modules\/@base-ui\/.*\/(useAnchorPositioning|useTriggerFocusGuards|ToolbarRootContext)\./],
}

/**
 * Left alone, Vite makes a file of every module that two pages share: 72 requests for the customer list.
 * No group may take main.tsx or page-source.ts: every page would be renamed whenever one of them changes.
 * Each group takes the modules named above and whatever they import, unless an earlier group holds it already.
 */
const NAMED_GROUPS: Rolldown.CodeSplittingGroup[] = Object.entries(GROUPS).map(([name, paths], index, all) => ({
  name,
  priority: all.length - index,
  test: (id) => paths.some((path) => path.test(normalizePath(id).replace(PROJECT_DIR, ''))),
}))

const HOME_PAGE = `${PROJECT_DIR}pages/home.tsx`

let homeModules: Set<string> | undefined

/**
 * Home is opened every day and draws on a dozen features: what it shares with other pages comes in one file, not in 40.
 * Through Lucide's index that takes in every icon that two pages use.
 */
const COMMON_GROUP: Rolldown.CodeSplittingGroup = {
  debugName: 'common',
  minShareCount: 2,
  name(id, graph) {
    if (!homeModules) {
      homeModules = new Set([HOME_PAGE])
      for (const module of homeModules) {
        for (const imported of graph.getModuleInfo(module)?.importedIds ?? []) homeModules.add(imported)
      }
    }
    return homeModules.has(id) ? 'common' : null
  },
}

export const CHUNK_GROUPS = [...NAMED_GROUPS, COMMON_GROUP]
