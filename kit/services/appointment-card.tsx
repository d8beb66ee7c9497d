/*
 * Draws one appointment as a card. The time, client, service tags and notes are built once as
 * `content`, which then goes either to the caller's `renderLink` or into an `OpenArea`, a button
 * if `onOpen` is given and a plain block if not. The actions are laid out after that area and
 * outside it, so pressing one does not also open the appointment.
 */
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { StatusPill } from '@/kit/marks/status-pill'
import { OpenArea } from './open-area'
import { ServiceTag } from './service-tag'
import type { StatusMark } from './status-mark'

export interface CardService {
  name: string
  color?: string | null
}

interface AppointmentCardProps extends ComponentProps<'div'> {
  time: ReactNode
  timeNote?: ReactNode
  client: string
  initials?: string
  /**
   * Tags are keyed by position, so the same name may occur twice. With an empty list and no
   * `trailing`, their whole line is left out.
   */
  services?: readonly CardService[]
  meta?: ReactNode
  status?: StatusMark
  extra?: ReactNode
  trailing?: ReactNode
  actions?: ReactNode
  /** The appointment is happening now. */
  now?: boolean
  /** The appointment was called off. */
  dimmed?: boolean
  /**
   * Not used when `renderLink` is given: the card then has the caller's link and no button of its
   * own.
   */
  onOpen?: () => void
  /** Wraps the content in the caller's own link, in place of `onOpen`. */
  renderLink?: (content: ReactNode, className: string) => ReactNode
}

/**
 * Goes to `OpenArea`, and to `renderLink` as its second argument. The caller has to put it on the
 * link, or the content loses its column layout.
 */
const CONTENT_CLASS = 'flex min-w-0 flex-col gap-2.5 rounded-xl text-start'

export function AppointmentCard({
  time,
  timeNote,
  client,
  initials,
  services = [],
  meta,
  status,
  extra,
  trailing,
  actions,
  now = false,
  dimmed = false,
  onOpen,
  renderLink,
  className,
  ...props
}: AppointmentCardProps) {
  // A dimmed card fades its ground and greys its text: opacity on the whole would make the small lines unreadable.
  const ink = dimmed ? 'text-ink-3' : 'text-ink'
  // The wrappers are spans because the content may end up inside a button, where HTML allows no
  // block elements. The same holds for what callers pass as `meta`, `extra` or `trailing`; a
  // button or link in there would be nested in the outer one.
  const content = (
    <>
      <span className="flex items-center justify-between gap-3 large-text:flex-wrap">
        <span className={cn('nums-tabular truncate font-extrabold text-headline', ink)}>
          {time}
          {timeNote && <span className="ms-1.5 font-medium text-body-sm text-ink-2">{timeNote}</span>}
        </span>
        {status && <StatusPill tone={status.tone} label={status.label} />}
      </span>
      <span className="flex items-center gap-2.5">
        {initials && (
          <span
            aria-hidden
            className="grid size-9 shrink-0 place-items-center rounded-full bg-sunken font-bold text-caption text-ink-2"
          >
            <span className="large-text:scale-60">{initials}</span>
          </span>
        )}
        <span
          dir="auto"
          className={cn('truncate font-semibold text-body', ink, dimmed && 'line-through decoration-ink-3')}
        >
          {client}
        </span>
      </span>
      {(services.length > 0 || trailing) && (
        <span className="flex items-center justify-between gap-2 large-text:flex-wrap">
          <span className="flex min-w-0 flex-wrap gap-1.5">
            {services.map(({ name, color }, position) => (
              <ServiceTag key={position} color={color} faded={dimmed}>
                {name}
              </ServiceTag>
            ))}
          </span>
          {trailing && <span className="shrink-0">{trailing}</span>}
        </span>
      )}
      {meta && (
        <span className="nums-tabular truncate font-normal text-caption text-ink-3 large-text:whitespace-normal">
          {meta}
        </span>
      )}
      {extra}
    </>
  )

  return (
    <div
      data-slot="appointment-card"
      data-now={now ? 'true' : undefined}
      className={cn(
        'flex flex-col gap-4 rounded-card p-4 shadow-card transition duration-base',
        dimmed ? 'bg-surface/65' : 'bg-surface',
        now && 'ring-2 ring-calendar',
        className,
      )}
      {...props}
    >
      {renderLink ? (
        renderLink(content, CONTENT_CLASS)
      ) : (
        <OpenArea onOpen={onOpen} className={CONTENT_CLASS}>
          {content}
        </OpenArea>
      )}
      {actions && (
        <fieldset aria-label={client} className="flex min-w-0 gap-2 large-text:flex-col-reverse *:min-w-0 *:flex-1">
          {actions}
        </fieldset>
      )}
    </div>
  )
}
