/*
 * Renders five groups of small marks: badges, status pills, status dots, avatars and icon circles.
 * Constant tables feed the repeated variants, and hand-written elements beside them cover cases
 * the tables leave out, such as a badge with an icon or a dot whose label is hidden. There is no
 * state and no handler, so the output depends on the tables and literals alone.
 */
import { Check, Scissors, Sparkles } from 'lucide-react'
import { Avatar } from '@/kit/marks/avatar'
import { Badge } from '@/kit/marks/badge'
import { IconCircle } from '@/kit/marks/icon-circle'
import { StatusDot } from '@/kit/marks/status-dot'
import { StatusPill } from '@/kit/marks/status-pill'
import { Sample } from '../sample'

/**
 * Pairs of variant and visible label. `as const` keeps the variants as literal types instead of
 * widening them to string. The variant is also the React key, so it may occur only once. 'success'
 * is not in the table because the component draws it by hand with a check icon.
 */
const BADGES = [
  ['default', 'پیش‌فرض'],
  ['tonal', '۳ خدمت'],
  ['brand', 'تازه'],
  ['neutral', 'بایگانی'],
  ['status-booked', 'قطعی'],
  ['status-pending', 'در انتظار'],
  ['status-in-progress', 'در حال انجام'],
  ['status-cancelled', 'لغو'],
  ['status-completed', 'انجام شد'],
  ['outline', 'پیش‌نویس'],
  ['ghost', 'اختیاری'],
  ['link', 'جزئیات'],
] as const
/**
 * Mapped twice, into pills and then into dots, so one added pair shows up in both groups.
 */
const STATUSES = [
  ['success', 'قطعی'],
  ['warning', 'در انتظار تأیید'],
  ['info', 'در حال انجام'],
  ['danger', 'نیامد'],
  ['neutral', 'بسته'],
  ['brand', 'تازه'],
] as const
const AREAS = ['calendar', 'customers', 'money', 'team', 'page'] as const

export default function MarkSamples() {
  return (
    <>
      <Sample title="نشان‌ها" className="gap-2">
        {BADGES.map(([variant, label]) => (
          <Badge key={variant} variant={variant}>
            {label}
          </Badge>
        ))}
        <Badge variant="success">
          <Check />
          پرداخت شد
        </Badge>
      </Sample>
      <Sample title="وضعیت" className="gap-2">
        {STATUSES.map(([tone, label]) => (
          <StatusPill key={tone} tone={tone} label={label} />
        ))}
      </Sample>
      <Sample title="وضعیت در ردیف‌ها" className="gap-4">
        {STATUSES.map(([tone, label]) => (
          <StatusDot key={tone} tone={tone} label={label} />
        ))}
        <StatusDot tone="brand" label="خوانده نشده" labelHidden />
      </Sample>
      <Sample title="چهره‌ها">
        <Avatar size="lg" name="نگار احمدی" />
        <Avatar name="پریسا کاظمی" />
        <Avatar size="sm" name="سمیرا" />
        <Avatar decorative />
      </Sample>
      <Sample title="دایرهٔ نماد">
        <IconCircle size="lg">
          <Scissors />
        </IconCircle>
        <IconCircle size="sm">
          <Scissors />
        </IconCircle>
        <IconCircle section="vorli">
          <Sparkles />
        </IconCircle>
        {AREAS.map((section) => (
          <IconCircle key={section} section={section} tone="section">
            <Scissors />
          </IconCircle>
        ))}
      </Sample>
    </>
  )
}
