import { useEffect, useState } from 'react'

/** Browser bars come and go with less than this. */
export const KEYBOARD_MIN_HEIGHT = 100

const KEYLESS_INPUTS = ['checkbox', 'radio', 'button', 'submit', 'range', 'file']

function takesText(element: Element | null) {
  if (element instanceof HTMLInputElement) return !KEYLESS_INPUTS.includes(element.type)
  return element instanceof HTMLTextAreaElement || (element instanceof HTMLElement && element.isContentEditable)
}

const isLandscape = () => window.innerWidth > window.innerHeight

/** No browser tells of its on-screen keyboard: it is read from a text field in focus and a viewport that shrank. */
export function useKeyboardVisibility() {
  const [keyboardHeight, setKeyboardHeight] = useState(0)

  useEffect(() => {
    const viewport = window.visualViewport
    if (!viewport) return
    let fullHeight = 0
    let landscape = isLandscape()

    const measure = () => {
      if (landscape !== isLandscape()) fullHeight = 0
      landscape = isLandscape()
      fullHeight = Math.max(fullHeight, window.innerHeight, viewport.height)
      const lost = fullHeight - viewport.height
      setKeyboardHeight(lost > KEYBOARD_MIN_HEIGHT && takesText(document.activeElement) ? lost : 0)
    }

    const listening = new AbortController()
    for (const type of ['resize', 'scroll']) viewport.addEventListener(type, measure, { signal: listening.signal })
    for (const type of ['focusin', 'focusout']) document.addEventListener(type, measure, { signal: listening.signal })
    measure()
    return () => listening.abort()
  }, [])

  return { isKeyboardVisible: keyboardHeight > 0, keyboardHeight }
}
