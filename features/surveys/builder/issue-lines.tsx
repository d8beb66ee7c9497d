import { flushSync } from 'react-dom'
import { FieldError } from '@/kit/forms/field'
import { cn } from '@/kit/foundation/cn'

export function IssueLines({ messages, className }: { messages: string[]; className?: string }) {
  if (messages.length === 0) return null
  return (
    <div data-slot="issue-lines" className={cn('flex flex-col gap-1', className)}>
      {[...new Set(messages)].map((message) => (
        <FieldError key={message}>{message}</FieldError>
      ))}
    </div>
  )
}

/** The issues stand at the end of a long form: after a refused `submit` they are brought into sight. */
export function submitShowingIssues(form: HTMLElement | null, submit: () => void) {
  flushSync(submit)
  form?.querySelector('[data-slot=issue-lines]')?.scrollIntoView({ block: 'center' })
}
