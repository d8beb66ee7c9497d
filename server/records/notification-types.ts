/*
 * Lists the notices by group, with the roles that get each one and the limits on their channels,
 * and works out which channels carry a notice. The table gives the limits for a role; `carriersOf`
 * combines them with the connected channels and those switched off. It takes the limits as an
 * argument and does not look up the role itself.
 */
import type { WorkspaceRole } from '@/core/workspace/workspace'
import {
  isChannelConnected,
  NOTIFICATION_CHANNELS,
  type NotificationChannel,
  type NotificationChannels,
} from '@/features/notifications/notification-preferences'

/**
 * `locked` is tested first and outweighs everything else: such a channel carries the notice even
 * if it is switched off, not connected or also listed as unavailable.
 */
interface ChannelLimits {
  locked?: NotificationChannel[]
  /**
   * Left out even when the channel is connected and was not switched off.
   */
  unavailable?: NotificationChannel[]
}

/** What brings a notice: the channels that cannot be switched off, and those that are connected and were not. */
export const carriersOf = (
  channels: NotificationChannels,
  { locked = [], unavailable = [] }: ChannelLimits,
  offChannels: NotificationChannel[] = [],
) =>
  NOTIFICATION_CHANNELS.filter(
    (channel) =>
      locked.includes(channel) ||
      (isChannelConnected(channels, channel) && !unavailable.includes(channel) && !offChannels.includes(channel)),
  )

export interface NotificationType {
  /**
   * Names the single notice; the `key` of a group is a separate name one level up.
   */
  typeKey: string
  title: string
  description: string
  /** The roles that get this notice, each with the channels that it cannot choose. */
  roles: Partial<Record<WorkspaceRole, ChannelLimits>>
}

/**
 * Both lists fall back to empty, so the member's connections and choices alone decide. This
 * differs from leaving a role out of `roles`, which means that it does not get the notice.
 */
const FREE: ChannelLimits = {}
/**
 * With "sms" among the switched-off channels, `carriersOf` still returns it; the other channels
 * stay a free choice.
 */
const ALWAYS_SMS: ChannelLimits = { locked: ['sms'] }
/**
 * The opposite case: "sms" drops out whatever was chosen, and the other channels follow the usual
 * test.
 */
const NEVER_SMS: ChannelLimits = { unavailable: ['sms'] }

/**
 * Limits differ by role within one notice: for `booking_pending` an owner cannot switch off SMS,
 * an admin can, and staff are not listed at all. The three limit constants are shared objects, so
 * changing one in place would change every role that uses it.
 */
export const NOTIFICATION_GROUPS: { key: string; title: string; types: NotificationType[] }[] = [
  {
    key: 'appointments',
    title: 'نوبت‌ها',
    types: [
      {
        typeKey: 'new_online_booking',
        title: 'نوبت آنلاین تازه',
        description: 'وقتی مشتری از صفحهٔ شما نوبت می‌گیرد',
        roles: { owner: FREE, admin: FREE, staff: NEVER_SMS },
      },
      {
        typeKey: 'booking_pending',
        title: 'نوبت در انتظار تأیید',
        description: 'وقتی درخواستی منتظر پاسخ شماست',
        roles: { owner: ALWAYS_SMS, admin: FREE },
      },
      {
        typeKey: 'staff_agenda',
        title: 'برنامهٔ روز',
        description: 'هر صبح، فهرست نوبت‌های همان روز شما',
        roles: { owner: FREE, admin: FREE, staff: FREE },
      },
      {
        typeKey: 'deposit_receipt',
        title: 'رسید بیعانه',
        description: 'وقتی مشتری رسید واریز بیعانه را ثبت می‌کند',
        roles: { owner: FREE, admin: FREE },
      },
    ],
  },
  {
    key: 'customers',
    title: 'مشتری‌ها',
    types: [
      {
        typeKey: 'customer_low_rating',
        title: 'امتیاز پایین مشتری',
        description: 'وقتی مشتری از نوبتش راضی نبوده است',
        roles: { owner: FREE, admin: NEVER_SMS },
      },
      {
        typeKey: 'first_online_booking',
        title: 'اولین نوبت آنلاین',
        description: 'یک بار، وقتی صفحهٔ شما اولین نوبتش را می‌گیرد',
        roles: { owner: FREE },
      },
    ],
  },
  {
    key: 'account',
    title: 'حساب و اشتراک',
    types: [
      {
        typeKey: 'wallet',
        title: 'کیف پیامک',
        description: 'وقتی موجودی رو به پایان است',
        roles: { owner: ALWAYS_SMS, admin: FREE },
      },
      {
        typeKey: 'subscription',
        title: 'اشتراک',
        description: 'چند روز مانده به پایان اشتراک',
        roles: { owner: ALWAYS_SMS },
      },
      {
        typeKey: 'onboarding',
        title: 'راه‌اندازی مجموعه',
        description: 'یادآوری کارهایی که از راه‌اندازی مانده است',
        roles: { owner: FREE },
      },
      {
        typeKey: 'support_answer',
        title: 'پاسخ پشتیبانی',
        description: 'وقتی تیم ورلا به درخواست شما جواب می‌دهد',
        roles: { owner: NEVER_SMS, admin: NEVER_SMS, staff: NEVER_SMS },
      },
      {
        typeKey: 'vorla_survey',
        title: 'نظرسنجی ورلا',
        description: 'گاهی نظرتان را دربارهٔ ورلا می‌پرسیم',
        roles: { owner: NEVER_SMS },
      },
    ],
  },
]
