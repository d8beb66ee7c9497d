// The one or two buttons under an answer, which lead into the panel or to the business's booking page.
import { readFields } from '@/core/api/read-answer'
import { SITE_ORIGIN } from '@/core/build-flags'
import { readPanelPath } from './answer-links'
import { readEach, setFlag, trimmedText, withoutAbsent } from './read-values'

/**
 * One segment of Latin letters, digits, underscores or hyphens after /w/, with an optional final
 * slash. Deeper paths do not match.
 */
const BOOKING_PAGE_PATH = /^\/w\/[\w-]+\/?$/

export interface CtaButton {
  labelFa: string
  href: string
  variant: 'primary' | 'outline'
  /** A booking page, opened in a new tab. */
  external?: true
}

export interface CtaPart {
  id: string
  buttons: CtaButton[]
}

/**
 * Needs an absolute address: a relative one makes the URL constructor throw, which counts as
 * false.
 */
export function isPublicPageUrl(address: string, origin = SITE_ORIGIN): boolean {
  try {
    const url = new URL(address)
    return url.origin === new URL(origin).origin && BOOKING_PAGE_PATH.test(url.pathname) && !url.search && !url.hash
  } catch {
    return false
  }
}

export function parseCtaButton(value: unknown): CtaButton | null {
  const sent = readFields(value)
  const labelFa = trimmedText(sent.labelFa)
  const href = trimmedText(sent.href)
  const external = setFlag(sent.external)
  // The flag decides which check applies, so a panel path marked external is dropped, and so is a
  // booking page without the mark.
  if (!labelFa || !href || !(external ? isPublicPageUrl(href) : readPanelPath(href))) return null
  return withoutAbsent<CtaButton>({
    labelFa,
    href,
    variant: sent.variant === 'outline' ? 'outline' : 'primary',
    external,
  })
}

export function parseCtaPart(value: unknown): CtaPart | null {
  const sent = readFields(value)
  // Primary buttons move to the front and otherwise keep their order: outline /a, primary /b and
  // primary /c become /b, /c, /a. The first two stay, and the second is then turned into an
  // outline.
  const [first, second] = readEach(sent.buttons, parseCtaButton).sort(
    (one, other) => Number(one.variant === 'outline') - Number(other.variant === 'outline'),
  )
  if (!first) return null
  const buttons: CtaButton[] = second ? [first, { ...second, variant: 'outline' }] : [first]
  return { id: trimmedText(sent.id) ?? `cta:${buttons.map(({ href }) => href).join('|')}`, buttons }
}
