import { required } from '@/core/api/read-answer'
import { changedSince } from '@/core/changed-fields'
import { paymentMethodsApi } from '../payment-methods-api'
import { draftOf, type MethodDraft, updateBodyOf } from './method-draft'
import { METHODS_COPY } from './methods-copy'

/**
 * Writes what was changed of a stored method. Its details are replaced together, so those that were not changed are taken
 * from the server: a card that was replaced there meanwhile must not come back.
 */
export async function updateMethod(workspaceId: string, methodId: string, changes: Partial<MethodDraft>) {
  const methods = await paymentMethodsApi.list(workspaceId)
  const method = methods.find(({ id }) => id === methodId)
  const stored = draftOf(required(method, METHODS_COPY.notFound))
  const changesIn = changedSince(updateBodyOf(stored))
  return paymentMethodsApi.update(workspaceId, methodId, changesIn(updateBodyOf({ ...stored, ...changes })))
}
