/*
 * Turns contact info, a list of values per channel, into the flat rows of a form and back, and
 * checks those rows. The checks and the way back share `storedValueOf`, so the text that was
 * checked is the text that is stored.
 */
import * as z from 'zod/mini'
import { toEnglishDigits } from '@/core/digits'
import { isMobileNumber, PHONE_RULE } from '@/core/phone'
import { CONTACT_CHANNELS, type ContactChannel, type ContactInfo, isPhoneChannel } from '../workspace-online'
import { CONTACT_COPY } from './details-copy'

export interface ContactRow {
  type: ContactChannel
  value: string
}

const storedValueOf = ({ type, value }: ContactRow) =>
  isPhoneChannel(type) ? toEnglishDigits(value.trim()) : value.trim()

const contactRowSchema = z.object({ type: z.enum(CONTACT_CHANNELS), value: z.string() }).check(
  z.refine((row) => storedValueOf(row) !== '', { error: CONTACT_COPY.required, path: ['value'] }),
  z.refine((row) => !isPhoneChannel(row.type) || isMobileNumber(storedValueOf(row)), {
    error: PHONE_RULE,
    path: ['value'],
  }),
)

export const contactFormSchema = z.object({ rows: z.array(contactRowSchema) })

export const contactInfoToRows = (info: ContactInfo | null): ContactRow[] =>
  CONTACT_CHANNELS.flatMap((type) => (info?.[type] ?? []).map((value) => ({ type, value })))

/**
 * Groups the rows in the order of `CONTACT_CHANNELS` and keeps their order within a channel. A
 * blank value becomes [], which `flatMap` drops; a channel without values gets no key.
 */
export function rowsToContactInfo(rows: ContactRow[]): ContactInfo | null {
  const lists = CONTACT_CHANNELS.flatMap((channel) => {
    const values = rows.flatMap((row) => (row.type === channel && storedValueOf(row)) || [])
    return values.length > 0 ? [[channel, values] as const] : []
  })
  return lists.length > 0 ? Object.fromEntries(lists) : null
}
