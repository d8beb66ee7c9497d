import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { isRecord } from '@/core/is-record'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { PREVIEW_MESSAGES, type PreviewFocusPart } from '@/features/page-look/preview-messages'
import { canonicalPageThemeConfig } from '../editor-config'

export interface PreviewLinkProps {
  previewUrl: string | null
  /** A new key is a new frame, which starts unready. */
  frameKey: string | null
  config: PageThemeConfig
  tagline?: string | null
  focusPart: PreviewFocusPart | null
  /** What is being edited: a change brings the part into view again, even if it is the same part. */
  focusKey: string | null
}

const LOAD_TIMEOUT_MS = 20_000

function originOf(address: string | null) {
  try {
    const { origin } = new URL(address ?? '')
    return origin === 'null' ? null : origin
  } catch {
    return null
  }
}

/** The conversation with the page inside the frame: only with the preview's origin, and only with that window. */
export function usePreviewLink({ previewUrl, frameKey, config, tagline, focusPart, focusKey }: PreviewLinkProps) {
  const frameRef = useRef<HTMLIFrameElement>(null)
  const [readyKey, setReadyKey] = useState<string>()
  const [timedOutKey, setTimedOutKey] = useState<string>()
  const origin = originOf(previewUrl)
  const isReady = readyKey === frameKey

  const post = useEffectEvent((message: object) => {
    if (origin) frameRef.current?.contentWindow?.postMessage(message, origin)
  })
  const sendLook = useEffectEvent(() =>
    post({
      type: PREVIEW_MESSAGES.config,
      config: canonicalPageThemeConfig(config),
      ...(tagline !== undefined && { tagline }),
    }),
  )

  useEffect(() => {
    if (!origin || !frameKey) return
    const hear = ({ origin: sender, source, data }: MessageEvent) => {
      if (sender !== origin || !source || source !== frameRef.current?.contentWindow) return
      if (!isRecord(data) || data.type !== PREVIEW_MESSAGES.ready) return
      setReadyKey(frameKey)
      // A page that has reloaded by itself says so again, and then no state changes here.
      sendLook()
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [origin, frameKey])

  useEffect(() => {
    if (isReady) sendLook()
  }, [isReady, config, tagline])

  useEffect(() => {
    if (isReady && focusPart) post({ type: PREVIEW_MESSAGES.focus, part: focusPart })
  }, [isReady, focusPart, focusKey, origin])

  useEffect(() => {
    if (!frameKey || isReady) return
    const timer = setTimeout(() => setTimedOutKey(frameKey), LOAD_TIMEOUT_MS)
    return () => clearTimeout(timer)
  }, [frameKey, isReady])

  return { frameRef, isReady, hasTimedOut: !isReady && timedOutKey === frameKey }
}
