/*
 * Picks the icons for notification channels and types, with the bell for a type that has none of
 * its own.
 */
import {
  Award,
  Bell,
  Calendar,
  CalendarPlus,
  Clock,
  Crown,
  createLucideIcon,
  Headset,
  type LucideIcon,
  MessageCircleQuestionMark,
  MessageSquare,
  MessageSquareText,
  ReceiptText,
  Rocket,
  Wallet,
} from 'lucide-react'
import type { NotificationChannel } from './notification-preferences'

/**
 * Made with the library's own factory, so it takes the same props as its other icons.
 */
export const BaleIcon = createLucideIcon('bale', [
  ['path', { key: 'bubble', strokeWidth: '1.5', d: 'M3 21v-9a9 9 0 1 1 9 9Z' }],
  ['path', { key: 'tick', strokeWidth: '1.5', d: 'm8.25 12.25 2.75 2.75 5-5.5' }],
])

/**
 * `satisfies` makes a channel without an icon a type error, yet keeps the exact keys.
 */
export const CHANNEL_ICONS = {
  sms: MessageSquare,
  bale: BaleIcon,
  push: Bell,
} satisfies Record<NotificationChannel, LucideIcon>

const TYPE_ICONS: Record<string, LucideIcon> = {
  new_online_booking: CalendarPlus,
  booking_pending: Clock,
  staff_agenda: Calendar,
  wallet: Wallet,
  subscription: Crown,
  onboarding: Rocket,
  first_online_booking: Award,
  deposit_receipt: ReceiptText,
  support_answer: Headset,
  vorla_survey: MessageCircleQuestionMark,
  customer_low_rating: MessageSquareText,
}

export const notificationTypeIcon = (typeKey: string) => TYPE_ICONS[typeKey] ?? Bell
