/*
 * Builds round icon buttons with a label below, and the centred row that holds them and wraps when
 * they do not fit. `DetailAction` prepares the root's props and the inner content apart, so that
 * the same look can go on its own button or on an element of the caller's.
 */
import { type ComponentProps, cloneElement, isValidElement, type ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import type { SectionKey } from '@/kit/marks/section-key'

export function DetailActions({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div
      data-slot="detail-actions"
      className={cn('flex flex-wrap items-start justify-center gap-4', className)}
      {...props}
    />
  )
}

export interface DetailActionProps extends ComponentProps<'button'>, AsChildProps {
  icon: ReactNode
  label: ReactNode
  /**
   * With a section the circle takes its colours from `--sec-soft` and `--sec-ink`; without one it
   * is neutral and reacts to hovering.
   */
  section?: SectionKey
}

export function DetailAction({ icon, label, section, asChild, className, children, ...props }: DetailActionProps) {
  const root = {
    'data-slot': 'detail-action',
    className: cn(
      'group/action pressable flex w-16 flex-col items-center gap-1.5 text-center text-caption text-ink-2 outline-none [--press-scale:0.96]',
      'disabled:pointer-events-none disabled:opacity-45',
      className,
    ),
    ...props,
  }
  const content = (
    <>
      <span
        aria-hidden
        data-section={section}
        className={cn(
          'icons-6 flex size-13 items-center justify-center rounded-full outline-ink outline-offset-2 transition-colors group-focus-visible/action:outline-2',
          section ? 'bg-(--sec-soft) text-(--sec-ink)' : 'bg-sunken text-ink group-hover/action:bg-line',
        )}
      >
        {icon}
      </span>
      <span>{label}</span>
    </>
  )

  // The child supplies only the element, such as a link: `cloneElement` puts the icon and label in
  // place of its own children, and `Slot` gets the root's props. If `children` is not a single
  // element, the plain button is drawn and `children` is left out.
  if (asChild && isValidElement(children)) return <Slot {...root}>{cloneElement(children, undefined, content)}</Slot>
  return (
    <button type="button" {...root}>
      {content}
    </button>
  )
}
