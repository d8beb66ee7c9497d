/*
 * Turns an account into input texts and back, and judges whether they changed or hold a bad email.
 */
import { email } from 'zod/mini'
import type { ProfileFields } from '@/core/session/auth-api'

const FIELDS = ['firstName', 'lastName', 'email'] as const

/** The texts of the three inputs. */
export type ProfileDraft = Record<(typeof FIELDS)[number], string>

export const draftOf = (account: ProfileFields): ProfileDraft => ({
  firstName: account.firstName ?? '',
  lastName: account.lastName ?? '',
  email: account.email ?? '',
})

/**
 * An input of spaces only becomes null, as an empty one does.
 */
const blankToNull = (text: string) => text.trim() || null

export const fieldsOf = (draft: ProfileDraft): ProfileFields => ({
  firstName: blankToNull(draft.firstName),
  lastName: blankToNull(draft.lastName),
  email: blankToNull(draft.email),
})

/**
 * Outer spaces do not count: "Sara " equals "Sara".
 */
export const isChanged = (draft: ProfileDraft, loaded: ProfileDraft) =>
  FIELDS.some((field) => draft[field].trim() !== loaded[field].trim())

/**
 * The email is optional, so null is not bad.
 */
export const hasBadEmail = (fields: ProfileFields) => Boolean(fields.email) && !email().safeParse(fields.email).success
