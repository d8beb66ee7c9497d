/*
 * Holds the Persian wording and the choices offered for surveys, reviews and their settings, with
 * the helpers that turn stored values into labels. Tables typed as a Record must cover their whole
 * union, while option lists also fix the order of display. Lookups search these lists and differ
 * in what they return for an unknown value: null, the raw value or the default's text.
 */
import type { StatusTone } from '@/kit/marks/status-tone'
import type { FollowupState, HideReason, HideWarning, PublishState, ReviewCounts, ReviewFilterValue } from './review'
import type { AfterVisitDelay, MapService, PublishMode, SurveyStatus } from './survey'
import { faNumber, faPercent } from './survey-numbers'

interface Option<Value extends string> {
  value: Value
  label: string
}

interface TonedLabel {
  label: string
  tone: StatusTone
}

/**
 * A new status does not compile until it has a label and a tone here.
 */
export const SURVEY_STATUS_LABELS: Record<SurveyStatus, TonedLabel> = {
  draft: { label: 'پیش‌نویس', tone: 'neutral' },
  active: { label: 'فعال', tone: 'success' },
  paused: { label: 'متوقف', tone: 'warning' },
  archived: { label: 'بایگانی', tone: 'neutral' },
}

export const PUBLISH_STATE_LABELS: Record<PublishState, TonedLabel> = {
  not_public: { label: 'فقط برای شما', tone: 'neutral' },
  pending: { label: 'در انتظار انتشار', tone: 'warning' },
  published: { label: 'روی صفحه', tone: 'success' },
  hidden: { label: 'پنهان', tone: 'neutral' },
}

/**
 * The first two are not publish states and have their own labels. The others borrow theirs from
 * the state labels, so a filter and the mark on a review read the same.
 */
export const REVIEW_FILTERS: Option<ReviewFilterValue>[] = [
  { value: 'all', label: 'همه' },
  { value: 'needs_reply', label: 'بی‌پاسخ' },
  ...(['pending', 'published', 'hidden', 'not_public'] as const).map((value) => ({
    value,
    label: PUBLISH_STATE_LABELS[value].label,
  })),
]

/**
 * Unlike a Record, a list may lack a member of its union without a compile error; a reason missing
 * here has no label.
 */
export const HIDE_REASONS: Option<HideReason>[] = [
  { value: 'abuse', label: 'توهین یا ناسزا' },
  { value: 'personal_data', label: 'اطلاعات شخصی' },
  { value: 'not_customer', label: 'از مشتری واقعی نیست' },
  { value: 'unrelated', label: 'به مجموعه ربطی ندارد' },
  { value: 'duplicate', label: 'تکراری' },
  { value: 'other', label: 'دلیل دیگر' },
]

export const PUBLISH_MODES: (Option<PublishMode> & { description: string })[] = [
  { value: 'auto_all', label: 'همه خودکار', description: 'هر نظری که مشتری اجازه داده، بعد از مهلت منتشر می‌شود.' },
  { value: 'auto_high', label: 'امتیاز ۴ و ۵ خودکار', description: 'بقیه منتظر می‌مانند تا خودتان منتشر کنید.' },
  { value: 'manual', label: 'خودم منتشر می‌کنم', description: 'هیچ نظری بدون انتخاب شما روی صفحه نمی‌رود.' },
]

export const FOLLOWUP_STATES: Option<FollowupState>[] = [
  { value: 'none', label: 'بدون پیگیری' },
  { value: 'open', label: 'باید پیگیری شود' },
  { value: 'contacted', label: 'با مشتری حرف زدم' },
  { value: 'resolved', label: 'حل شد' },
]

/**
 * This value and the label below describe one delay and must change together: the option list and
 * the fallbacks both use them.
 */
export const DEFAULT_AFTER_VISIT_DELAY = '120' satisfies AfterVisitDelay
const DEFAULT_DELAY_LABEL = '۲ ساعت بعد'

export const AFTER_VISIT_DELAYS: Option<AfterVisitDelay>[] = [
  { value: '60', label: '۱ ساعت بعد' },
  { value: DEFAULT_AFTER_VISIT_DELAY, label: DEFAULT_DELAY_LABEL },
  { value: '240', label: '۴ ساعت بعد' },
  { value: 'next_morning', label: 'فردا ساعت ۱۰ صبح' },
]

/**
 * The numeric keys are the strings "60", "120" and "240" at run time, so the option values find
 * them.
 */
