import { useEffect } from 'react'
import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import type { AutomationPreview } from '../automation'
import { automationsApi } from '../automations-api'

export interface PreviewSource {
  kind: 'template' | 'automation'
  id: string
}

/** Null is a preview that failed, and is not asked for again either. */
const usePreviews = create<Record<string, AutomationPreview | null>>()(() => ({}))
onSignOut(() => usePreviews.setState({}, true))

/** Asks once for as long as the panel runs. A text that has changed needs another `revision`. */
export function useAutomationPreview(
  workspaceId: string | null | undefined,
  source: PreviewSource | null | undefined,
  open: boolean,
  revision?: number | string,
) {
  const { kind, id } = source ?? {}
  const key =
    workspaceId && id ? [workspaceId, kind, id, revision].filter((part) => part !== undefined).join(':') : null
  const preview = usePreviews((previews) => (key ? previews[key] : null))
  const isLoading = open && preview === undefined

  useEffect(() => {
    if (!isLoading || !key || !workspaceId || !id) return
    const read = kind === 'template' ? automationsApi.getTemplatePreview : automationsApi.getAutomationPreview
    void read(workspaceId, id).then((answer) => usePreviews.setState({ [key]: answer }))
  }, [isLoading, key, workspaceId, kind, id])

  return { preview: preview ?? null, isLoading }
}
