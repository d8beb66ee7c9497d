/*
 * Shows a failure with a retry button, built from the Empty parts. The alert role sits on the
 * header alone, so the announcement covers the title and body but not the button.
 */
import { CircleAlert } from 'lucide-react'
import type { MouseEventHandler, ReactNode } from 'react'
import { Button } from '@/kit/actions/button'
import { Empty, EmptyContent, EmptyDescription, EmptyHeader, EmptyMedia, EmptyTitle } from './empty'
import { FEEDBACK_COPY } from './feedback-copy'

export interface ErrorStateProps {
  title: ReactNode
  body?: ReactNode
  /**
   * Replaces the default icon; null and undefined fall back to it. Hidden from screen readers
   * either way.
   */
  icon?: ReactNode
  onRetry: MouseEventHandler<HTMLButtonElement>
  className?: string
}

export function ErrorState({ title, body, icon, onRetry, className }: ErrorStateProps) {
  return (
    <Empty data-slot="error-state" className={className}>
      <EmptyHeader role="alert">
        <EmptyMedia variant="icon" aria-hidden>
          {icon ?? <CircleAlert />}
        </EmptyMedia>
        <EmptyTitle>{title}</EmptyTitle>
        {body && <EmptyDescription>{body}</EmptyDescription>}
      </EmptyHeader>
      <EmptyContent>
        <Button type="button" variant="neutral" onClick={onRetry}>
          {FEEDBACK_COPY.retry}
        </Button>
      </EmptyContent>
    </Empty>
  )
}
