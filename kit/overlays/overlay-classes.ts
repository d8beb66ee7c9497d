/**
 * Class lists shared by the overlays, so that they look and move alike. Each class is written out
 * whole, because Tailwind finds names by scanning the source and would miss one put together at
 * run time.
 */
export const BACKDROP_CLASSES =
  'fixed inset-0 z-50 bg-black/30 backdrop-blur-xs transition-opacity duration-base data-ending-style:opacity-0 data-starting-style:opacity-0'

export const TITLE_CLASSES = 'text-start text-title-2 text-ink'

export const DESCRIPTION_CLASSES = 'text-body-sm text-ink-2'

/**
 * Matches direct children only, by their `data-variant`. It moves the button on the screen; the
 * tab order stays that of the markup.
 */
export const MAIN_BUTTON_FIRST_CLASSES = '*:data-[variant=default]:order-first *:data-[variant=destructive]:order-first'

/** A panel that floats beside its trigger: it fades, zooms and slides away from it. */
export const FLOATING_PANEL_CLASSES = [
  'max-h-(--available-height) max-w-(--available-width) origin-(--transform-origin) overflow-y-auto overscroll-contain',
  'rounded-xl border border-line bg-surface text-sm text-ink shadow-overlay outline-none',
  'transition-[opacity,scale,translate] duration-fast',
  'data-ending-style:scale-95 data-ending-style:opacity-0 data-starting-style:scale-95 data-starting-style:opacity-0',
  'data-starting-style:data-[side=bottom]:-translate-y-2 data-starting-style:data-[side=top]:translate-y-2',
  'data-starting-style:data-[side=left]:translate-x-2 data-starting-style:data-[side=right]:-translate-x-2',
].join(' ')
