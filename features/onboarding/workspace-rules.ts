/*
 * Checks the two texts an owner types for a new business. Both validators tidy the text first,
 * then measure and return the tidied form, so spaces alone count as missing and callers should
 * store the returned value.
 */
import { ONBOARDING_COPY } from './onboarding-copy'

/**
 * The Persian messages below spell out both limits, 100 and 60, and must change along with them.
 */
export const WORKSPACE_NAME_MAX = 100
export const BUSINESS_TYPE_LABEL_MAX = 60

export const WORKSPACE_RULES_COPY = {
  nameMissing: 'نام مجموعه را بنویسید.',
  nameTooLong: 'نام مجموعه حداکثر ۱۰۰ حرف است.',
  labelMissing: ONBOARDING_COPY.otherHint,
  labelTooLong: 'حداکثر ۶۰ حرف بنویسید.',
}

type Checked<Value> = ({ ok: true } & Value) | { ok: false; messageFa: string }

/**
 * Tabs and line breaks count as spaces too: `'  a \n b '` becomes `'a b'`.
 */
export const tidySpaces = (text: string) => text.replace(/\s+/g, ' ').trim()

export function validateWorkspaceName(text: string): Checked<{ name: string }> {
  const name = tidySpaces(text)
  if (!name) return { ok: false, messageFa: WORKSPACE_RULES_COPY.nameMissing }
  if (name.length > WORKSPACE_NAME_MAX) return { ok: false, messageFa: WORKSPACE_RULES_COPY.nameTooLong }
  return { ok: true, name }
}

/** The owner's own words for a business of the type "other". */
export function validateBusinessTypeLabel(text: string): Checked<{ label: string }> {
  const label = tidySpaces(text)
  if (!label) return { ok: false, messageFa: WORKSPACE_RULES_COPY.labelMissing }
  if (label.length > BUSINESS_TYPE_LABEL_MAX) return { ok: false, messageFa: WORKSPACE_RULES_COPY.labelTooLong }
  return { ok: true, label }
}
