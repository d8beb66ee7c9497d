/*
 * Asks for confirmation before deleting a service, then deletes it on the server and takes it off
 * the shared list. A failure is kept in the sheet and, if it still concerns the same workspace, in
 * the store.
 */
import { useState } from 'react'
import { takeFailure } from '@/core/api/handle-api-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { NamedSentence } from '@/kit/format/named-sentence'
import { FieldError } from '@/kit/forms/field'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import type { Service } from '../service'
import { servicesApi } from '../services-api'
import { DELETE_SERVICE_COPY } from '../services-copy'
import { useServicesStore } from '../services-store'

interface DeleteServiceSheetProps {
  workspaceId: string
  /** Null while the sheet is closed. */
  service: Service | null
  onClose: () => void
}

export function DeleteServiceSheet({ workspaceId, service, onClose }: DeleteServiceSheetProps) {
  // Said here too: the page's alert lies behind the sheet.
  const [failure, setFailure] = useState<string | null>(null)

  // Clears the failure first, since the sheet stays mounted between uses and would show it for the
  // next service.
  function close() {
    setFailure(null)
    onClose()
  }

  async function remove() {
    if (!service) return
    setFailure(null)
    try {
      await servicesApi.deleteService(workspaceId, service.id)
      // Runs after the request has succeeded, so a rejected deletion leaves the list as it was.
      useServicesStore.getState().deleteService(service.id)
      close()
    } catch (error) {
      takeFailure(error)
      const text = getErrorMessage(error, DELETE_SERVICE_COPY.failed)
      const list = useServicesStore.getState()
      // The store may have moved to another workspace during the request, and this error does not
      // belong there.
      if (list.workspaceId === workspaceId) list.setError(text)
      // The sheet was not closed on this path, so it stays open with the reason and the deletion
      // can be tried again.
      setFailure(text)
    }
  }

  return (
    <ConfirmSheet
      destructive
      open={service !== null}
      onOpenChange={close}
      title={<NamedSentence sentence={DELETE_SERVICE_COPY.question} name={service?.name ?? ''} />}
      description={DELETE_SERVICE_COPY.body}
      confirmLabel={DELETE_SERVICE_COPY.action}
      onConfirm={remove}
    >
      {failure && <FieldError>{failure}</FieldError>}
    </ConfirmSheet>
  )
}
