/*
 * Reads the rules of a workspace and offers the actions that change them. Both kinds of save go
 * through one function that checks permission, lets one write run at a time and turns errors into
 * a message and a false result. Callers use that boolean to decide whether a sheet may close.
 */
import { useRef, useState } from 'react'
import { SILENT } from '@/core/api/api-client'
import { tellFailure } from '@/core/api/tell-failure'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import type { BookingApproval } from '@/core/workspace/workspace'
import { workspaceApi } from '@/core/workspace/workspace-api'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import type { BookingRules } from '../booking-rules'
import { bookingRulesApi } from '../booking-rules-api'
import { RULE_SAVED_TOASTS, type RULE_TITLES, RULES_COPY } from '../booking-rules-copy'

export type SheetKey = keyof typeof RULE_TITLES
type RuleSaveKey = keyof typeof RULE_SAVED_TOASTS
type BusyKey = RuleSaveKey | 'approval'

export type RulesEditor = ReturnType<typeof useRulesEditor>

/** The rules of one workspace, the open sheet and the saves, of which one runs at a time. */
export function useRulesEditor(workspaceId: string | null) {
  const mayEdit = useWorkspaceAccess().canManage
  const sources = ['booking-rules', 'booking-approval']
  const { status, data: view, reload, setData: setView } = useLiveRead(sources, bookingRulesApi.get, workspaceId)
  const [openKey, setOpenKey] = useState<SheetKey | null>(null)
  const [busyKey, setBusyKey] = useState<BusyKey | null>(null)
  // A ref next to busyKey, because state changes only with the next render: two quick clicks would
  // both still see null there, while the ref blocks the second at once.
  const isSaving = useRef(false)

  async function save(key: BusyKey, failedText: string, write: (workspaceId: string) => Promise<void>) {
    // A refused save returns false like a failed one, but without a message, so the calling sheet
    // just stays open.
    if (!workspaceId || !mayEdit || isSaving.current) return false
    isSaving.current = true
    setBusyKey(key)
    try {
      await write(workspaceId)
      return true
    } catch (error) {
      tellFailure(error, failedText)
      return false
    } finally {
      // Runs after success and failure alike; without it one failed write would block all later
      // saves.
      isSaving.current = false
      setBusyKey(null)
    }
  }

  const saveRule = (key: RuleSaveKey, patch: Partial<BookingRules>) =>
    save(key, RULES_COPY.saveFailed, async (id) => {
      // The server's answer becomes the new view, so the rows show what was really stored without
      // another read.
      setView(await bookingRulesApi.update(id, patch))
      toast.success(RULE_SAVED_TOASTS[key])
    })

  const saveApproval = (mode: BookingApproval) =>
    save('approval', RULES_COPY.approvalFailed, async (id) => {
      const { bookingApproval } = await workspaceApi.setBookingApproval(id, mode, SILENT)
      // Read after the wait and not before, as the user may have moved to another workspace
      // meanwhile.
      const { selectedWorkspace, setSelectedWorkspace } = useWorkspaceStore.getState()
      // Written only if that workspace is still selected; otherwise the new mode would land on the
      // wrong one.
      if (selectedWorkspace?.id === id) setSelectedWorkspace({ ...selectedWorkspace, bookingApproval })
      toast.success(RULES_COPY.approvalSaved)
      setOpenKey(null)
      // In the open: the server words what customers read from the approval mode too.
      void reload()
    })

  return {
    status,
    view,
    reload,
    mayEdit,
    busyKey,
    saving: busyKey !== null,
    saveRule,
    saveApproval,
    openKey,
    // There is one key for all sheets, so opening one replaces whichever was open.
    openSheet: (key: SheetKey) => setOpenKey(key),
    /** A save that ends after the back action has closed its sheet leaves another one open. */
    closeSheet: (key: SheetKey) => setOpenKey((open) => (open === key ? null : open)),
  }
}
