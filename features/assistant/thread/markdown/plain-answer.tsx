import { cn } from '@/kit/foundation/cn'

export interface AnswerTextProps {
  content: string
  /** The text is still growing: half-written syntax is held back. */
  streaming?: boolean
  className?: string
}

/** An answer as it was written, for while its Markdown cannot be drawn. */
export function PlainAnswer({ content, className }: AnswerTextProps) {
  return (
    <div dir="auto" className={cn('max-w-2xl whitespace-pre-wrap text-body-sm', className)}>
      {content}
    </div>
  )
}