const AFTER_VISIT_HELP: Record<AfterVisitDelay, string> = {
  60: 'یک ساعت بعد از بستن نوبت، پیامک نظرسنجی به مشتری می‌رسد.',
  120: 'دو ساعت بعد از بستن نوبت، پیامک نظرسنجی به مشتری می‌رسد.',
  240: 'چهار ساعت بعد از بستن نوبت، پیامک نظرسنجی به مشتری می‌رسد.',
  next_morning: 'فردای نوبت ساعت ۱۰ صبح، پیامک نظرسنجی به مشتری می‌رسد.',
}

/**
 * 0 is a real choice, publishing without delay; switched off is null, not 0.
 */
export const AUTO_PUBLISH_DAY_CHOICES = [0, 1, 2, 3, 7]
export const COOLDOWN_DAY_CHOICES = [7, 14, 30, 60, 90]

export const MAP_LINK_FIELDS: { key: MapService; label: string; placeholder: string }[] = [
  { key: 'balad', label: 'بلد', placeholder: 'https://balad.ir/p/…' },
  { key: 'neshan', label: 'نشان', placeholder: 'https://neshan.org/maps/places/…' },
  { key: 'google', label: 'گوگل مپ', placeholder: 'https://maps.app.goo.gl/…' },
]

/**
 * Takes any string, so stored values need no check beforehand. Null, undefined and unknown values
 * find nothing, and each caller picks its own fallback.
 */
const optionOf = <Value extends string>(options: Option<Value>[], value?: string | null) =>
  options.find((option) => option.value === value)

export const hideReasonLabel = (value?: string | null) => optionOf(HIDE_REASONS, value)?.label ?? null

/**
 * An unknown mode is shown as it is stored rather than left empty.
 */
export const publishModeLabel = (value: string) => optionOf(PUBLISH_MODES, value)?.label ?? value

/**
 * "none" is in the list to be chosen, but yields null here, the same as an unknown state.
 */
export const followupLabel = (value?: string | null) =>
  value === 'none' ? null : (optionOf(FOLLOWUP_STATES, value)?.label ?? null)

/**
 * No delay, or one that is not offered, reads as the default of two hours.
 */
export const afterVisitDelayLabel = (value?: string | null) =>
  optionOf(AFTER_VISIT_DELAYS, value)?.label ?? DEFAULT_DELAY_LABEL

/**
 * The value passes through the option list first, so the table is indexed only by a known key:
 * "90" is not offered and gets the help for "120".
 */
export const afterVisitHelp = (value?: string | null) =>
  AFTER_VISIT_HELP[optionOf(AFTER_VISIT_DELAYS, value)?.value ?? DEFAULT_AFTER_VISIT_DELAY]

export function daysLabel(days: number | null): string {
  // Null must be told apart from 0 before the number is formatted: null is off, 0 is at once, 3 is
  // "۳ روز".
  if (days === null) return 'خاموش'
  return days === 0 ? 'بی‌درنگ' : `${faNumber(days)} روز`
}

/**
 * Zero or less means no waiting time, so a survey may follow each visit.
 */
export const cooldownLabel = (days: number) => (days <= 0 ? 'بعد از هر نوبت' : `هر ${faNumber(days)} روز یک بار`)

export function filterChipLabel({ value, label }: Option<ReviewFilterValue>, counts?: ReviewCounts | null): string {
  // A count of 0 is still shown; testing for truth instead of type would drop it. Without counts,
  // the plain label remains.
  const count = counts?.[value]
  return typeof count === 'number' ? `${label} ${faNumber(count)}` : label
}

/**
 * Builds one to three lines, and the last is always there. The first needs at least one low
 * review. The second is left out only for null, since a share of 0 is worth saying: 0.456 reads
 * "۴۶٪".
 */
export function hideWarningLines({ transparency, lowCount, shownLowCount }: HideWarning): string[] {
  return [
    ...(lowCount > 0 ? [`از ${faNumber(lowCount)} نظر کم، ${faNumber(shownLowCount)} نظر روی صفحه است.`] : []),
    ...(transparency === null ? [] : [`الان ${faPercent(transparency)} نظرها روی صفحه است.`]),
    'صفحه‌ای که نظر کم ندارد، برای مشتری کمتر باورکردنی است.',
  ]
}

/** An empty field is valid: every link is optional. */
export function isValidMapLink(text: string): boolean {
  const link = text.trim()
  try {
    // Emptiness is tested first because `URL` throws on an empty string. The protocol includes its
    // colon.
    return link === '' || new URL(link).protocol === 'https:'
  } catch {
    // Text that does not parse, such as an address without a scheme, counts as invalid instead of
    // throwing at the caller.
    return false
  }
}
