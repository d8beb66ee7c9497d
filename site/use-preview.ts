import { useEffect, useState } from 'react'
import { flushSync } from 'react-dom'
import { isRecord } from '@/core/is-record'
import { PREVIEW_MESSAGES } from '@/features/page-look/preview-messages'
import type { PublicPageContent } from '@/server/areas/public-page-content'

function bringIntoView(part: unknown) {
  const section = part === 'page-services' ? document.getElementById(part) : null
  if (!section && part !== 'top') return
  // Not `scrollIntoView`, which would also scroll the editor around the frame.
  window.scrollTo({ top: section ? window.scrollY + section.getBoundingClientRect().top - 16 : 0 })
}

/** The content, which in a preview follows the editor that frames it. Nothing of that is stored. */
export function usePreview(stored: PublicPageContent) {
  const [content, setContent] = useState(stored)

  useEffect(() => {
    if (!stored.isPreview || window.parent === window) return
    function obey({ source, data }: MessageEvent) {
      if (source !== window.parent || !isRecord(data)) return
      if (data.type === PREVIEW_MESSAGES.focus) bringIntoView(data.part)
      if (data.type !== PREVIEW_MESSAGES.config) return
      const { config, tagline = stored.tagline } = data
      const look = config as PublicPageContent['look']
      // Drawn at once: a focus message may follow, and measures the new look.
      flushSync(() => setContent({ ...stored, look, tagline: typeof tagline === 'string' ? tagline : null }))
    }
    window.addEventListener('message', obey)
    // It says nothing but that, so any origin may hear it.
    window.parent.postMessage({ type: PREVIEW_MESSAGES.ready }, '*')
    return () => window.removeEventListener('message', obey)
  }, [stored])

  return content
}
