/*
 * Shows an answer's copy, the tapbacks and a menu in a portal over the whole window while an
 * anchor is set. The anchor's rect goes through tapbackLayout to become inline positions, and the
 * motion props start the copy from where the bubble stands. When the anchor turns null,
 * AnimatePresence keeps the overlay mounted for its exit; useIsPresent then turns false, which
 * makes the dialog inert, takes off the key listener and hands the focus back before the fade is
 * over.
 */
import { CopyIcon } from 'lucide-react'
import { AnimatePresence, type MotionProps, m, useIsPresent } from 'motion/react'
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useSyncExternalStore } from 'react'
import { createPortal } from 'react-dom'
import { copyText } from '@/core/copy-text'
import { toast } from '@/kit/feedback/toast'
import { useOpenSheet } from '@/kit/overlays/open-sheets'
import { useDrawerBackHandler } from '@/kit/overlays/use-drawer-back-handler'
import { TAPBACKS, type TapbackEmoji } from '../../model/feedback'
import { ConversationMotion, plainFade, SPRINGS, useLessMotion } from '../conversation-motion'
import { LazyAssistantMarkdown } from '../markdown/lazy-assistant-markdown'
import { REACTION_COPY, THREAD_COPY } from '../thread-copy'
import { Bubble, BubbleContent } from './bubble'
import { type OverlayAnchor, tapbackLayout } from './tapback-layout'

const FOCUS_DELAY_MS = 30

interface TapbackOverlayProps {
  anchor: OverlayAnchor | null
  content: string
  current: TapbackEmoji | null
  onPick: (emoji: TapbackEmoji) => void
  onClose: () => void
}

/** An answer lifted out of the blurred thread, with the tapbacks above it and its menu below. */
export function TapbackOverlay({ anchor, ...props }: TapbackOverlayProps) {
  return (
    <AnimatePresence>
      {anchor && (
        <ConversationMotion>
          <OpenOverlay anchor={anchor} {...props} />
        </ConversationMotion>
      )}
    </AnimatePresence>
  )
}

/**
 * Kept at module level for a stable identity: useSyncExternalStore subscribes anew whenever it
 * gets a different subscribe function.
 */
function onWindowResize(onChange: () => void) {
  window.addEventListener('resize', onChange)
  return () => window.removeEventListener('resize', onChange)
}

/**
 * The given transition sits inside the animate target, so it rules the entrance only. Leaving goes
 * back to the starting pose in a flat 0.15 s, without the spring or its delay.
 */
function springFrom(start: { scale: number; y: number }, transition: MotionProps['transition']): MotionProps {
  const away = { ...start, opacity: 0 }
  return {
    initial: away,
    animate: { scale: 1, y: 0, opacity: 1, transition },
    exit: { ...away, transition: { duration: 0.15 } },
  }
}

const MOVES = {
  backdrop: plainFade(0.2),
  pill: springFrom({ scale: 0.6, y: 10 }, SPRINGS.pill),
  menu: springFrom({ scale: 0.9, y: -6 }, { ...SPRINGS.overlay, delay: 0.05 }),
  // Each button starts 0.03 s after the one before it, so the one at index 4 waits 0.12 s.
  tapback: (index: number): MotionProps => ({
    ...springFrom({ scale: 0.4, y: 8 }, { ...SPRINGS.pill, delay: index * 0.03 }),
    whileTap: { scale: 1.25 },
  }),
  /** `fromY` is where the bubble itself stands, seen from the copy. */
  copy: (fromY: number): MotionProps => ({
    initial: { scale: 1, y: fromY },
    animate: { scale: 1.02, y: -2 },
    exit: { scale: 1, y: fromY, opacity: 0 },
    transition: SPRINGS.overlay,
  }),
}

/** Moves the focus through the buttons, round and round. Without one in focus it counts from the first. */
function stepFocus(buttons: HTMLElement[], step: number) {
  // The remainder keeps its sign, and at() counts a negative index from the end. With three
  // buttons, a step back from the first gives -1 and lands on the last, while a step on from the
  // last gives 3 % 3 = 0. An empty list gives NaN, which at() reads as 0, so nothing is found and
  // nothing gets the focus.
  const index = Math.max(0, buttons.indexOf(document.activeElement as HTMLElement))
  buttons.at((index + step) % buttons.length)?.focus({ preventScroll: true })
}

/**
 * Returns the buttons in document order, the order in which Tab walks them. The backdrop is a
 * button too, and its tabindex of -1 keeps it out of the round. A box that is not mounted gives an
 * empty list.
 */
const buttonsIn = (box: HTMLElement | null) => [
  ...(box?.querySelectorAll<HTMLElement>('button:not([tabindex="-1"])') ?? []),
]

/**
 * Sits on the pill's group, so currentTarget limits the arrows to the tapbacks, while Tab goes
 * through the whole dialog. In a right-to-left document the next button lies to the left, which
 * makes ArrowLeft the step forward.
 */
