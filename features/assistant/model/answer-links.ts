// An answer is written by a model that has read what customers typed: its addresses are never taken on trust.
import { readFields } from '@/core/api/read-answer'
import { safePanelPath } from '@/core/safe-panel-path'
import { anyText, trimmedText } from './read-values'

/** A link offered when a turn ends. */
export interface DoneAction {
  labelFa: string
  type: 'link'
  href: string
}

const UNSAFE_IN_PATH = /[\s\\\p{Cc}]/u
const PLAIN_PATH = /^[\w\-.~/?=&%]+$/

/** The address as it came, when it is a path inside the panel. */
export function readPanelPath(value: unknown): string | undefined {
  const path = anyText(value) ?? ''
  return !path.startsWith('//') && !UNSAFE_IN_PATH.test(path) && safePanelPath(path) ? path : undefined
}

export function safeSuggestionHref(value: unknown): string | undefined {
  const path = readPanelPath(trimmedText(value))
  return path && PLAIN_PATH.test(path) ? path : undefined
}

export function parseDoneAction(value: unknown): DoneAction | null {
  const sent = readFields(value)
  const labelFa = trimmedText(sent.labelFa)
  const href = readPanelPath(trimmedText(sent.href))
  return sent.type === 'link' && labelFa && href ? { labelFa, type: 'link', href } : null
}
