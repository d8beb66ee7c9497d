/*
 * Draws the button that opens and closes the assistant panel, whose state lives in a shared store,
 * so the button also follows changes made elsewhere. A press passes on the origin of the button
 * itself, taken from `currentTarget`, since the press may land on the mark or the label inside it.
 * The shortcut is only shown and announced here; no key is bound.
 */
import { usePath } from '@/core/router'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'
import { VorliMark } from '@/features/assistant/vorli-mark'
import { originOf, useVorliPanelStore } from '@/features/assistant/vorli-panel-store'
import { cn } from '@/kit/foundation/cn'
import { NAVIGATION_COPY } from './chrome-copy'

export function AskAssistantButton() {
  const open = useVorliPanelStore((state) => state.open)
  const togglePanel = useVorliPanelStore((state) => state.togglePanel)
  // Stands after both store hooks, and `usePath` runs on every render, so leaving early keeps the
  // hook order.
  if (isAssistantPage(usePath())) return null

  return (
    <button
      type="button"
      aria-keyshortcuts="Meta+K Control+K"
      aria-expanded={open}
      onClick={(event) => togglePanel(originOf(event.currentTarget))}
      className={cn(
        'pressable flex h-9 shrink-0 items-center gap-2 whitespace-nowrap rounded-full font-medium text-sm',
        open
          ? 'bg-ink px-2.5 text-on-ink'
          : 'ps-3.5 pe-1.5 inset-ring inset-ring-line-strong bg-canvas text-ink-2 hover:text-ink',
      )}
    >
      <VorliMark size={16} tone="inherit" animated={false} />
      {/* Beside the open panel the page's title needs the room. */}
      <span className={cn(open && 'sr-only')}>{NAVIGATION_COPY.askAssistant}</span>
      <kbd
        aria-hidden
        dir="ltr"
        className={cn('rounded-full px-2 py-0.5 font-sans text-micro', open ? 'hidden' : 'bg-sunken')}
      >
        {NAVIGATION_COPY.askShortcut}
      </kbd>
    </button>
  )
}