function stepByArrow(event: KeyboardEvent<HTMLElement>) {
  if (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight') return
  event.preventDefault()
  const forward = document.dir === 'rtl' ? 'ArrowLeft' : 'ArrowRight'
  stepFocus(buttonsIn(event.currentTarget), event.key === forward ? 1 : -1)
}

/** Focus, Escape, Tab and the back action, for as long as the overlay is open and not just fading away. */
function useModalBehaviour(open: boolean, returnFocus: HTMLElement | null, onClose: () => void) {
  const dialog = useRef<HTMLDivElement>(null)
  // The effect below can call the latest onClose without depending on it. As a dependency, a new
  // function on any render would run the cleanup, and that would throw the focus out of the open
  // dialog.
  const close = useEffectEvent(onClose)
  useOpenSheet(open)
  useDrawerBackHandler({ open, onOpenChange: onClose })

  useEffect(() => {
    if (!open) return
    // The focus goes to the tapback already given, found by aria-pressed, or else to the first
    // button. Closing within the delay clears the timer, so a late focus cannot undo the one
    // handed back.
    const timer = setTimeout(() => {
      const buttons = buttonsIn(dialog.current)
      const chosen = buttons.find((button) => button.getAttribute('aria-pressed') === 'true') ?? buttons[0]
      chosen?.focus({ preventScroll: true })
    }, FOCUS_DELAY_MS)

    // Listens on the window in the capture phase, so it answers before handlers further down and
    // even when the focus is outside the dialog. Preventing Tab's default stops the browser from
    // moving the focus itself; stepFocus does it instead. Other keys pass untouched, the arrows
    // among them.
    function answerKey(event: globalThis.KeyboardEvent) {
      if (event.key !== 'Escape' && event.key !== 'Tab') return
      event.preventDefault()
      if (event.key === 'Escape') close()
      else stepFocus(buttonsIn(dialog.current), event.shiftKey ? -1 : 1)
    }
    window.addEventListener('keydown', answerKey, true)

    return () => {
      clearTimeout(timer)
      window.removeEventListener('keydown', answerKey, true)
      // The element may have left the document while the overlay was open, and then the focus is
      // not handed back.
      if (returnFocus?.isConnected) returnFocus.focus({ preventScroll: true })
    }
  }, [open, returnFocus])

  return dialog
}

function OpenOverlay({ anchor, content, current, onPick, onClose }: TapbackOverlayProps & { anchor: OverlayAnchor }) {
  // False from the moment the exit begins, though the component stays mounted until the animation
  // ends.
  const open = useIsPresent()
  const dialog = useModalBehaviour(open, anchor.returnFocus, onClose)
  // Width and height are read as two numbers because a snapshot must compare equal between reads;
  // a fresh object each time would render without end. A resize lays the pieces out again for the
  // new window, still from the rect taken at opening.
  const width = useSyncExternalStore(onWindowResize, () => window.innerWidth)
  const height = useSyncExternalStore(onWindowResize, () => window.innerHeight)
  const { pill, copy, menu } = tapbackLayout(anchor.rect, { width, height })
  const lessMotion = useLessMotion()
  // Replaces the whole set of props, so with less motion the delays, the scaling on tap and the
  // copy's travel from the bubble all give way to one short fade.
  const move = (props: MotionProps) => (lessMotion ? plainFade(0.12) : props)

  // Closes first and does not wait for the clipboard, so the outcome is told in a toast that
  // outlives the overlay.
  async function copyAnswer() {
    onClose()
    if (await copyText(content)) toast.success(REACTION_COPY.copied)
    else toast.error(REACTION_COPY.copyFailed)
  }

  return createPortal(
    <div
      ref={dialog}
      role="dialog"
      aria-modal
      aria-label={REACTION_COPY.react}
      inert={!open}
      className="fixed inset-0 z-50 touch-none select-none"
    >
      <m.button
        type="button"
        tabIndex={-1}
        aria-label={THREAD_COPY.close}
        onClick={onClose}
        className="absolute inset-0 cursor-default bg-canvas/55 backdrop-blur-md"
        {...move(MOVES.backdrop)}
      />
      <m.div aria-hidden inert style={copy} className="absolute flex" {...move(MOVES.copy(anchor.rect.top - copy.top))}>
        <Bubble variant="muted" align="end" tail className="max-h-[inherit] w-full max-w-none drop-shadow-lg">
          <BubbleContent className="overflow-hidden">
            <LazyAssistantMarkdown content={content} />
          </BubbleContent>
        </Bubble>
      </m.div>
      <m.div
        role="group"
        aria-label={REACTION_COPY.reactions}
        onKeyDown={stepByArrow}
        style={pill}
        className="absolute flex origin-bottom-left items-center justify-between rounded-full bg-surface px-1 shadow-overlay"
        {...move(MOVES.pill)}
      >
        {TAPBACKS.map(({ emoji, labelFa }, index) => (
          <m.button
            key={emoji}
            type="button"
            aria-label={labelFa}
            aria-pressed={emoji === current}
            onClick={() => onPick(emoji)}
            className="focus-inset grid size-11 place-items-center rounded-full text-2xl leading-none hover:bg-sunken aria-pressed:bg-identity-soft"
            {...move(MOVES.tapback(index))}
          >
            {emoji}
          </m.button>
        ))}
      </m.div>
      <m.div
        role="menu"
        style={menu}
        className="absolute origin-top-left rounded-xl bg-surface shadow-overlay"
        {...move(MOVES.menu)}
      >
        <button
          type="button"
          role="menuitem"
          onClick={copyAnswer}
          className="focus-inset flex h-11 min-w-36 items-center gap-2 rounded-xl px-4 font-medium hover:bg-sunken"
        >
          <CopyIcon aria-hidden />
          {REACTION_COPY.copy}
        </button>
      </m.div>
    </div>,
    document.body,
  )
}
