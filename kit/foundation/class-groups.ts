/*
 * Holds the tables by which the merger in cn.ts tells what a Tailwind class sets. CLASS_GROUPS
 * sorts a class into a group, and a later class removes earlier ones of its own group and of the
 * groups that OVERRIDDEN_GROUPS lists for it; a class that fits no group is left as it is. Small
 * helpers spell out the repetitive groups from lists of prefixes. Both tables share the group
 * names, so a name changed in one must be changed in the other.
 */
import { validators } from 'tailwind-merge'

/**
 * isAny takes whatever is left, so a group that uses it must stand after the narrower groups of
 * the same prefix: text-xs is a font size only because that group comes before text-color.
 */
const { isAny, isNumber, isArbitraryImage, isArbitraryLength, isArbitraryShadow, isArbitraryVariableFamilyName } =
  validators

/**
 * A string must match the rest of the class exactly and is tried before the functions, which are
 * asked in the order of their groups.
 */
type Value = string | ((value: string) => boolean)
/**
 * A record opens a prefix, and one more may lie inside it: linear within bg covers classes such as
 * bg-linear-to-r.
 */
type Group = (Value | Record<string, (Value | Record<string, Value[]>)[]>)[]

/** Each of these sets the property that it is named after, to whatever follows it. */
const NAMED = `accent animate aspect backdrop-blur blur cursor drop-shadow duration ease field-sizing fill from grow
  mix-blend opacity order origin overflow overflow-x overflow-y overscroll overscroll-x pointer-events resize rotate scale
  scale-x scale-y select shrink to tracking transition whitespace wrap`

/** These do so only with a length, or a class of the panel's own such as "bottom-nav-fixed" would be one of them. */
const MEASURED = `auto-cols auto-rows basis bottom col-start end gap gap-x gap-y grid-cols grid-rows h inset inset-x inset-y
  leading line-clamp m max-h max-w mb me min-h min-w ms mt mx my outline-offset p pb pe ps pt px py row-start scroll-mb
  scroll-mt scroll-my scroll-px scroll-py size space-x space-y start top translate translate-x translate-y
  underline-offset w z`

/**
 * Refuses a hyphen unless the whole text is bracketed: the 4 of bottom-4 passes, and so does
 * [calc(100%-1rem)], but the nav-fixed of bottom-nav-fixed does not. The name safe-screen has a
 * hyphen too and is let in by hand, for min-h-safe-screen.
 */
const isLength = (text: string) => text === 'safe-screen' || /^([[(].*[\])]|[^-]+)$/.test(text)

/**
 * Makes one group per prefix, named after it. A longer prefix is looked up first, so
 * overflow-x-auto falls to overflow-x although overflow takes anything.
 */
const allOf = (prefixes: string, values: Value[]) =>
  Object.fromEntries(prefixes.split(/\s+/).map((prefix) => [prefix, [{ [prefix]: values }]]))

/** Left and right are left out: the house rules refuse them. */
const SIDES = ['x', 'y', 's', 'e', 't', 'b']
/**
 * One letter stands for the two corners of a side, two letters for a single corner, so rounded-s
 * covers ss and es.
 */
const CORNERS = ['s', 'e', 't', 'b', 'ss', 'se', 'ee', 'es']

/**
 * Like allOf, but for the parts of one prefix: border with s gives the group border-s, which
 * matches border-s-2.
 */
const named = (prefix: string, ids: string[], values: Value[]) =>
  Object.fromEntries(ids.map((id) => [`${prefix}-${id}`, [{ [`${prefix}-${id}`]: values }]]))

/**
 * Keeps widths apart from the colours that share their prefixes: in border-s-2 the 2 is a number
 * and makes a width, while the ink of border-s-ink falls through to border-color-s. The width
 * groups therefore stand before the colour groups.
 */
const WIDTHS = ['', isNumber, isArbitraryLength]
/**
 * A word missing here leaves its class without a group, and two such classes would then both stay.
 */
const ALIGNMENTS = ['start', 'end', 'center', 'between', 'around', 'evenly', 'stretch', 'baseline', 'center-safe']

/**
 * The library's own table knows all of Tailwind and was a twentieth of the sign-in page's code. This one knows what the
 * panel uses; `class-groups.test.ts` names what is missing here.
 */
