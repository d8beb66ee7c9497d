/*
 * Draws one appointment as a line of a list. Time, client, service and note sit in an `OpenArea`,
 * which is a button only when `onOpen` is given. The end of the row holds either the actions or,
 * when there are none, a dot for the status. Both stand beside the open area, so a press on an
 * action never reaches `onOpen`.
 */
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { StatusDot } from '@/kit/marks/status-dot'
import { OpenArea } from './open-area'
import { ServiceTag } from './service-tag'
import type { StatusMark } from './status-mark'

interface AppointmentRowProps extends ComponentProps<'div'> {
  time: ReactNode
  client: ReactNode
  service?: ReactNode
  /**
   * Read only together with `service`; without a service no tag is drawn.
   */
  serviceColor?: string | null
  meta?: ReactNode
  status?: StatusMark
  /** Shown in place of the status. */
  actions?: ReactNode
  /**
   * Called without the click event. Leaving it out turns the body into a plain block that cannot
   * be focused.
   */
  onOpen?: () => void
  /** Not yet confirmed. */
  tentative?: boolean
}

export function AppointmentRow({
  time,
  client,
  service,
  serviceColor,
  meta,
  status,
  actions,
  onOpen,
  tentative = false,
  className,
  ...props
}: AppointmentRowProps) {
  // The remaining props are spread after `data-slot` and `role`, so a caller can replace either;
  // `className` is taken out first and merged instead.
  return (
    // biome-ignore lint/a11y/useSemanticElements: the lists that hold these rows are elements with the list role, not <ul>
    <div
      data-slot="appointment-row"
      role="listitem"
      className={cn('flex items-center gap-3 border-line border-b py-3 last:border-b-0', className)}
      {...props}
    >
      <OpenArea onOpen={onOpen} className="flex min-h-11 min-w-0 flex-1 items-start gap-3 rounded-lg text-start">
        <span
          className={cn(
            'nums-tabular w-12 shrink-0 pt-px font-extrabold text-headline',
            tentative ? 'text-ink-2' : 'text-ink',
          )}
        >
          {time}
        </span>
        <span className="flex min-w-0 flex-1 flex-col items-start gap-0.5">
          <span dir="auto" className="max-w-full truncate font-medium text-body text-ink">
            {client}
          </span>
          {service && (
            <ServiceTag color={serviceColor} faded={tentative} className="mt-0.5">
              {service}
            </ServiceTag>
          )}
          {meta && <span className="nums-tabular max-w-full truncate font-normal text-caption text-ink-3">{meta}</span>}
        </span>
      </OpenArea>
      {actions ? (
        <div className="flex shrink-0 items-center gap-2">{actions}</div>
      ) : (
        status && <StatusDot tone={status.tone} label={status.label} className="mt-1.5 shrink-0 self-start" />
      )}
    </div>
  )
}
