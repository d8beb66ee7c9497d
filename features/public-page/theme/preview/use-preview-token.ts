/*
 * Ties a token store to a component: renewal starts on mount and stops on unmount or when another
 * workspace brings a new store.
 */
import { useEffect, useMemo } from 'react'
import { useStore } from 'zustand'
import { createPreviewTokens } from './preview-tokens'

export function usePreviewToken(workspaceId: string) {
  const { store, start, reload } = useMemo(() => createPreviewTokens(workspaceId), [workspaceId])
  useEffect(start, [start])
  const { entry, error, reloads } = useStore(store)
  // The reload count is part of the key, so a reload on the same token still builds a new frame.
  return { previewUrl: entry?.previewUrl ?? null, frameKey: entry && `${entry.token}:${reloads}`, error, reload }
}
