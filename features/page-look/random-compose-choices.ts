/*
 * Draws a random compose look by trial: pick each field, mend known clashes, then reject what is
 * too close to the previous look or worn by a neighbour. The checks see the mended look, so what
 * is compared is what gets returned.
 */
import {
  buildComposeChoices,
  COMPOSE_AXES,
  type ComposeAxis,
  type ComposeChoices,
  type ComposeContent,
  composeFingerprint,
  getComposeChoiceBlocker,
  getComposeOption,
} from './compose-choices'
import { PAGE_THEMES } from './page-themes'

interface ComposeDraw {
  random?: () => number
  content?: ComposeContent
  /** The look to get away from. */
  previous?: ComposeChoices
  /** Fingerprints that neighbours wear. */
  avoid?: ReadonlySet<string>
}

const MAX_ATTEMPTS = 60
const MAX_KEPT_CHOICES = 3
const DARK_COMPOSE_PALETTES = ['charcoal', 'night', 'aubergine', 'cypress']

/**
 * The modulo turns a `random` that returns exactly 1 back to index 0; an empty list gives ''.
 */
const pickFrom = (list: string[], random: () => number) => list[Math.floor(random() * list.length) % list.length] ?? ''

function fixComposeClashes(drawn: ComposeChoices): ComposeChoices {
  const choices = { ...drawn }
  // Works on a copy and changes one field per clash: charcoal with mist becomes charcoal with
  // grain.
  if (DARK_COMPOSE_PALETTES.includes(choices.palette) && choices.texture === 'mist') choices.texture = 'grain'
  if (choices.font === 'loud' && choices.frame === 'leaf') choices.frame = 'plain'
  if (choices.font === 'fine' && choices.corners === 'sharp' && choices.texture === 'lines') choices.texture = 'none'
  return choices
}

const countAlike = (a: ComposeChoices, b: ComposeChoices) =>
  (['palette', ...COMPOSE_AXES] as const).filter((field) => a[field] === b[field]).length

/** A look unlike the present one and unlike the neighbours'; when none turns up, the first that was drawn. */
export function randomComposeChoices({ random = Math.random, content, previous, avoid }: ComposeDraw = {}) {
  const palettes = PAGE_THEMES.compose.palettes.map(({ id }) => id)
  const allowed = (axis: ComposeAxis) =>
    getComposeOption(axis)
      .choices.map(({ value }) => value)
      .filter((value) => !getComposeChoiceBlocker(axis, value, content))
  const draw = () =>
    fixComposeClashes(buildComposeChoices(pickFrom(palettes, random), (axis) => pickFrom(allowed(axis), random)))

  const first = draw()
  // The first draw is tested as attempt 0, so at most 60 looks are drawn.
  for (let attempt = 0; attempt < MAX_ATTEMPTS; attempt++) {
    const candidate = attempt === 0 ? first : draw()
    // Three shared fields still pass, four do not. Without `previous` this test is skipped.
    if (previous && countAlike(candidate, previous) > MAX_KEPT_CHOICES) continue
    if (!avoid?.has(composeFingerprint(candidate))) return candidate
  }
  return first
}