export const CLASS_GROUPS: Record<string, Group> = {
  ...allOf(NAMED, ['', isAny]),
  ...allOf(MEASURED, [isLength]),
  ...named('rounded', CORNERS, ['', isAny]),
  ...named('border', SIDES, WIDTHS),
  ...Object.fromEntries(SIDES.map((side) => [`border-color-${side}`, [{ [`border-${side}`]: [isAny] }]])),
  display: [
    ...['block', 'inline-block', 'inline', 'flex', 'inline-flex', 'grid', 'inline-grid', 'contents', 'hidden'],
    ...['table', 'table-row', 'table-cell', 'table-caption'],
  ],
  position: ['static', 'fixed', 'absolute', 'relative', 'sticky'],
  visibility: ['visible', 'invisible', 'collapse'],
  isolation: ['isolate'],
  sr: ['sr-only', 'not-sr-only'],
  box: ['box-border', 'box-content'],
  truncate: ['truncate'],
  flex: [{ flex: [isNumber, 'auto', 'none'] }],
  'flex-direction': [{ flex: ['row', 'row-reverse', 'col', 'col-reverse'] }],
  'flex-wrap': [{ flex: ['wrap', 'nowrap'] }],
  'grid-flow': [{ 'grid-flow': ['row', 'col', 'dense'] }],
  'col-span': [{ 'col-span': [isAny] }],
  'row-span': [{ 'row-span': [isAny] }],
  'place-content': [{ 'place-content': ALIGNMENTS }],
  'place-items': [{ 'place-items': ALIGNMENTS }],
  'align-content': [{ content: ALIGNMENTS }],
  'align-items': [{ items: ALIGNMENTS }],
  'align-self': [{ self: ['auto', ...ALIGNMENTS] }],
  'justify-content': [{ justify: ALIGNMENTS }],
  'justify-items': [{ 'justify-items': ALIGNMENTS }],
  'justify-self': [{ 'justify-self': ['auto', ...ALIGNMENTS] }],
  rounded: [{ rounded: ['', isAny] }],
  border: [{ border: WIDTHS }],
  'border-style': [{ border: ['solid', 'dashed', 'dotted', 'double'] }],
  'border-collapse': [{ border: ['collapse', 'separate'] }],
  'border-color': [{ border: [isAny] }],
  'divide-y': ['divide-y'],
  'divide-color': [{ divide: [isAny] }],
  outline: [{ outline: WIDTHS }],
  'outline-style': [{ outline: ['solid', 'dashed', 'dotted', 'double', 'none', 'hidden'] }],
  'outline-color': [{ outline: [isAny] }],
  ring: [{ ring: WIDTHS }],
  'ring-inset': ['ring-inset'],
  'ring-offset': [{ 'ring-offset': [isNumber, isArbitraryLength] }],
  'ring-offset-color': [{ 'ring-offset': [isAny] }],
  'ring-color': [{ ring: [isAny] }],
  'inset-ring': [{ 'inset-ring': WIDTHS }],
  'inset-ring-color': [{ 'inset-ring': [isAny] }],
  shadow: [{ shadow: ['', 'none', 'sm', 'md', 'lg', 'card', 'overlay', 'fab', isArbitraryShadow] }],
  'shadow-color': [{ shadow: [isAny] }],
  'bg-clip': [{ 'bg-clip': ['border', 'padding', 'content', 'text'] }],
  'bg-size': [{ 'bg-size': [isAny] }],
  'bg-image': [{ bg: ['none', { linear: [isAny] }, isArbitraryImage] }],
  'bg-color': [{ bg: [isAny] }],
  'stroke-width': [{ stroke: [isNumber, isArbitraryLength] }],
  stroke: [{ stroke: [isAny] }],
  'object-fit': [{ object: ['contain', 'cover', 'fill', 'none'] }],
  'text-align': [{ text: ['start', 'center', 'end', 'left', 'right'] }],
  'text-wrap': [{ text: ['wrap', 'nowrap', 'balance', 'pretty'] }],
  'font-size': [
    {
      text: [
        ...['display', 'title-1', 'title-2', 'name', 'headline', 'body', 'body-sm', 'control', 'caption', 'micro'],
        ...['base', validators.isTshirtSize, isArbitraryLength],
      ],
    },
  ],
  'text-color': [{ text: [isAny] }],
  'font-family': [{ font: ['sans', 'mono', isArbitraryVariableFamilyName] }],
  'font-weight': [{ font: [isAny] }],
  'font-style': ['italic', 'not-italic'],
  'text-transform': ['uppercase', 'lowercase', 'capitalize', 'normal-case'],
  'text-decoration': ['underline', 'line-through', 'no-underline'],
  'text-decoration-style': [{ decoration: ['solid', 'double', 'dotted', 'dashed', 'wavy'] }],
  'text-decoration-thickness': [{ decoration: [isNumber, isArbitraryLength] }],
  'text-decoration-color': [{ decoration: [isAny] }],
  'vertical-align': [{ align: ['baseline', 'top', 'middle', 'bottom'] }],
  'list-style-type': [{ list: [isAny] }],
  transform: [{ transform: ['', 'none'] }],
  filter: ['filter'],
  invert: ['invert'],
  grayscale: ['grayscale'],
  touch: [{ touch: ['auto', 'none', 'manipulation'] }],
  'touch-y': [{ touch: ['pan-y'] }],
  'touch-pz': ['touch-pinch-zoom'],
  'snap-type': [{ snap: ['x', 'y', 'none'] }],
  'snap-strictness': [{ snap: ['mandatory', 'proximity'] }],
  'snap-align': [{ snap: ['start', 'center', 'end'] }],
  icons: [{ icons: [isNumber] }],
  nums: ['nums-price', 'nums-tabular'],
}

