import { instantToWire } from '@/core/dates/tehran'
import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { DAY, HOUR, MINUTE } from '../platform/clock'
import { seedId } from '../platform/ids'
import { appointments } from '../records/appointments'
import { nextOrderNumber, type OrderItem, orders } from '../records/orders'
import { services } from '../records/services'
import { type Seed, type SeedContext, seededPicker } from './context'
import { VISITING_CUSTOMER_IDS } from './customers'
import { CUSTOMERS, SAMPLE, SERVICES, TEAM } from './sample'

const { maryam, sara, elham, negar, parisa, shirin, mahsa } = TEAM
const { haircut, blowDry, rootColour, highlights, keratin, manicure, gelPolish, pedicure, facial, threading } = SERVICES

/** What a service that is priced in person came to. */
const AGREED_PRICE = 3_800_000
const PAST_WORKING_DAYS = 48

type Line = [service: { id: string }, staff: { memberId: string }]

/** Without an outcome the clock decides: booked, under way, or done and closed. "unclosed" is done but still open. */
type Outcome = 'pending' | 'booked' | 'in_progress' | 'unclosed' | CancelReason

type Visit = [workingDay: number, time: string, customerId: string, lines: Line[], outcome?: Outcome, notes?: string]

const guest = (index: number) => VISITING_CUSTOMER_IDS[index % VISITING_CUSTOMER_IDS.length] ?? ''
const regular = CUSTOMERS.regular.id
const ownerInB = { memberId: SAMPLE.businessB.ownerMemberId }

// biome-ignore format: a table, one visit a line
const VISITS: Visit[] = [
  [-56, '18:00', CUSTOMERS.inactive.id, [[haircut, sara]]],
  [-20, '18:30', CUSTOMERS.blocked.id, [[gelPolish, negar]], 'no_show'],
  [-9, '18:30', CUSTOMERS.blocked.id, [[manicure, negar]], 'no_show'],
  [-8, '18:30', guest(4), [[facial, shirin]], 'deposit_unpaid'],
  [-6, '18:30', guest(9), [[haircut, sara]], 'expired'],
  [-5, '18:30', guest(12), [[pedicure, parisa]], 'by_business'],
  [-4, '18:30', guest(15), [[rootColour, elham]], 'rejected'],
  [-3, '18:30', regular, [[blowDry, sara]], 'by_customer'],
  [-2, '18:30', guest(20), [[threading, mahsa]], 'booked'],
  [-1, '18:00', guest(17), [[gelPolish, parisa]], 'unclosed'],
  [-1, '18:30', guest(22), [[haircut, sara], [blowDry, sara]], 'in_progress'],

  [0, '09:00', guest(0), [[haircut, sara]]],
  [0, '09:30', guest(7), [[manicure, negar]]],
  [0, '10:30', regular, [[rootColour, maryam], [haircut, maryam]], undefined, 'رنگ بدون آمونیاک'],
  [0, '11:00', guest(3), [[facial, shirin]]],
  [0, '12:00', guest(10), [[gelPolish, parisa]]],
  [0, '14:00', guest(13), [[highlights, elham]], undefined, 'عکس رنگ دلخواهش را می‌آورد.'],
  [0, '15:00', guest(5), [[threading, mahsa]], 'by_customer'],
  [0, '16:00', guest(2), [[haircut, sara], [blowDry, sara]]],
  [0, '17:30', guest(19), [[manicure, parisa], [pedicure, parisa]]],
  [0, '18:30', guest(24), [[haircut, maryam]]],

  [1, '09:30', guest(1), [[keratin, elham]]],
  [1, '11:00', guest(6), [[gelPolish, negar]]],
  [1, '15:00', guest(8), [[haircut, sara]]],
  [1, '17:00', guest(25), [[facial, shirin]], 'pending', 'پوستم حساس است.'],
  [2, '10:00', guest(11), [[rootColour, maryam]]],
  [2, '16:30', guest(23), [[manicure, negar]], 'pending'],
  [2, '18:00', guest(14), [[threading, mahsa]]],
  [3, '10:00', guest(16), [[rootColour, SAMPLE.onLeave]]],
  [3, '16:00', guest(18), [[blowDry, SAMPLE.onLeave]]],
  [4, '11:00', guest(21), [[haircut, sara]]],
  [4, '15:30', guest(9), [[pedicure, parisa]], 'pending'],
  [5, '14:30', guest(4), [[facial, shirin]]],
  [7, '17:00', regular, [[gelPolish, negar]]],

  [-6, '19:00', CUSTOMERS.ofBusinessB.id, [[SERVICES.lashLift, ownerInB]]],
  [2, '19:00', CUSTOMERS.ofBusinessB.id, [[SERVICES.browLift, ownerInB]]],
]

