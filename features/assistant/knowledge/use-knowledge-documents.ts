import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import type { KnowledgeDocument } from '../model/records'
import { agentApi } from '../vorli-api'

const LEARNING_REFRESH_MS = 4000

export function useKnowledgeDocuments(workspaceId: string) {
  const { data, error, mutate } = useSWR(['knowledge-documents', workspaceId], ([, id]) => agentApi.listDocuments(id), {
    ...readAgainWhenShown(3000),
    // A new function at every drawing: SWR asks a steady one again only after a refresh, so never once it said 0.
    refreshInterval: (documents) => (documents?.some(({ status }) => status === 'pending') ? LEARNING_REFRESH_MS : 0),
  })

  /** Shows the result of a write at once, so that it stands even if the read after it fails. */
  const mend = (change: (documents: KnowledgeDocument[]) => KnowledgeDocument[]) =>
    void mutate((documents) => documents && change(documents))

  return {
    documents: data,
    hasFailed: Boolean(error) && !data,
    reload: () => mutate(),
    async add(fields: { title: string; body: string }) {
      const added = await agentApi.createDocument(workspaceId, fields)
      mend((documents) => [added, ...documents.filter(({ id }) => id !== added.id)])
    },
    async remove(documentId: string) {
      await agentApi.deleteDocument(workspaceId, documentId).catch((failure) => {
        // Perhaps only the answer was lost, or a colleague was quicker.
        void mutate()
        throw failure
      })
      mend((documents) => documents.filter(({ id }) => id !== documentId))
    },
  }
}

export type KnowledgeDocuments = ReturnType<typeof useKnowledgeDocuments>
