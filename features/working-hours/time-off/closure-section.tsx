import { Plus } from 'lucide-react'
import { type ReactNode, useEffect, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { SectionHeader } from '@/kit/lists/section-header'

interface ClosureSectionProps {
  copy: { title: string; description: string; add: string }
  /** The form is open, and stands in for the add button. */
  adding: boolean
  /** Absent for a viewer who may only look. */
  onAdd?: () => void
  children: ReactNode
}

export function ClosureSection({ copy, adding, onAdd, children }: ClosureSectionProps) {
  const addButton = useRef<HTMLButtonElement>(null)
  const wasAdding = useRef(adding)

  // The focus goes with the form that held it; the button that opened the form takes it back.
  useEffect(() => {
    const formClosed = wasAdding.current && !adding
    wasAdding.current = adding
    if (formClosed && document.activeElement === document.body) addButton.current?.focus({ preventScroll: true })
  }, [adding])

  const action = onAdd && !adding && (
    <Button ref={addButton} type="button" variant="text" size="sm" className="-my-1.5 -me-3 h-11 px-3" onClick={onAdd}>
      <Plus />
      {copy.add}
    </Button>
  )

  return (
    <section aria-label={copy.title} className="flex flex-col gap-2">
      <SectionHeader size="lg" title={copy.title} description={copy.description} action={action} />
      <div className="flex flex-col gap-4">{children}</div>
    </section>
  )
}
