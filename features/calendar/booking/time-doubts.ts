// What speaks against a time. It never stops a booking: the business may take a customer whenever it likes.
import { formatPersianTime } from '@/core/dates/display'
import { formatCustomerName } from '@/features/customers/customer'
import type { Service } from '@/features/services/service'
import { serviceStaffOptions } from '@/features/services/service-staff-options'
import type { ActiveMember } from '@/features/team/workspace-member'
import { overlap } from '@/features/working-hours/day-ranges'
import type { TeamHours } from '@/features/working-hours/working-hours'
import { type Appointment, minutesAfter } from '../appointment'
import { memberOffRangesOf } from '../loading/use-member-off-ranges'
import { findOverlappingAppointments, type Span } from '../reschedule/start-times'
import type { ServiceRow } from './appointment-schema'
import { endOfRows } from './booking-draft'

const COPY = {
  closed: 'مجموعه در این زمان تعطیل است.',
  // `name` is one colleague's name, or the phrase that `team` builds for everybody who performs a
  // service.
  away: (name: string) => `این زمان با ساعت کاری ${name} نمی‌خواند.`,
  team: (service: string) => `همکاران ${service}`,
  overlap: (list: string) => `این زمان با نوبت ${list} هم‌پوشانی دارد.`,
  unnamed: 'بدون نام',
  nobodyFree: (service: string) => `برای ${service} همکاری در این زمان آزاد نیست.`,
}

type Colleague = Pick<ActiveMember, 'id' | 'name'>

export function overlapDoubts(visits: readonly Appointment[]) {
  const describe = ({ customer, startTime }: Appointment) =>
    `${formatCustomerName(customer?.firstName, customer?.lastName) || COPY.unnamed} (${formatPersianTime(startTime)})`
  return visits.length > 0 ? [COPY.overlap(visits.map(describe).join('، '))] : []
}

/** Nobody is there at all, or these colleagues are not there all the time. */
export function hoursDoubts(team: TeamHours[], { startTime, endTime }: Span, colleagues: Colleague[] = []) {
  const day = startTime.slice(0, 10)
  // Times are compared as text, which works because they are zero-padded. An end on a later day is
  // cut to '24:00': 23:30 to 00:30 becomes 23:30 to 24:00, as '00:30' would sort before the start.
  // What lies past midnight is not judged.
  const range = {
    startTime: startTime.slice(11, 16),
    endTime: endTime.startsWith(day) ? endTime.slice(11, 16) : '24:00',
  }
  const offOf = (id: string) => (memberOffRangesOf(team, id, day) ?? []).filter((off) => overlap(off, range))
  // A single off range must cover the whole span. A break from 13:00 to 14:00 covers a visit at
  // 13:00, but only touches one from 12:30 to 13:30.
  const isAway = ({ userId }: TeamHours) =>
    offOf(userId).some((off) => off.startTime <= range.startTime && range.endTime <= off.endTime)
  // `every` is true for an empty list, so without the length check hours that were not read would
  // count as closed.
  if (team.length > 0 && team.every(isAway)) return [COPY.closed]
  return colleagues.filter(({ id }) => offOf(id).length > 0).map(({ name }) => COPY.away(name))
}

interface Known {
  visits: Appointment[]
  team: TeamHours[]
  services: Service[]
  members: ActiveMember[]
}

/** Each service has its own part of the visit, and its colleague or the first who is free. */
export function bookingDoubts({ visits, team, services, members }: Known, start: string, rows: ServiceRow[]) {
  const doubts = rows.flatMap((row, index) => {
    // Rows run one after another: with a start at 10:30 and a first row of 60 minutes, the second
    // starts at 11:30. The first row has none before it and takes `start`.
    const startTime = endOfRows(start, rows.slice(0, index)) || start
    // A row without a duration yet still gets one minute, so that the moment itself can be judged.
    const span = { startTime, endTime: endOfRows(startTime, [row]) || minutesAfter(startTime, 1) }
    const service = services.find(({ id }) => id === row.serviceId)
    // The day is judged before a service is chosen, and not once more for one that is yet to be added.
    if (!service) return index === 0 ? hoursDoubts(team, span) : []

    const staff = serviceStaffOptions(service, members)
    const clashesOf = (staffId: string) =>
      findOverlappingAppointments(visits, { id: '', services: [{ staffId }] }, span)
    if (row.staffId) {
      const chosen = staff.filter(({ id }) => id === row.staffId)
      return [...overlapDoubts(clashesOf(row.staffId)), ...hoursDoubts(team, span, chosen)]
    }
    const closed = hoursDoubts(team, span)
    // `hoursDoubts` gives one sentence for each colleague who is away for some part, so equal
    // counts mean that the hours suit none of them.
    if (closed.length === 0 && hoursDoubts(team, span, staff).length === staff.length)
      return [COPY.away(COPY.team(service.name))]
    // Once the place is closed, hours are left out and only clashes count. Otherwise everybody
    // would be away, and "nobody is free" would follow every "closed".
    const isFree = (colleague: Colleague) =>
      clashesOf(colleague.id).length === 0 && (closed.length > 0 || hoursDoubts(team, span, [colleague]).length === 0)
    return staff.some(isFree) ? closed : [...closed, COPY.nobodyFree(service.name)]
  })
  // Two services in a closed hour yield the same sentence twice; the set keeps the first and
  // preserves the order.
  return [...new Set(doubts)]
}
