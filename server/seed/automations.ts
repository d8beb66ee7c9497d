/*
 * Gives business A its automations and a history of their runs. The built-in automations are
 * handled first, then those in `ADDED` are added, switched on or off as the table says. Last,
 * `putRuns` writes run records for three templates straight to the store. Outcomes come from
 * tables keyed by a run's place from the newest, and a place that is not listed counts as
 * completed.
 */
import { WAITLIST_JOINED_TEMPLATE } from '@/features/automations/automation'
import { addAutomation, listBuiltIns } from '../books/automations'
import { type TemplateKey, templateOf } from '../records/automation-templates'
import { type AutomationRun, automationRuns } from '../records/automations'
import { customers } from '../records/customers'
import { type Seed, type SeedContext, seededPicker } from './context'
import { CUSTOMERS, SAMPLE } from './sample'

/**
 * A status alone is enough; the reason is then stored as null.
 */
type Outcome = [AutomationRun['status'], AutomationRun['skipReason']?]

const workspaceId = SAMPLE.businessA.id

/** Whether each is on, beside the built-in ones. */
const ADDED: [TemplateKey, boolean][] = [
  ['appointment_reminder_night', true],
  [WAITLIST_JOINED_TEMPLATE, true],
  ['customer_invitation_sms', false],
  ['owner_new_online_booking_sms', true],
  ['owner_booking_pending_sms', true],
  ['staff_agenda', true],
  ['credit_cashback', true],
  ['credit_birthday', false],
]

/** The runs that did not go out, by their place from the newest. */
const REMINDER_OUTCOMES: Record<number, Outcome> = {
  0: ['pending'],
  1: ['running'],
  4: ['canceled', 'APPOINTMENT_CANCELLED'],
  7: ['failed'],
  12: ['skipped', 'WAIT_ANCHOR_MOVED'],
  19: ['canceled', 'APPOINTMENT_CANCELLED'],
  27: ['skipped', 'APPOINTMENT_NOT_UPCOMING'],
  40: ['skipped', 'INSUFFICIENT_WALLET_BALANCE'],
  52: ['skipped', 'AUTOMATION_DISABLED'],
}

const CASHBACK_OUTCOMES: Record<number, Outcome> = {
  2: ['skipped', 'QUIET_HOURS'],
  9: ['failed'],
  31: ['skipped', 'QUIET_HOURS'],
}

/** Three a day, back from yesterday. They are history only: no wallet paid for them, and no customer holds their credit. */
function putRuns(
  { store, instant }: SeedContext,
  templateKey: TemplateKey,
  count: number,
  outcomes: Record<number, Outcome>,
  timeOf: (index: number) => string,
) {
  // The count doubles as the seed of the picker, so changing how many runs there are can also
  // change whom they name.
  const pick = seededPicker(count)
  // The sample customer who is meant to have no visits is kept out of the history too.
  const visitors = store
    .list(customers, { workspaceId, isActive: true })
    .filter(({ id }) => id !== CUSTOMERS.withoutVisits.id)
  // Goes from the oldest to the newest, so index 0 is stored last. Index 7 falls on day -1 - 2 =
  // -3, and `dayTime` puts it at 15:10, since 7 % 3 is 1.
  for (let index = count - 1; index >= 0; index--) {
    const [status, skipReason = null] = outcomes[index] ?? ['completed']
    const createdAt = instant(-1 - Math.floor(index / 3), timeOf(index))
    store.put(automationRuns, {
      workspaceId,
      templateKey,
      customerId: pick(visitors).id,
      status,
      skipReason,
      createdAt,
    })
  }
}

export const seedAutomationsWithRuns: Seed = (context) => {
  const { store, now } = context
  // Called for its effect; the list it returns is not used.
  listBuiltIns(store, workspaceId, now, 'deposits')
  for (const [key, isEnabled] of ADDED) {
    const template = templateOf(key)
    addAutomation(store, workspaceId, now, template, { isEnabled, config: template.defaultConfig ?? {} })
  }

  // Later hours go to lower indexes, which keeps "from the newest" true within a day: 0 is 18:40,
  // 1 is 15:10 and 2 is 11:55.
  const dayTime = (index: number) => ['18:40', '15:10', '11:55'][index % 3] ?? ''
  putRuns(context, 'appointment_confirmed_sms', 20, {}, dayTime)
  putRuns(context, 'appointment_reminder_night', 64, REMINDER_OUTCOMES, () => '20:00')
  // A run skipped for quiet hours needs an hour that suits its reason. Place 2 would otherwise
  // fall at 11:55; here it gets 22:15.
  putRuns(context, 'credit_cashback', 58, CASHBACK_OUTCOMES, (index) =>
    CASHBACK_OUTCOMES[index]?.[1] === 'QUIET_HOURS' ? '22:15' : dayTime(index),
  )
}
