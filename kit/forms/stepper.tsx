import { Minus, Plus } from 'lucide-react'
import type { ReactNode } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { Button } from '@/kit/actions/button'

interface StepperProps {
  value: number
  onChange: (value: number) => void
  /** The names of the two buttons. */
  fewer: string
  more: string
  disabled?: boolean
  /** The figure itself, as text or as a field. */
  children: ReactNode
}

/** A count between two buttons, from one upwards. */
export function Stepper({ value, onChange, fewer, more, disabled, children }: StepperProps) {
  const step = { type: 'button', variant: 'neutral', size: 'icon' } as const
  return (
    <div data-slot="stepper" {...PRESSED_IN_A_ROW} className="flex items-center gap-2">
      <Button {...step} aria-label={fewer} disabled={disabled || value <= 1} onClick={() => onChange(value - 1)}>
        <Minus aria-hidden />
      </Button>
      {children}
      <Button {...step} aria-label={more} disabled={disabled} onClick={() => onChange(value + 1)}>
        <Plus aria-hidden />
      </Button>
    </div>
  )
}
