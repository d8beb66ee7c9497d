interface HouseRule {
  /** What to write instead. */
  advice: string
  breach: RegExp
  /** The files that may do it. */
  home: RegExp
}

/** The rules bind what ships to users and the local server. */
const UNBOUND = /^(e2e|testing|tooling)\/|\.test\.tsx?$/

/** A comment, or a text in quotes: the slashes of an address start no comment. */
const TEXT_OR_COMMENT = /('(?:\\.|[^'\\\n])*'|"(?:\\.|[^"\\\n])*"|`(?:\\.|[^`\\])*`)|\/\/.*|\/\*[\s\S]*?\*\//g

const SIDED_CLASSES = [
  /(?:scroll-)?[mp][lr]-[\w[(]/,
  /(?:left|right)-(?:[\d[(]|px\b|full\b|auto\b)/,
  /(?:text|float|clear)-(?:left|right)\b/,
  /(?:rounded-[tb]?[lr]|border-[lr])(?!\w)/,
]

/** No types are at hand, so a lone argument of `new Date` must show by itself that it is a number. */
const SHOWS_A_NUMBER = /\d+\)|[\d_]+ [*+-]|[^\n]*?(?:\bnow\b|\.getTime\(|\bMath\.|\breadInstant\(|[a-z]Ms\b|_MS\b)/

/** The server stores its stamps as epoch milliseconds. */
const STAMP_AS_TEXT = /new Date\([\w.]+\)\.toISOString/g

const HOUSE_RULES: HouseRule[] = [
  {
    advice: 'start and end, not left and right (ms-2, pe-4, start-0, text-start, rounded-s, border-e)',
    // Behind `ltr:` or `rtl:` a side is meant.
    breach: new RegExp(`(?<=['"\`\\s:!])(?<!(?:ltr|rtl):)-?(?:${SIDED_CLASSES.map(({ source }) => source).join('|')})`),
    home: /^(server|simulators)\//,
  },
  {
    advice: 'take `toast` from kit/feedback/toast, or `showErrorToast` from core/toast; a bare sonner has no host',
    breach: /(?:from |import[ (])['"]sonner['"/]/,
    home: /^(core\/toast\.ts|kit\/feedback\/toast[\w-]*\.tsx?)$/,
  },
  {
    advice: "use `lazyPart` of core/lazy-part; React's lazy throws when its file is gone, and takes the page along",
    breach: /(?<![\w.])lazy\(/,
    home: /^gallery\//,
  },
  {
    advice: 'import zod/mini; the full zod is for the local server',
    breach: /(?:from |import[ (])['"]zod(?!\/mini['"])['"/]/,
    home: /^server\//,
  },
  {
    advice: 'use `localStore` or `tabStore` of core/local-store; raw storage throws when it is blocked or full',
    breach: /\b(?:local|session)Storage\b/,
    home: /^core\/(local-store|session\/(cache-manager|secure-storage))\.ts$/,
  },
  {
    advice: 'read a text through core/dates; a number must look like one: `…Ms`, `now`, `.getTime()`',
    breach: new RegExp(
      `\\bDate\\.parse\\(|\\bnew Date\\((?!\\)|${SHOWS_A_NUMBER.source}|(?:[^(),'"\`]|\\([^()]*\\))+,)`,
    ),
    // The two outside the date module read a Retry-After header and the clock's setting, which name their zones.
    home: /^(core\/dates\/|core\/api\/format-error\.ts|server\/platform\/clock\.ts|gallery\/)/,
  },
]

/** Keeps the line breaks, and so the line numbers. */
const withoutComments = (source: string) =>
  source.replace(TEXT_OR_COMMENT, (found, text) => text ?? found.replace(/[^\n]/g, ''))

/** Every breach of a house rule that neither the compiler nor Biome can see, one sentence each. */
export function findHouseRuleFaults(sources: Map<string, string>): string[] {
  return [...sources].flatMap(([file, source]) => {
    if (UNBOUND.test(file)) return []
    const code = withoutComments(file.startsWith('server/') ? source.replace(STAMP_AS_TEXT, '') : source)
    return HOUSE_RULES.filter(({ home }) => !home.test(file)).flatMap(({ breach, advice }) =>
      [...code.matchAll(new RegExp(breach, 'g'))].map(
        ({ index }) => `${file}:${code.slice(0, index).split('\n').length}: ${advice}`,
      ),
    )
  })
}
