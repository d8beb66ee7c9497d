import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

interface OpenAreaProps {
  onOpen?: () => void
  className: string
  children: ReactNode
}

/** The body of an appointment's row or card: a button when there is something to open. */
export function OpenArea({ onOpen, className, children }: OpenAreaProps) {
  if (!onOpen) return <div className={className}>{children}</div>
  return (
    <button type="button" onClick={() => onOpen()} className={cn('pressable [--press-scale:0.99]', className)}>
      {children}
    </button>
  )
}
