/*
 * Puts support tickets of business A into the store, each left at a different point of its life:
 * resolved and rated, resolved but unrated, in progress, answered, and still a draft. The filed
 * ones start in the local helper, pass through the same record functions that answer and resolve a
 * ticket, and are stored at the end with the few fields that differ. Times are day offsets with a
 * time of day, so the tickets keep their age whenever the seed runs.
 */
import { screenshotPicture } from '../outside/screenshot-picture'
import {
  answeredByTeam,
  newTicket,
  resolvedByTeam,
  storeAttachment,
  type TicketMessage,
  tickets,
  withMessage,
} from '../records/support-tickets'
import type { Seed } from './context'
import { SAMPLE, TICKETS } from './sample'

export const seedSupportTickets: Seed = ({ store, instant }) => {
  const workspaceId = SAMPLE.businessA.id

  // Builds a ticket with its first message and hands it back; the caller puts the final state. The
  // message's createdAt also serves as the ticket's creation and submission time, so the three
  // can't drift apart.
  function filed(
    { id, name: title }: { id: string; name: string },
    { memberId }: { memberId: string },
    message: Pick<TicketMessage, 'body' | 'createdAt'> & Partial<TicketMessage>,
  ) {
    const { createdAt } = message
    const fields = { id, workspaceId, title, filedByMemberId: memberId, createdAt, submittedAt: createdAt }
    return withMessage(newTicket(store, fields), { author: 'owner', memberId, ...message })
  }

  const closed = answeredByTeam(
    filed(TICKETS.closed, SAMPLE.owner, {
      body: 'سلام. هفتهٔ بعد دو روز تعطیلیم. چطور آن دو روز را ببندم که کسی نوبت نگیرد؟',
      createdAt: instant(-24, '10:12'),
    }),
    'سلام. از تنظیمات به «ساعت کاری» بروید و آن دو روز را تعطیل ثبت کنید. نوبت‌های قبلی سر جایشان می‌مانند.',
    instant(-24, '10:47'),
  )
  // The overrides follow the spread so that they win over what resolvedByTeam has set.
  store.put(tickets, {
    ...resolvedByTeam(closed, instant(-23, '09:05')),
    category: 'how_to',
    rating: 'up',
    unreadForOwner: false,
  })

  const toRate = answeredByTeam(
    filed(TICKETS.toRate, SAMPLE.owner, {
      body: 'کیف پیامک را شارژ کردم و پول از حسابم کم شد، ولی موجودی همان است که بود.',
      createdAt: instant(-5, '18:31'),
    }),
    'تأیید بانک دیر به ما رسیده بود. مبلغ الان به کیف پیامکتان اضافه شد؛ ببخشید که معطل شدید.',
    instant(-4, '09:14'),
  )
  // Resolved one minute after the answer, and given no rating here, unlike the ticket above.
  store.put(tickets, { ...resolvedByTeam(toRate, instant(-4, '09:15')), category: 'money', unreadForOwner: false })

  store.put(tickets, {
    ...filed(TICKETS.knownProblem, SAMPLE.admin, {
      body: 'از صبح اعلان نوبت‌های آنلاین با نیم ساعت تأخیر به گوشی می‌رسد.',
      createdAt: instant(-2, '12:40'),
    }),
    status: 'in_progress',
    category: 'bug',
    problem: { title: 'تأخیر در رسیدن اعلان‌ها', status: 'open', linkedCount: 4 },
  })

  // The picture is stored under a fixed id before the message that lists it is built.
  const answered = filed(TICKETS.answered, SAMPLE.owner, {
    body: 'پیامک یادآوری برای یکی از مشتری‌ها نرفته است.\nعکس سابقهٔ ارسال را هم گذاشتم.',
    attachments: [storeAttachment(store, screenshotPicture(), TICKETS.answered.attachmentId)],
    createdAt: instant(-1, '16:22'),
  })
  const question = 'سلام. به نظر می‌رسد این شماره دریافت پیامک خدماتی را بسته است. پیامک‌های قبلی به دستشان می‌رسید؟'
  store.put(tickets, { ...answeredByTeam(answered, question, instant(-1, '17:05')), category: 'bug' })

  // No message and a null submittedAt: the text is only in summary, so this one skips the filed
  // helper.
  store.put(
    tickets,
    newTicket(store, {
      id: TICKETS.draft.id,
      workspaceId,
      title: TICKETS.draft.name,
      category: 'feature_request',
      source: 'assistant',
      summary: 'مالک می‌خواهد گزارش فروش ماهانه را برای حسابدارش در یک فایل بگیرد.',
      filedByMemberId: SAMPLE.owner.memberId,
      submittedAt: null,
    }),
  )
}
