/*
 * Gives the contact channels their Persian labels and derives from that table the value and label
 * pairs for a select, in the same order.
 */
import type { ContactChannel } from './workspace-online'

/** In the order in which they are offered. */
export const CONTACT_CHANNEL_LABELS = {
  phoneCall: 'شمارهٔ تماس',
  whatsapp: 'شمارهٔ واتساپ',
  instagram: 'آیدی اینستاگرام',
  telegramId: 'آیدی تلگرام',
  baleId: 'آیدی بله',
  eitaaId: 'آیدی ایتا',
} satisfies Record<ContactChannel, string>

export const CONTACT_CHANNEL_OPTIONS = Object.entries(CONTACT_CHANNEL_LABELS).map(([value, label]) => ({
  value,
  label,
}))
