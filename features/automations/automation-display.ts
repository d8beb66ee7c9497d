/*
 * Builds the Persian text that describes automations, templates, previews and the SMS wallet, and
 * sorts templates into sections. The functions keep no state and do no requests: each takes a
 * record as the server gave it, tolerates missing fields and falls back step by step to fixed
 * copy. The formatters for figures and the wallet alert return null when there is nothing to say.
 */
import { readFields } from '@/core/api/read-answer'
import { toPersianDigits } from '@/core/digits'
import { formatPrice, readAmount } from '@/kit/format/numbers'
import type {
  Automation,
  AutomationConfig,
  AutomationGroup,
  AutomationPreview,
  AutomationsSummary,
  AutomationTemplate,
} from './automation'
import { AUTOMATION_GROUP_LABELS } from './automation-labels'

export const UNNAMED_AUTOMATION = 'پیامک خودکار'

const DISPLAY_COPY = {
  noDescription: 'توضیحاتی برای این پیامک خودکار ثبت نشده است.',
  noTemplateDescription: 'توضیحی برای این الگو ثبت نشده است.',
  perMessage: (cost: string) => `هر پیامک ${cost} تومان`,
  perMonth: (cost: string) => `با نوبت‌های ۳۰ روز گذشته حدود ${cost} تومان در ماه`,
  stats: (sent: string, notSent: string) => `۳۰ روز گذشته: ${sent} ارسال شد · ${notSent} نرفت`,
  because: (reason: string) => `، چون ${reason}`,
}

const WALLET_ALERT_COPY = {
  lasts: (days: string) => `موجودی کیف پول پیامک برای حدود ${days} روز کافی است.`,
  low: 'موجودی کیف پول پیامک کم است و به‌زودی پیامک‌ها نمی‌روند.',
  blocked: 'کیف پول پیامک خالی است و این هفته پیامک‌هایی به مشتری‌ها نرسید.',
  empty: 'کیف پول پیامک خالی است و پیامک‌ها به مشتری‌ها نمی‌رسند.',
}

/** The platform's notices to the team. Each member chooses them in her notification settings, not here. */
const PLATFORM_NOTIFICATION_KEYS: unknown[] = [
  'owner_new_online_booking_sms',
  'owner_booking_pending_sms',
  'staff_agenda',
]

/**
 * Chained with `||`, not `??`, so that a blank text falls through to the next source just as a
 * missing one does.
 */
export const getAutomationDisplayName = ({ display, name, automationTemplate: template }: Automation) =>
  display?.titleFa?.trim() || name?.trim() || template?.title || template?.name || UNNAMED_AUTOMATION

export const getAutomationDescription = ({ display, description, automationTemplate: template }: Automation) =>
  display?.whenFa?.trim() || description?.trim() || template?.description?.trim() || DISPLAY_COPY.noDescription

export const getTemplateTitle = ({ display, title, name }: AutomationTemplate) =>
  display?.titleFa?.trim() || title || name

export const getTemplateDescription = ({ display, description }: AutomationTemplate) =>
  display?.whenFa?.trim() || description?.trim() || DISPLAY_COPY.noTemplateDescription

/**
 * The template's name is consulted only where the display has no key, so a display key outside the
 * list makes this false whatever the name is.
 */
export const isVorlaNotificationAutomation = ({ display, automationTemplate }: Automation) =>
  PLATFORM_NOTIFICATION_KEYS.includes(display?.key || automationTemplate?.name)

export const isVorlaNotificationTemplate = ({ display, name }: AutomationTemplate) =>
  PLATFORM_NOTIFICATION_KEYS.includes(display?.key || name)

/**
 * Removable unless the display says `false` outright; a missing display or flag counts as
 * removable.
 */
export const isAutomationRemovable = ({ display }: Automation) => display?.removable !== false

export const normalizeTemplateDefaultConfig = (value: unknown): AutomationConfig => readFields(value)

/** Templates of no known group come last, under `null`. */
export function groupTemplates(templates: AutomationTemplate[]) {
  // `Object.keys` keeps the order in which the labels are written, so reordering them there
  // reorders the sections here.
  const groups = Object.keys(AUTOMATION_GROUP_LABELS) as AutomationGroup[]
  const groupOf = ({ display }: AutomationTemplate) => groups.find((group) => group === display?.group) ?? null
  // `groupOf` gives each template exactly one group or `null`, so none is lost or shown twice.
  // Within a section the order of the input is kept.
  return [...groups, null]
    .map((group) => ({ group, templates: templates.filter((template) => groupOf(template) === group) }))
    .filter((section) => section.templates.length > 0)
}

export function formatPreviewMeta({ costToman, monthlyEstimate }: AutomationPreview, withMonthlyEstimate: boolean) {
  const perMessage = DISPLAY_COPY.perMessage(formatPrice(costToman))
  const monthly = monthlyEstimate?.costToman
  // With 150 per message and 9000 per month both parts are shown; a monthly cost of 0, or no
  // estimate, leaves the price per message alone.
  const hasEstimate = withMonthlyEstimate && typeof monthly === 'number' && monthly > 0
  return hasEstimate ? `${perMessage} · ${DISPLAY_COPY.perMonth(formatPrice(monthly))}` : perMessage
}

export function formatStats30dLine(stats?: Automation['stats30d'] | null) {
  // The server may send a count as a number or as text: "12" is read as 12, and a missing count as
  // 0.
  const [sent, notSent] = [readAmount(stats?.sent), readAmount(stats?.notSent)]
  if (sent === 0 && notSent === 0) return null
  const line = DISPLAY_COPY.stats(formatPrice(sent), formatPrice(notSent))
  const reason = stats?.topNotSentReasonFa?.trim()
  return notSent > 0 && reason ? line + DISPLAY_COPY.because(reason) : line
}

export function getWalletAlertCopy(summary?: AutomationsSummary | null) {
  // A missing summary leaves `state` undefined, which passes both checks below and ends in null.
  const { state, daysLeft, blockedCount7d = 0 } = summary?.wallet ?? {}
  if (state === 'empty') return blockedCount7d > 0 ? WALLET_ALERT_COPY.blocked : WALLET_ALERT_COPY.empty
  if (state !== 'low') return null
  return typeof daysLeft === 'number' ? WALLET_ALERT_COPY.lasts(toPersianDigits(daysLeft)) : WALLET_ALERT_COPY.low
}
