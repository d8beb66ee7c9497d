/*
 * Corrects the bar by inline styles, which win over its classes, and takes them off again on
 * cleanup.
 */
import { type RefObject, useEffect } from 'react'
import { useIosInfo } from '@/shell/base/use-ios-info'
import { KEYBOARD_MIN_HEIGHT } from '@/shell/base/use-keyboard-visibility'

const OUT_OF_LAYOUT = { display: 'none', visibility: 'hidden', transform: 'translateY(100%)' }
/**
 * An empty string removes the inline value. Each property set below must be listed here, or it
 * would outlive the fix.
 */
const AT_REST = { display: '', visibility: '', transform: '', bottom: '' }

/** iOS leaves a fixed bar floating mid-screen when the keyboard or a locked body has moved the visual viewport. */
export function useIosPositionFix(
  bar: RefObject<HTMLElement | null>,
  { isKeyboardVisible, isSheetOpen }: { isKeyboardVisible: boolean; isSheetOpen: boolean },
) {
  const { isIOS } = useIosInfo()

  useEffect(() => {
    const viewport = window.visualViewport
    const style = bar.current?.style
    // With a sheet open the classes hide the bar. The cleanup of the run before has already
    // removed the inline styles.
    if (!isIOS || isSheetOpen || !viewport || !style) return

    const place = () => {
      // Either sign is enough, so a viewport that has shrunk counts even while the flag is still
      // false.
      if (isKeyboardVisible || window.innerHeight - viewport.height > KEYBOARD_MIN_HEIGHT) {
        Object.assign(style, OUT_OF_LAYOUT)
        return
      }
      const bodyIsLocked = ['fixed', 'absolute'].includes(getComputedStyle(document.body).position)
      // With a locked body an `offsetTop` of 40 gives 40px and one of -5 gives 0px. Unlocked, it
      // is 0px.
      Object.assign(style, AT_REST, { bottom: `${bodyIsLocked ? Math.max(0, viewport.offsetTop) : 0}px` })
    }

    const listening = new AbortController()
    const { signal } = listening
    for (const type of ['resize', 'scroll']) viewport.addEventListener(type, place, { signal })
    for (const type of ['resize', 'orientationchange']) window.addEventListener(type, place, { signal })
    // Places the bar at once, as no event need follow a change of the flags.
    place()
    return () => {
      listening.abort()
      Object.assign(style, AT_REST)
    }
  }, [bar, isIOS, isKeyboardVisible, isSheetOpen])
}
