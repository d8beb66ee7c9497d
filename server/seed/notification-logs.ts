/*
 * Writes 60 sent notifications of business A, from a minute ago back to 34 days ago. The loop goes
 * round the message templates and fills them with a visitor, a service and a time from a seeded
 * picker, so the log reads the same in every run. Workspace, status and date are added in the
 * loop, not by the templates.
 */
import { customers } from '../records/customers'
import { type SentNotification, sentNotifications } from '../records/notifications'
import { type Seed, seededPicker } from './context'
import { CUSTOMERS, SAMPLE, SERVICES } from './sample'

type Notice = Omit<SentNotification, 'workspaceId' | 'status'>
type Visitor = { id: string; firstName: string }

const LOG_COUNT = 60
/**
 * An index in the loop, not a count: log 3 falls on the fourth template, the booking confirmation
 * to a customer.
 */
const FAILED_LOG = 3
const SALON = SAMPLE.businessA.name

/**
 * A notice has either a customer or a member as its receiver, and the other id is null. Texts to
 * customers end with the salon's name.
 */
const toCustomer = ({ id }: Visitor, title: string, content: string): Notice => ({
  customerId: id,
  memberId: null,
  channel: 'sms',
  title,
  content: `${content}\n${SALON}`,
})

const toMember = ({ memberId }: { memberId: string }, channel: string, title: string, content: string): Notice => ({
  customerId: null,
  memberId,
  channel,
  title,
  content,
})

/**
 * The order matters. The regular customer comes up at every 15th index, which with five templates
 * is the first one, so her four logs are reminders sent to herself.
 */
const NOTICES: ((visitor: Visitor, service: string, time: string) => Notice)[] = [
  (visitor, service, time) =>
    toCustomer(visitor, 'یادآوری نوبت', `${visitor.firstName} عزیز، فردا ساعت ${time} برای ${service} منتظرتان هستیم.`),
  (visitor, service, time) =>
    toMember(
      SAMPLE.owner,
      'web_push',
      'نوبت آنلاین تازه',
      `${visitor.firstName} برای ${service} ساعت ${time} نوبت گرفت.`,
    ),
  (_, service, time) => toMember(SAMPLE.staff, 'bale', 'برنامهٔ روز', `اولین نوبت بعدی شما: ${service}، ساعت ${time}.`),
  (visitor, service, time) =>
    toCustomer(visitor, 'تأیید نوبت', `${visitor.firstName} عزیز، نوبت ${service} شما برای ساعت ${time} ثبت شد.`),
  (visitor) => toCustomer(visitor, 'تشکر پس از مراجعه', `${visitor.firstName} عزیز، ممنونیم که ما را انتخاب کردید.`),
]

export const seedNotificationLogs: Seed = ({ store, now, instant }) => {
  const workspaceId = SAMPLE.businessA.id
  const pick = seededPicker(41)
  // The customer without visits would otherwise be thanked for coming.
  const visitors = store.list(customers, { workspaceId }).filter(({ id }) => id !== CUSTOMERS.withoutVisits.id)
  const services = [SERVICES.haircut, SERVICES.rootColour, SERVICES.manicure, SERVICES.facial]

  for (let index = 0; index < LOG_COUNT; index++) {
    const write = NOTICES[index % NOTICES.length]
    if (!write) continue
    // Two a day and a gap now and then, so that the oldest lie beyond the last 30 days.
    const daysAgo = Math.ceil(index / 2) + Math.floor(index / 13)
    const visitor = index % 15 === 0 ? CUSTOMERS.regular : pick(visitors)
    // Log 0 is set from `now`, because 09:40 today may still lie ahead. After it, odd indexes take
    // 18:05 and even ones 09:40, so each log is older than the one before. The last, index 59, is
    // 30 + 4 = 34 days old.
    store.put(sentNotifications, {
      ...write(visitor, pick(services).name, pick(['10:00', '11:30', '15:00', '17:30'])),
      workspaceId,
      status: index === FAILED_LOG ? 'failed' : 'success',
      createdAt: index === 0 ? now - 60_000 : instant(-daysAgo, index % 2 ? '18:05' : '09:40'),
    })
  }
}
