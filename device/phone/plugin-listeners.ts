import type { PluginListenerHandle } from '@capacitor/core'
import { useEffect, useEffectEvent } from 'react'
import { AppLifeCycle } from '../native-plugins'

/** One function that removes these listeners, also those that are attached only after it was called. */
export function listening(...attachments: Promise<PluginListenerHandle>[]): () => void {
  const handles = attachments.map((attachment) => attachment.catch(() => null))
  return () => {
    for (const handle of handles) handle.then((attached) => attached?.remove()).catch(() => {})
  }
}

/** Calls back whenever the app comes to the front again, with the time it was away. */
export function useAppResume(onResume: (awayMs: number) => void) {
  const resumed = useEffectEvent(onResume)
  useEffect(() => {
    let pausedAt: number | null = null
    return listening(
      AppLifeCycle.addListener('pause', () => {
        pausedAt = Date.now()
      }),
      AppLifeCycle.addListener('resume', () => {
        const awayMs = pausedAt === null ? 0 : Date.now() - pausedAt
        pausedAt = null
        resumed(awayMs)
      }),
    )
  }, [])
}
