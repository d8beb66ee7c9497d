// Root components that draw nothing and do one job each when the panel starts.
import { useEffect, useInsertionEffect } from 'react'
import { ignoreSecondPresses } from '@/core/second-press'
import { captureSignupSource } from '@/core/session/signup-source'
import { installClientErrorReporter } from '@/core/telemetry/client-errors'
import { initClarity } from '@/core/telemetry/session-recording'
import { noteTyping } from '@/core/unsaved-input'

export function ClientErrorReporter() {
  useEffect(() => installClientErrorReporter(), [])
  return null
}

export function SignupSourceCapture() {
  useEffect(() => captureSignupSource(), [])
  return null
}

export function SecondPressGuard() {
  useEffect(ignoreSecondPresses, [])
  return null
}

export function TypingWatch() {
  useEffect(() => {
    document.addEventListener('input', noteTyping, true)
    return () => document.removeEventListener('input', noteTyping, true)
  }, [])
  return null
}

export function ClarityTracker({ projectId }: { projectId: string }) {
  useEffect(() => {
    if (projectId) initClarity(projectId)
  }, [projectId])
  return null
}

/** Keeps "--vh" at a hundredth of the height that is really visible, which the soft keyboard shortens. */
export function ViewportHeightSetter() {
  // Before the first page is in the document: a property set on the root restyles everything below it.
  useInsertionEffect(() => {
    const viewport = window.visualViewport
    const update = () => {
      document.documentElement.style.setProperty('--vh', `${(viewport?.height ?? window.innerHeight) / 100}px`)
    }
    const listening = new AbortController()
    for (const type of ['resize', 'orientationchange'])
      window.addEventListener(type, update, { signal: listening.signal })
    for (const type of ['resize', 'scroll']) viewport?.addEventListener(type, update, { signal: listening.signal })
    update()
    return () => listening.abort()
  }, [])
  return null
}
