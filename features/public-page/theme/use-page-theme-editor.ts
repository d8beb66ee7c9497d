/*
 * Ties one editing session to a component: it renders from the session's store, hands out its
 * actions and works out what can be published. Unsent or failed work is guarded while it lasts,
 * and unmounting sends what is left.
 */
import { useEffect, useMemo, useState } from 'react'
import { useStore } from 'zustand'
import { onReturn } from '@/core/on-return'
import { sameJson } from '@/core/same-json'
import { holdUnsavedInput } from '@/core/unsaved-input'
import { resolvePageTheme } from '@/features/page-look/resolve-page-theme'
import { canonicalPageThemeConfig, type ThemeRecord } from './editor-config'
import { hasUnsentEdit, ThemeEditorSession } from './theme-editor-session'

export type ThemeEditor = ReturnType<typeof usePageThemeEditor>

/** Takes its arguments once: give the caller a key of the workspace and the record. */
export function usePageThemeEditor(workspaceId: string, record: ThemeRecord) {
  const [session] = useState(() => new ThemeEditorSession(workspaceId, record))
  // The actions are arrow functions held as fields, so the spread picks them up and they work
  // without `session` in front.
  const { store, leave, refresh, ...actions } = session
  const state = useStore(store)
  const { config, saveStatus, isPublishing, isDiscarding } = state
  const { brand, published, draft } = state.theme
  const resolved = useMemo(() => resolvePageTheme(config), [config])

  const isUnsent = hasUnsentEdit(state) || saveStatus === 'error'
  useEffect(() => (isUnsent ? holdUnsavedInput() : undefined), [isUnsent])
  // `leave` is the cleanup itself, so it runs on unmount.
  useEffect(() => leave, [leave])
  useEffect(() => onReturn(refresh), [refresh])

  // An edit counts as a draft before the server has stored it.
  const hasDraft = Boolean(draft) || ['pending', 'saving', 'error'].includes(saveStatus)
  const isLive = published && sameJson(canonicalPageThemeConfig(published), canonicalPageThemeConfig(config))

  return {
    ...actions,
    config,
    resolved,
    brand,
    published,
    hasDraft,
    canPublish: !isPublishing && !isDiscarding && (hasDraft || !isLive),
    saveStatus,
    isPublishing,
    isDiscarding,
    canUndoCompose: state.undoStack.length > 0,
  }
}
