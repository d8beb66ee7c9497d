import type { Rolldown } from 'vite'

const among =
  (...paths: RegExp[]) =>
  (id: string) =>
    paths.some((path) => path.test(id))

/**
 * Left alone, the bundler makes a file of every module that two pages share: 72 requests for the customer list.
 * Each group takes the modules named here and whatever they import, unless an earlier group holds it already.
 */
export const CHUNK_GROUPS: Rolldown.CodeSplittingGroup[] = [
  {
    name: 'start',
    test: among(
      /\/shell\/frame\/(main|guard\/(redirect-url|waiting-screen)|routes\/panel-title)\./,
      /\/core\/(session\/use-auth|phone|digits)\./,
      /\/kit\/(actions\/button|feedback\/alert|chrome\/page-title|forms\/(field|numeric-input))\./,
      /\/features\/support\/support-chat-button\./,
    ),
  },
  {
    name: 'frame',
    test: among(
      /\/shell\/frame\/(layouts|routes)\//,
      /\/shell\/base\/page-header/,
      /\/core\/(api|dates|latest|use-now)/,
      /\/kit\/(lists|marks|format)\//,
      /\/kit\/feedback\/(.*(skeleton|state|notice|alert)|pull-to-refresh-wrapper)\./,
      /\/kit\/(chrome\/sticky|containers\/card|forms\/(input-group|search-input|textarea)|setup\/optional-divider)/,
    ),
  },
  {
    name: 'sheets',
    test: among(/\/kit\/overlays\/(confirm|action)-sheet\./, /\/shell\/base\/use-unsaved-leave\./),
  },
  { name: 'toasts', test: among(/\/kit\/feedback\/toast(-host)?\./) },
  {
    name: 'anchoring',
    test: among(/\/@base-ui\/.*\/(useAnchorPositioning|useTriggerFocusGuards|ToolbarRootContext)\./),
  },
  { name: 'icons', test: among(/\/lucide-react\//) },
].map((group, index, groups) => ({ ...group, priority: groups.length - index }))
