import { failureEnvelopeOf } from '../errors/app-error'
import { apiClient, type RequestConfig } from './api-client'

/**
 * A record that the server no longer knows, which it says by `missingCode`, counts as deleted: the answer to an
 * earlier try was lost, or somebody else came first. Refusing here would leave a row that can never be removed.
 */
export async function deleteRecord(path: string, missingCode: string, config?: RequestConfig): Promise<void> {
  try {
    await apiClient.delete(path, { ...config, _silentStatuses: [404] })
  } catch (error) {
    if (failureEnvelopeOf(error)?.error?.code !== missingCode) throw error
  }
}
