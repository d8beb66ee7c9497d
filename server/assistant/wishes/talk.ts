// The conversation itself: greetings, what the assistant can do, notes to keep, and the way to a human.

import { newTicket, tickets } from '../../records/support-tickets'
import { step } from '../operations/operation-list'
import { type Asking, bullets, order, paragraphs, type Reply, type Topics, wish } from '../reply'
import { SENTENCES } from '../sentences'
import { mentions } from '../words'

const TITLE_WORDS = 5
const TITLE_MAX = 80
const SUMMARY_MAX = 1000

const STARTERS = [SENTENCES.today, SENTENCES.freeTomorrow, SENTENCES.weekSales]

/**
 * Five words at most, then 80 characters, which matters when the words are very long. Leading
 * whitespace would use up one of the five places, since the split then starts with an empty piece.
 */
const titleOf = (text: string) => text.split(/\s+/).slice(0, TITLE_WORDS).join(' ').slice(0, TITLE_MAX)

function remember({ text }: Asking): Reply {
  // Drops everything up to and including the first request phrase, then any colon or comma and a
  // "که": "لطفاً یادت باشد که شنبه تعطیلیم" leaves "شنبه تعطیلیم". When the phrase isn't found in
  // this spelling, the whole text becomes the note.
  const body = text.replace(/^.*?(?:یادت باش[ده]|یادداشت کن)[\s:،]*(?:که\s+)?/s, '').trim()
  // It is saved without approval, so "اگر یادت باشد…" and a question must not pass for one.
  if (!body || /[?؟]$/.test(body) || mentions(text, 'اگر یادت|اگه یادت'))
    return { text: 'چه چیزی را یادداشت کنم؟ بعد از «یادت باشد که» بنویسید.', reason: 'off_topic' }
  // Nothing is written here. The note is a one-step plan, and the full body goes into it while
  // only the title is shortened.
  return {
    text: 'این را به دانش مجموعه اضافه می‌کنم.',
    plan: {
      goalFa: 'یادداشت در دانش مجموعه',
      autoApproved: true,
      steps: [step('knowledge.create_note', { title: titleOf(body), body })],
      receiptLinks: [{ labelFa: 'دانش مجموعه', path: '/assistant/knowledge' }],
      afterwards: 'یادداشت شد. از این به بعد اگر درباره‌اش بپرسید، همین را می‌گویم.',
    },
  }
}

/** Only a draft: the owner sends it from its card. */
function draftTicket({ store, workspace, member }: Asking, matter: string): Reply {
  // Text past 1000 characters is cut from the summary without telling the owner.
  const summary = matter.slice(0, SUMMARY_MAX)
  // A null `submittedAt` goes with the state 'draft' on the card below.
  const own = { workspaceId: workspace.id, filedByMemberId: member.id, submittedAt: null }
  // The draft is stored at once, and each call makes a new one. The card is filled from the record
  // that `put` returns, so it shows the stored id and number.
  const { id, number, title, category } = store.put(
    tickets,
    newTicket(store, { ...own, title: titleOf(matter), summary, source: 'assistant', category: 'bug' }),
  )
  return {
    tools: ['create_support_ticket'],
    text: 'درخواست را نوشتم. اگر درست است، آن را برای پشتیبانی بفرستید.',
    parts: [
      { type: 'support_ticket', id, ticketId: id, number: String(number), title, summary, category, state: 'draft' },
    ],
    reason: 'support',
  }
}

function report(asking: Asking): Reply {
  // Takes all that follows the first colon, over several lines if need be; later colons, as in
  // "10:30", stay in the text. With no colon, or only blanks after it, the owner is asked, and the
  // topic 'problem' hands the next message to TALK_TOPICS.
  const matter = /:(.+)/s.exec(asking.text)?.[1]?.trim()
  return matter
    ? draftTicket(asking, matter)
    : { text: 'مشکل را در یکی دو جمله بنویسید.', topic: 'problem', reason: 'support' }
}

/**
 * `more` is spread last so that it can replace the default reason, as the reply about human
 * support does. STARTERS is one array shared by several replies, so it must not be changed in
 * place.
 */
const chat = (text: string, more?: Partial<Reply>) => (): Reply => ({ text, reason: 'off_topic', ...more })

/**
 * The reply about acting without permission says that notes are saved at once. That rests on
 * `autoApproved` in `remember`, so the two have to change together.
 */
export const TALK_WISHES = [
  wish(['سلام.|درود.'], chat('سلام! چه کمکی از من برمی‌آید؟', { followUps: STARTERS })),
  wish(
    ['ممنون|مرسی|متشکرم|سپاس'],
    chat('خواهش می‌کنم. هر وقت کاری بود همین‌جا هستم.', { reaction: { emoji: '❤️', labelFa: 'خوشحال شدم' } }),
  ),
  wish(['بعداً.'], chat('باشد، هر وقت خواستید بگویید.')),
  wish(
    ['چه کارهایی|چه کار.|چه کمکی', 'انجام می‌ده|بلدی|می‌توانی|برمی‌آید'],
    chat(
      paragraphs(
        'از روی اطلاعات خود مجموعه جواب می‌دهم و با تأیید شما کار انجام می‌دهم:',
        bullets([
          '**جواب:** نوبت‌ها و وقت‌های خالی، فروش، مشتری‌ها، پیامک‌ها و اشتراک.',
          '**تغییر:** ساعت کاری و تعطیلی، خدمت و قیمت، تأیید و لغو نوبت، پیامک خودکار و اعتبار مشتری.',
          '**صفحهٔ اختصاصی:** فعال کردن، متن «درباره»، عکس، موقعیت و متن استوری.',
        ]),
      ),
      { followUps: STARTERS },
    ),
  ),
  wish(
    ['بدون اجازه|بی‌اجازه|بدون تأیید'],
    chat(
      'نه. هر تغییری را اول نشانتان می‌دهم و تا تأیید نکنید انجام نمی‌شود. فقط یادداشت و موقعیتی که خودتان می‌فرستید همان لحظه ثبت می‌شود. بیشتر تغییرها تا نیم ساعت برمی‌گردد، ولی پیامکی که رفته باشد نه.',
    ),
  ),
  order(['یادت باشد|یادت باشه|یادداشت کن'], remember),
  order(['پشتیبانی|مشکل|خطا', 'گزارش کن.|گزارش بده'], report),
  wish(
    ['پشتیبان|اپراتور|آدم.'],
    chat('حتماً. از همین‌جا برای تیم پشتیبانی بنویسید.', { handoff: 'asked', reason: 'support' }),
  ),
]

export const TALK_TOPICS: Topics = {
  // Here the whole message is the matter, with no colon needed. An empty one gives undefined and
  // stores no draft.
  problem: (asking) => (asking.text ? draftTicket(asking, asking.text) : undefined),
  // Whatever doesn't mention "روشن شد" counts as "not now", so this topic reads every answer.
  // "روشن شده" passes as well, but "روشن نشد" doesn't.
  device: ({ text }) =>
    mentions(text, 'روشن شد')
      ? { text: 'عالی شد. از این به بعد نوبت‌های تازه را روی همین دستگاه خبر می‌دهیم.', reason: 'continue' }
      : { text: 'باشد. هر وقت خواستید، از «تنظیم اعلان‌ها» روشنش کنید.', reason: 'continue' },
}
