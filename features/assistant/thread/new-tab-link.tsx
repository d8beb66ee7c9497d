import type { ComponentProps } from 'react'
import { THREAD_COPY } from './thread-copy'

/** A link out of the panel, which learns nothing of where it was opened from. */
export function NewTabLink({ children, ...props }: ComponentProps<'a'>) {
  return (
    <a target="_blank" rel="noopener noreferrer" {...props}>
      {children}
      <span className="sr-only">{THREAD_COPY.newTab}</span>
    </a>
  )
}
