/*
 * Reads the preview of a template or an automation and keeps it in a store that every user of the
 * hook shares. An open panel without a stored preview counts as loading, which makes the effect
 * ask. An answer goes into the store, a failure only into the state of this panel.
 */
import { useEffect, useState } from 'react'
import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import type { AutomationPreview } from '../automation'
import { automationsApi } from '../automations-api'

export interface PreviewSource {
  kind: 'template' | 'automation'
  id: string
}

const usePreviews = create<Record<string, AutomationPreview>>()(() => ({}))
// The `true` replaces the state; merging an empty object would keep the old previews.
onSignOut(() => usePreviews.setState({}, true))

/** Asks once for as long as the panel runs; one that failed again when it is next opened. A new text needs a `revision`. */
export function useAutomationPreview(
  workspaceId: string | null | undefined,
  source: PreviewSource | null | undefined,
  open: boolean,
  revision?: number | string,
) {
  const { kind, id } = source ?? {}
  // Template t1 of w1 at revision 2 gives `w1:template:t1:2`. Only `undefined` is dropped, so
  // revision 0 still counts.
  const key =
    workspaceId && id ? [workspaceId, kind, id, revision].filter((part) => part !== undefined).join(':') : null
  const preview = usePreviews((previews) => (key ? previews[key] : undefined))
  const [failedKey, setFailedKey] = useState<string | null>(null)
  if (!open && failedKey) setFailedKey(null)
  const isLoading = open && key !== null && !preview && failedKey !== key

  useEffect(() => {
    if (!isLoading || !key || !workspaceId || !id) return
    const read = kind === 'template' ? automationsApi.getTemplatePreview : automationsApi.getAutomationPreview
    void read(workspaceId, id).then((answer) => {
      // Stored under the key it was asked for, so a late answer cannot appear under another
      // source.
      if (answer) usePreviews.setState({ [key]: answer })
      else setFailedKey(key)
    })
  }, [isLoading, key, workspaceId, kind, id])

  return { preview: preview ?? null, isLoading }
}
