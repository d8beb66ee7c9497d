// Keywords find an order, but one word beside them ("به جز", "زیاد", a colleague's name) can turn it into another.

import { toPersianDigits } from '@/core/digits'
import type { Asking, Reply, Wish } from './reply'
import { namesUnreadTime, unreadIn } from './words'

const QUOTED_WORDS = 5

export const DOUBT_LEAD = 'چیزی آماده نکردم، چون این بخش پیامتان را متوجه نشدم:'

/** The reply to an order with words that its reader has no use for. Nothing is proposed on a guess. */
export function doubtAbout(text: string, known: readonly string[], example: string): Reply | undefined {
  const unread = unreadIn(text, known).slice(0, QUOTED_WORDS)
  if (unread.length === 0) return undefined
  return {
    text: `${DOUBT_LEAD} «${toPersianDigits(unread.join(' '))}». ساده‌تر بنویسید؛ مثلاً: ${example}`,
    reason: 'off_topic',
  }
}

/** The reply to a question about a time that is not understood, in place of another day's figures. */
export function doubtAboutDay({ text, now }: Asking, example: string): Reply | undefined {
  if (!namesUnreadTime(text, now)) return undefined
  return { text: `منظورتان کدام روز است؟ تاریخش را بنویسید؛ مثلاً: ${example}`, reason: 'off_topic' }
}

/** For an order that takes no particulars: it is known by the words of its example, and a few more. */
export const plainly =
  (example: string, alsoKnown: string, answer: Wish['answer']): Wish['answer'] =>
  (asking) =>
    doubtAbout(asking.text, [example.replaceAll(' ', '|'), alsoKnown], example) ?? answer(asking)
