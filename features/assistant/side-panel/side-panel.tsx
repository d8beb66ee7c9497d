import { AnimatePresence, m } from 'motion/react'
import { useEffect, useRef } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SHELL_COPY } from '../shell/shell-copy'
import { ConversationMotion, useLessMotion } from '../thread/conversation-motion'
import { VORLI_NAME } from '../vorli-copy'

// The panel slides open while the conversation's code is still on its way.
const VorliPanel = lazyPart(() => import('./vorli-panel').then((code) => code.VorliPanel), {
  Waiting: () => <Skeleton className="m-4 h-24 rounded-card" />,
  Failed: ({ onRetry }) => <ErrorState title={SHELL_COPY.notLoaded} onRetry={onRetry} />,
})

const WIDTH_PX = 400
const SLIDE_PX = 24
const SPRING = { type: 'spring', duration: 0.35, bounce: 0 } as const

/** The focus goes back to where it was, unless the user has put it somewhere on the page meanwhile. */
function useFocusReturn(isShown: boolean) {
  const panel = useRef<HTMLElement>(null)
  useEffect(() => {
    const opener = document.activeElement
    if (!isShown || !(opener instanceof HTMLElement)) return
    return () => {
      if (panel.current?.contains(document.activeElement)) opener.focus({ preventScroll: true })
    }
  }, [isShown])
  return panel
}

/** Pushes the page aside as it opens. Its content keeps the full width throughout, so that no line wraps anew. */
export function SidePanel({ isShown }: { isShown: boolean }) {
  const workspaceId = useWorkspaceId()
  const lessMotion = useLessMotion()
  const panel = useFocusReturn(isShown)
  const away = { opacity: 0, x: lessMotion ? 0 : -SLIDE_PX }

  return (
    <ConversationMotion>
      <AnimatePresence>
        {isShown && (
          <m.aside
            ref={panel}
            aria-label={VORLI_NAME}
            initial={{ width: 0 }}
            animate={{ width: WIDTH_PX }}
            exit={{ width: 0 }}
            transition={lessMotion ? { duration: 0 } : SPRING}
            className="sticky top-0 h-dvh shrink-0 overflow-clip"
          >
            <m.div
              initial={away}
              animate={{ opacity: 1, x: 0 }}
              exit={away}
              transition={lessMotion ? { duration: 0.15 } : SPRING}
              style={{ width: WIDTH_PX }}
              className="flex h-full flex-col border-s bg-canvas"
            >
              <VorliPanel key={workspaceId} />
            </m.div>
          </m.aside>
        )}
      </AnimatePresence>
    </ConversationMotion>
  )
}
