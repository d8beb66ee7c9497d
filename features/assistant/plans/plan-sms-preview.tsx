/*
 * Draws SMS texts as quoted messages, either one by one or collected from the steps of a plan.
 * Steps only supply the messages; a message brings its own text, recipients and the mark that
 * makes it a sample.
 */
import { MessageSquareText } from 'lucide-react'
import { cn } from '@/kit/foundation/cn'
import { SMS_PREVIEW_CAPTION, SMS_SAMPLE_CAPTION, SMS_SAMPLE_NOT_NOW, smsPreviewMeta } from '../model/plan-copy'
import type { PlanStep, PlanStepSms } from '../model/plan-view'
import { distinctBy } from '../model/read-values'

export function PlanSmsPreview({ sms, className }: { sms: PlanStepSms; className?: string }) {
  // A sample gets its own caption and a closing note in place of the line about recipients.
  // `whitespace-pre-line` keeps the line breaks of the text.
  return (
    <figure className={cn('flex flex-col gap-2 rounded-lg border bg-surface p-3', className)}>
      <figcaption className="flex items-center gap-1.5 text-caption text-ink-2">
        <MessageSquareText aria-hidden className="size-4" />
        {sms.sample ? SMS_SAMPLE_CAPTION : SMS_PREVIEW_CAPTION}
      </figcaption>
      <blockquote dir="rtl" className="wrap-anywhere whitespace-pre-line text-body-sm">
        {sms.text}
      </blockquote>
      <p className="border-t pt-2 text-caption text-ink-2">
        {sms.sample ? SMS_SAMPLE_NOT_NOW : smsPreviewMeta(sms.recipients)}
      </p>
    </figure>
  )
}

/** Each text once, however many steps send it. */
export function PlanSmsPreviews({ steps, className }: { steps: PlanStep[]; className?: string }) {
  // Steps without an SMS add nothing.
  const messages = steps.flatMap(({ sms }) => sms ?? [])
  // As no text is repeated after `distinctBy`, the text can serve as the key.
  return (
    <div className={cn('flex flex-col gap-2', className)}>
      {distinctBy(messages, ({ text }) => text).map((sms) => (
        <PlanSmsPreview key={sms.text} sms={sms} />
      ))}
    </div>
  )
}
