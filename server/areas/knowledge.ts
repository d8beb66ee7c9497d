/*
 * Keeps the texts the assistant learns from: members may list them, admins add and delete them. A
 * new text is stored by addDocument, and learnDocuments is hooked in as settleDue to work on the
 * texts apart from these requests, so the status in an answer is the one at that moment.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import type { KnowledgeDocument as DocumentAnswer } from '@/features/assistant/model/records'
import { addDocument, learnDocuments } from '../assistant/knowledge'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Stored } from '../platform/store'
import { type KnowledgeDocument, knowledgeDocuments } from '../records/assistant'

const DOCUMENTS = '/workspace/:workspaceId/knowledge/documents'

const KNOWLEDGE_COPY = {
  titleTooLong: 'عنوان حداکثر ۲۰۰ حرف است.',
  bodyTooLong: 'متن حداکثر ۲۰ هزار حرف است. آن را در چند متن جدا ذخیره کنید.',
}

/**
 * Trimmed before it is measured: blanks alone are refused, and spaces at the ends do not count
 * towards the limit.
 */
const documentBody = z.object({
  title: z.string().trim().min(1).max(200, KNOWLEDGE_COPY.titleTooLong),
  body: z.string().trim().min(1).max(20_000, KNOWLEDGE_COPY.bodyTooLong),
})

function answerOf({ id, title, body, status, createdAt, updatedAt }: Stored<KnowledgeDocument>): DocumentAnswer {
  return { id, title, body, status, createdAt: instantToWire(createdAt), updatedAt: instantToWire(updatedAt) }
}

export const knowledgeArea: Area = {
  routes: [
    route(`GET ${DOCUMENTS}`, { need: 'member' }, ({ store, workspace }) =>
      ok({ documents: store.list(knowledgeDocuments, { workspaceId: workspace.id }).reverse().map(answerOf) }),
    ),

    route(`POST ${DOCUMENTS}`, { need: 'admin', body: documentBody }, ({ store, workspace, body }) => {
      // Used both to search and to store, so title, body and workspace must all be equal for a
      // text to count as the same. A failed one does not count, so sending it again adds a new
      // document.
      const fields = { ...body, workspaceId: workspace.id }
      // The request carries no key, so a second press after a lost answer is known by its words.
      const saved = store.list(knowledgeDocuments, fields).find(({ status }) => status !== 'failed')
      return ok({ document: answerOf(saved ?? addDocument(store, fields)) })
    }),

    route(`DELETE ${DOCUMENTS}/:id`, { need: 'admin', record: knowledgeDocuments }, ({ store, record }) => {
      store.remove(knowledgeDocuments, record.id)
      return ok()
    }),
  ],
  settleDue: learnDocuments,
}
