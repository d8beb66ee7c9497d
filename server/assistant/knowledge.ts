// The business's own texts, which the assistant quotes when no wish fits a question.

import type { AgentCitation } from '@/features/assistant/model/records'
import { SECOND } from '../platform/clock'
import type { Store } from '../platform/store'
import { type KnowledgeDocument, knowledgeDocuments } from '../records/assistant'
import { detail, operation } from './operations/operation'
import { wordsOf } from './words'

/**
 * A workspace's texts are stored as pending, become ready or failed after a short wait, and only
 * when ready are searched paragraph by paragraph for a quote. `learnDocuments` moves them on, so a
 * search misses a new text until that has run. Notes made by the assistant's own operation enter
 * through `addDocument` too and wait in the same way.
 */
const LEARNING_TIME = 3 * SECOND
const QUOTE_MAX = 600

/** They fit any text. */
const EMPTY_WORDS = new Set(
  wordsOf('است هست چیست چطور چقدر کدام کجا کجاست برای این آیا دارد دارم دارید داریم مجموعه مشتری باید شود می‌شود چند'),
)

export const addDocument = (store: Store, fields: Omit<KnowledgeDocument, 'status'>) =>
  store.put(knowledgeDocuments, { ...fields, status: 'pending' })

/** A text without a word teaches nothing. */
export function learnDocuments(store: Store, workspaceId: string, now: number) {
  for (const document of store.list(knowledgeDocuments, { workspaceId, status: 'pending' })) {
    // A text younger than three seconds stays pending and is looked at again by a later call.
    if (document.createdAt + LEARNING_TIME > now) continue
    store.put(knowledgeDocuments, { ...document, status: /\p{L}/u.test(document.body) ? 'ready' : 'failed' })
  }
}

/** The paragraph that shares most words with the question, if it has two of them or half. */
export function searchKnowledge(store: Store, workspaceId: string, question: string): AgentCitation | undefined {
  // Repeated words count once, and words of one or two letters are dropped. A question left with
  // no words finds nothing, since a paragraph must share at least one.
  const asked = [...new Set(wordsOf(question))].filter((word) => word.length > 2 && !EMPTY_WORDS.has(word))
  const [best] = store
    .list(knowledgeDocuments, { workspaceId, status: 'ready' })
    .flatMap(({ id, title, body }) =>
      body.split(/\n+/).map((text, index) => {
        // The title is read along with each paragraph, so its words count for all of them.
        const known = wordsOf(`${title} ${text}`)
        // A word matches by its beginning: the text may hold a longer form of the asked word, but
        // not a shorter one.
        const shared = asked.filter((word) => known.some((other) => other.startsWith(word))).length
        return { shared, chunkId: `${id}:${index}`, documentId: id, title, text: text.trim().slice(0, QUOTE_MAX) }
      }),
    )
    .filter(({ shared, text }) => text && shared > 0 && (shared >= 2 || shared * 2 >= asked.length))
    .sort((a, b) => b.shared - a.shared)
  // With five asked words, one shared word is too few and two are enough; with two asked words,
  // one will do.
  if (!best) return undefined
  const { shared: _shared, ...citation } = best
  return { ...citation, scope: 'workspace' }
}

export const KNOWLEDGE_OPERATIONS = {
  'knowledge.create_note': operation({
    need: 'admin',
    tier: 'T1',
    describe: (_scope, { title, body }: { title: string; body: string }) => ({
      summaryFa: `یادداشت «${title}»`,
      details: [detail('متن', body)],
    }),
    run: ({ store, workspace }, note) => addDocument(store, { ...note, workspaceId: workspace.id }).id,
    revert: ({ store }, _note, id) => store.remove(knowledgeDocuments, id),
  }),
}
