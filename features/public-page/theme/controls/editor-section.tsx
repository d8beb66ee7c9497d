/*
 * Lays out a titled block of the editor, with a generated heading id that names the section for
 * assistive technology and stays unique when several sections are on the page.
 */
import { type ReactNode, useId } from 'react'
import { cn } from '@/kit/foundation/cn'

interface EditorSectionProps {
  title: string
  description?: string
  className?: string
  children: ReactNode
}

export function EditorSection({ title, description, className, children }: EditorSectionProps) {
  const titleId = useId()
  return (
    <section aria-labelledby={titleId} className={cn('flex flex-col gap-5', className)}>
      <div>
        <h2 id={titleId} className="text-headline">
          {title}
        </h2>
        {description && <p className="mt-1 text-body-sm text-ink-2">{description}</p>}
      </div>
      {children}
    </section>
  )
}