// biome-ignore format: a table, one booking a line
const USUAL_BOOKINGS: Line[][] = [
  [[haircut, sara]],
  [[haircut, maryam]],
  [[haircut, sara], [blowDry, sara]],
  [[rootColour, elham]],
  [[rootColour, maryam], [blowDry, elham]],
  [[manicure, negar]],
  [[gelPolish, negar]],
  [[gelPolish, parisa], [pedicure, parisa]],
  [[facial, shirin]],
  [[threading, mahsa]],
]

/** Two months of ordinary days. The starts are two hours apart, so nobody is in two places at once. */
function history(): Visit[] {
  const pick = seededPicker(1405)
  const visits: Visit[] = []
  for (let day = -PAST_WORKING_DAYS; day < 0; day++) {
    for (const time of pick([
      ['09:00', '14:00'],
      ['11:00', '16:00'],
      ['09:00', '11:00', '16:00'],
    ])) {
      const isRegular = day % 4 === 0 && visits.at(-1)?.[0] !== day
      visits.push([day, time, isRegular ? regular : pick(VISITING_CUSTOMER_IDS), pick(USUAL_BOOKINGS)])
    }
  }
  return visits
}

function itemsOf({ store }: SeedContext, key: string, lines: Line[]) {
  const offered = lines.map(([{ id }, { memberId }]) => ({ ...store.linked(services, id), staffId: memberId }))
  const items = offered.map(
    (service, index): OrderItem => ({
      id: seedId(`order-item/${key}/${index}`),
      serviceId: service.id,
      serviceName: service.name,
      staffId: service.staffId,
      duration: service.estimatedDuration,
      quantity: 1,
      unitPrice: service.estimatedPrice || AGREED_PRICE,
      discountAmount: 0,
      notes: null,
    }),
  )
  return { items, workspaceId: offered[0]?.workspaceId ?? '' }
}

function stateOf(outcome: Outcome | undefined, start: number, end: number, now: number) {
  const state = (status: AppointmentStatus, isOpen = true, cancelReason: CancelReason | null = null) => ({
    status,
    isOpen,
    cancelReason,
  })
  if (outcome === 'unclosed') return state('completed')
  if (outcome === 'pending' || outcome === 'booked' || outcome === 'in_progress') return state(outcome)
  if (outcome) return state('cancelled', false, outcome)
  return now >= end ? state('completed', false) : state(now >= start ? 'in_progress' : 'booked')
}

function seedVisit(context: SeedContext, [nth, time, customerId, lines, outcome, notes = '']: Visit) {
  const { store, now, instant, workingDay } = context
  const key = `${nth}/${time}/${customerId}`
  const { items, workspaceId } = itemsOf(context, key, lines)
  const start = instant(workingDay(nth), time)
  const end = start + items.reduce((sum, { duration }) => sum + duration * MINUTE, 0)
  const { status, isOpen, cancelReason } = stateOf(outcome, start, end, now)
  const [appointmentId, orderId] = [seedId(`appointment/${key}`), seedId(`order/${key}`)]
  const shared = {
    workspaceId,
    customerId,
    createdAt: status === 'pending' ? now - HOUR / 2 : Math.min(start, now) - 2 * DAY,
  }

  const [startTime, endTime] = [instantToWire(start), instantToWire(end)]
  store.put(appointments, { ...shared, id: appointmentId, orderId, startTime, endTime, status, cancelReason, notes })
  const orderNumber = nextOrderNumber(store, workspaceId)
  store.put(orders, {
    ...shared,
    id: orderId,
    orderNumber,
    appointmentId,
    orderStatus: status,
    isOpen,
    notes: '',
    items,
  })
}

function seedWalkInSale(context: SeedContext) {
  const { store, instant, workingDay } = context
  const { items, workspaceId } = itemsOf(context, 'walk-in', [[threading, mahsa]])
  store.put(orders, {
    id: seedId('order/walk-in'),
    workspaceId,
    orderNumber: nextOrderNumber(store, workspaceId),
    customerId: guest(1),
    appointmentId: null,
    orderStatus: 'completed',
    isOpen: false,
    notes: 'بدون نوبت آمد.',
    items,
    createdAt: instant(workingDay(-1), '19:20'),
  })
}

export const seedVisits: Seed = (context) => {
  const inOrder = [...history(), ...VISITS].sort((a, b) => a[0] - b[0] || a[1].localeCompare(b[1]))
  for (const visit of inOrder) seedVisit(context, visit)
  seedWalkInSale(context)
}
