/*
 * Draws a service with its price, an optional badge and lines of detail. The same markup serves as
 * a button or as a plain block, depending on whether `onClick` is given. Colours are read from
 * `--pt-*` variables and fall back to the app's own theme where those are not set. Each detail
 * goes through `DetailLine`, which accepts an icon component as well as ready content.
 */
import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { isRecord } from '@/core/is-record'
import { cn } from '@/kit/foundation/cn'

export interface ServiceDetailLine {
  /**
   * Falls back to the line's position, which is enough for a fixed list; give a key when lines can
   * be added or reordered.
   */
  key?: string | number
  icon: LucideIcon | ReactNode
  text: ReactNode
}

interface ServiceCardProps {
  name: ReactNode
  price: ReactNode
  badge?: ReactNode
  details: readonly ServiceDetailLine[]
  /** Leave it out on a card that opens something: with it, the card is announced as a toggle. */
  selected?: boolean
  /**
   * Changes colours only: a muted card with `onClick` can still be pressed.
   */
  muted?: boolean
  onClick?: () => void
  /**
   * Lies inside the root, so on a card with `onClick` it must not hold a button or link of its
   * own.
   */
  trailing?: ReactNode
  className?: string
}

/** One service. Inside the public booking page it takes that page's `--pt-*` colours. */
export function ServiceCard({
  name,
  price,
  badge,
  details,
  selected,
  muted,
  onClick,
  trailing,
  className,
}: ServiceCardProps) {
  // Only the button gets `type`, `aria-pressed` and the handler. With `selected` undefined React
  // omits `aria-pressed`, while `false` is written out as "false" and still announces a toggle.
  const Root = onClick ? 'button' : 'div'
  return (
    <Root
      data-slot="service-card"
      {...(onClick && { type: 'button', 'aria-pressed': selected, onClick: () => onClick() })}
      className={cn(
        'flex min-h-11 w-full flex-col items-start gap-1.5 rounded-lg border px-4 py-3 text-start',
        // The second half pixel is a ring, so that choosing a card moves nothing.
        selected
          ? 'border-[var(--pt-accent,var(--color-primary))] ring-[0.5px] ring-[var(--pt-accent,var(--color-primary))]'
          : 'border-[var(--pt-service-line,var(--color-line))]',
        // Only the ground fades: under opacity the detail lines would be unreadable.
        muted
          ? 'bg-[var(--pt-service-surface,var(--color-surface))]/55 text-[var(--pt-service-ink-2,var(--color-ink-3))]'
          : 'bg-[var(--pt-service-surface,var(--color-surface))] text-[var(--pt-service-ink,var(--color-ink))]',
        onClick && 'pressable [--press-scale:0.99]',
        className,
      )}
    >
      {badge && (
        <span className="rounded-full bg-[var(--pt-accent-soft,var(--color-brand-soft))] px-2 text-[var(--pt-accent-text,var(--color-brand-ink))] text-micro">
          {badge}
        </span>
      )}
      <span className="flex w-full items-baseline justify-between gap-x-3 font-semibold text-sm large-text:flex-wrap">
        <span dir="auto" className="min-w-0">
          {name}
        </span>
        <span className="nums-tabular shrink-0 whitespace-nowrap text-end">{price}</span>
      </span>
      {details.length > 0 && (
        <span
          className={cn(
            'flex w-full flex-col gap-0.5 text-caption',
            !muted && 'text-[var(--pt-service-ink-2,var(--color-ink-2))]',
          )}
        >
          {details.map(({ key, icon, text }, position) => (
            <DetailLine key={key ?? position} icon={icon} text={text} />
          ))}
        </span>
      )}
      {trailing && <span className="block w-full">{trailing}</span>}
    </Root>
  )
}

/**
 * Tells a component, which has to be rendered as `<Icon />`, from content that can be placed as it
 * is.
 */
function isIconComponent(icon: ServiceDetailLine['icon']): icon is LucideIcon {
  // Lucide icons are `forwardRef` objects with a `render` field, so the function check alone would
  // miss them; a JSX element has no such field. `isRecord` goes first because `in` throws on a
  // string.
  return typeof icon === 'function' || (isRecord(icon) && 'render' in icon)
}

function DetailLine({ icon: Icon, text }: Omit<ServiceDetailLine, 'key'>) {
  return (
    <span className="flex items-baseline gap-1.5">
      <span aria-hidden className="icons-3.5 mt-1 flex size-3.5 shrink-0 items-center justify-center self-start">
        {isIconComponent(Icon) ? <Icon /> : Icon}
      </span>
      <span className="min-w-0">{text}</span>
    </span>
  )
}
