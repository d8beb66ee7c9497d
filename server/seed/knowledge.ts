/*
 * Stores one ready knowledge document for business A, dated twelve days back, whose body is three
 * house rules on lines of their own.
 */
import { knowledgeDocuments } from '../records/assistant'
import type { Seed } from './context'
import { SAMPLE } from './sample'

export const seedKnowledge: Seed = ({ store, instant }) => {
  store.put(knowledgeDocuments, {
    workspaceId: SAMPLE.businessA.id,
    title: 'قوانین سالن',
    body: [
      'تا یک ربع تأخیر را صبر می‌کنیم؛ بعد از آن نوبت به نفر بعدی می‌رسد.',
      'آوردن حیوان خانگی به سالن ممکن نیست.',
      'برای رنگ و دکلره، دو روز قبل تست حساسیت می‌گیریم.',
    ].join('\n'),
    status: 'ready',
    createdAt: instant(-12, '14:10'),
  })
}