/**
 * Builds names of groups, not of classes: border-color with s gives border-color-s, the group of
 * border-s-ink. The table below runs one way: a later p-4 removes px-2, but a later px-2 leaves
 * p-4 standing, since it changes only a part of it. Where both directions hold, as between touch
 * and touch-y, both are written down. A shorthand needs an entry because it resets its parts, as
 * flex does with basis, grow and shrink.
 */
const under = (prefix: string, ids: string[]) => ids.map((id) => `${prefix}-${id}`)

/** A class of the first group takes those of the others away. */
export const OVERRIDDEN_GROUPS: Record<string, string[]> = {
  overflow: ['overflow-x', 'overflow-y'],
  overscroll: ['overscroll-x'],
  inset: ['inset-x', 'inset-y', 'start', 'end', 'top', 'bottom'],
  'inset-x': ['start', 'end'],
  'inset-y': ['top', 'bottom'],
  flex: ['basis', 'grow', 'shrink'],
  gap: ['gap-x', 'gap-y'],
  'place-content': ['align-content', 'justify-content'],
  'place-items': ['align-items', 'justify-items'],
  p: SIDES.map((side) => `p${side}`),
  px: ['ps', 'pe'],
  py: ['pt', 'pb'],
  m: SIDES.map((side) => `m${side}`),
  mx: ['ms', 'me'],
  my: ['mt', 'mb'],
  size: ['w', 'h'],
  'font-size': ['leading'],
  'line-clamp': ['display', 'overflow'],
  truncate: ['overflow', 'overflow-x', 'overflow-y', 'whitespace'],
  sr: ['position', 'size', 'w', 'h', 'p', 'm', 'overflow', 'overflow-x', 'overflow-y', 'whitespace'].concat(
    SIDES.flatMap((side) => [`p${side}`, `m${side}`]),
  ),
  rounded: under('rounded', CORNERS),
  'rounded-s': under('rounded', ['ss', 'es']),
  'rounded-e': under('rounded', ['se', 'ee']),
  border: under('border', SIDES),
  'border-x': under('border', ['s', 'e']),
  'border-y': under('border', ['t', 'b']),
  'border-color': under('border-color', SIDES),
  'border-color-x': under('border-color', ['s', 'e']),
  'border-color-y': under('border-color', ['t', 'b']),
  translate: ['translate-x', 'translate-y'],
  'scroll-my': ['scroll-mt', 'scroll-mb'],
  touch: ['touch-y', 'touch-pz'],
  'touch-y': ['touch'],
  'touch-pz': ['touch'],
}
