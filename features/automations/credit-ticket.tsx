import { CalendarDays, Check, type LucideIcon } from 'lucide-react'
import type { CSSProperties, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Badge } from '@/kit/marks/badge'
import { CREDIT_COPY } from './credit-copy'
import { CREDIT_STATUS_BADGE, CREDIT_STATUS_LABEL, formatJalaliDay, getStubValue } from './credit-labels'
import { type CustomerCredit, isCreditUsable } from './customer-credit'

/** The border of a chosen credit. */
export const SELECTED_EDGE = 'border-ink'

// Each layer covers one half of the card and leaves its notch out. Real holes, since the ground behind differs.
const notch = (edge: 'top' | 'bottom') =>
  `radial-gradient(circle at var(--tear) ${edge === 'top' ? '0' : '100%'}, transparent 9.6px, black 10.2px) ${edge} / 100% 51% no-repeat`
const NOTCHES: CSSProperties = { mask: `${notch('top')}, ${notch('bottom')}` }

/** A critically damped spring, sampled: it comes to rest without overshooting. */
const SPRING = 'linear(0, 0.06 5%, 0.191 10%, 0.475 20%, 0.692 30%, 0.829 40%, 0.908 50%, 0.952 60%, 0.983 75%, 1)'

interface CreditTicketProps {
  credit: CustomerCredit
  highlight?: ReactNode
  footer?: ReactNode
  hideStatus?: boolean
  selected?: boolean
  disabled?: boolean
  className?: string
}

export function CreditTicket({
  credit,
  highlight,
  footer,
  hideStatus = false,
  selected = false,
  disabled = false,
  className,
}: CreditTicketProps) {
  const { status, title, benefitLabel, conditionLabels } = credit
  const stub = getStubValue(credit)
  const dimmed = disabled || !isCreditUsable(credit)
  const expiry = formatJalaliDay(credit.expiresAt)
  // Grey words would be unreadable once faded. The badge and the footer say why a ticket is dimmed, so they stay clear.
  const faded = dimmed && 'text-ink opacity-70'
  const edge = cn('border transition-colors', selected && SELECTED_EDGE)

  return (
    <div
      data-slot="credit-ticket"
      style={NOTCHES}
      className={cn(
        'relative flex min-h-28 rounded-xl text-start [--tear:calc(100%-92.5px)] ltr:[--tear:92.5px]',
        edge,
        selected ? 'bg-sunken' : 'bg-surface',
        className,
      )}
    >
      <div
        className={cn(
          'flex w-[92px] shrink-0 flex-col items-center justify-center rounded-s-[15px] border-e border-dashed px-1.5 py-3 text-center',
          dimmed
            ? 'border-line-strong/60 bg-sunken text-ink-2'
            : 'border-credit/40 bg-palette-green-background text-credit',
        )}
      >
        <span className={cn('nums-price max-w-full font-extrabold', stubSize(stub.value))}>{stub.value}</span>
        {stub.unit && <span className="text-balance text-micro">{stub.unit}</span>}
      </div>

      <div className="flex min-w-0 flex-1 flex-col justify-center gap-1 px-4 py-3">
        <div className="flex flex-wrap items-start justify-between gap-x-2 gap-y-1">
          <span className={cn('min-w-0 grow basis-32 font-semibold text-body text-ink', faded)}>{benefitLabel}</span>
          {!hideStatus && status !== 'active' && (
            <Badge variant={CREDIT_STATUS_BADGE[status]}>{CREDIT_STATUS_LABEL[status]}</Badge>
          )}
        </div>
        {title !== benefitLabel && (
          <span dir="auto" className={cn('max-w-full self-start truncate text-body-sm text-ink-2', faded)}>
            {title}
          </span>
        )}
        {highlight && <span className="font-semibold text-body-sm text-credit">{highlight}</span>}
        {(conditionLabels.length > 0 || expiry) && (
          <ul className={cn('text-ink-2', faded)}>
            {conditionLabels.map((label) => (
              <TicketLine key={label} icon={Check}>
                {label}
              </TicketLine>
            ))}
            {expiry && (
              <TicketLine icon={CalendarDays}>
                {status === 'expired' ? CREDIT_COPY.expiredOn(expiry) : CREDIT_COPY.validUntil(expiry)}
              </TicketLine>
            )}
          </ul>
        )}
        {footer}
      </div>

      {/* The mask cuts the border too; these rings carry it round the notches. */}
      <span aria-hidden className={cn('absolute start-[80.5px] -top-3 size-[22px] rounded-full', edge)} />
      <span aria-hidden className={cn('absolute start-[80.5px] -bottom-3 size-[22px] rounded-full', edge)} />
      <SelectedTick shown={selected} className="absolute start-2 top-2" />
    </div>
  )
}

/** An amount that is no round thousand is written out, and must still fit the stub. */
function stubSize(value: string) {
  if (value.length <= 4) return 'text-title-1'
  return value.length <= 7 ? 'text-title-2' : 'text-body-sm'
}

/** A list item of a ticket: a condition, the expiry or a note. */
export function TicketLine({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) {
  return (
    <li className="flex gap-1.5 text-caption">
      <Icon aria-hidden className="mt-1 size-3.5" />
      <span className="min-w-0">{children}</span>
    </li>
  )
}

/** Always drawn, so that it can leave the way it came. */
export function SelectedTick({ shown, className }: { shown: boolean; className?: string }) {
  return (
    <span
      aria-hidden
      style={{ transitionTimingFunction: SPRING }}
      className={cn(
        'flex size-5 shrink-0 items-center justify-center rounded-full bg-ink text-on-ink',
        'transition-[opacity,scale] duration-300 motion-reduce:duration-fast',
        !shown && 'opacity-0 motion-safe:scale-40',
        className,
      )}
    >
      <Check className="size-3" strokeWidth={3} />
    </span>
  )
}
