import { tellFailure } from '@/core/api/tell-failure'
import { getErrorMessage } from '@/core/errors/error-message'
import { logger } from '@/core/logger'
import { track } from '@/core/telemetry/tracker'
import { showErrorToast } from '@/core/toast'
import { toast } from '@/kit/feedback/toast'
import { customersApi, IMPORT_CHUNK, type ImportCheck } from '../customers-api'
import type { ImportCandidate } from './import-candidates'
import { IMPORT_COPY } from './import-copy'

/** Marks are a help and no condition: the import itself passes over numbers that are taken. */
export function takenAmong(workspaceId: string, phones: string[]): Promise<ImportCheck> {
  return customersApi.checkImport(workspaceId, phones).catch(() => ({ existing: [], deleted: [] }))
}

/** Sends the people batch by batch and tells the user the outcome. False when a batch failed and people are left. */
export async function sendImport(
  workspaceId: string,
  people: ImportCandidate[],
  onBatchSent: (phones: string[], taken: ImportCheck) => void,
): Promise<boolean> {
  let [created, existing, invalid, sent] = [0, 0, 0, 0]
  try {
    while (sent < people.length) {
      const batch = people.slice(sent, sent + IMPORT_CHUNK)
      const counts = await customersApi.importCustomers(workspaceId, batch)
      created += counts.created
      existing += counts.existing + counts.deleted
      invalid += counts.invalid
      sent += batch.length

      // The counts do not say whom the server refused.
      const phones = batch.map(({ phone }) => phone)
      onBatchSent(
        phones,
        counts.invalid > 0 ? await takenAmong(workspaceId, phones) : { existing: phones, deleted: [] },
      )
    }
  } catch (error) {
    logger.error(error, { context: 'contactsImport.send', workspaceId })
    // At once: the general toast would come later, and cover what is told below.
    tellFailure(error, getErrorMessage)
  }

  const left = people.length - sent
  if (invalid > 0) toast.warning(IMPORT_COPY.notAccepted(invalid))
  if (left > 0) {
    // By the same road as the failure's toast, so that this one comes to lie on top of it.
    if (created > 0) void showErrorToast(IMPORT_COPY.interrupted(created, left), 'contacts-import')
    return false
  }

  track('contacts_imported', { count: created, existing, picked: people.length })
  if (created > 0) {
    track('customer_created', { source: 'import', count: created })
    toast.success(existing > 0 ? IMPORT_COPY.addedSome(created, existing) : IMPORT_COPY.added(created))
  } else if (invalid === 0) {
    toast.success(IMPORT_COPY.allExisted)
  }
  return true
}
