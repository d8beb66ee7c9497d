// What the business offers, and who does it.

import { toPersianDigits } from '@/core/digits'
import { formatDuration } from '@/kit/format/duration'
import { formatToman } from '@/kit/format/numbers'
import { addMember, removeMember } from '../../books/members'
import { addService, assignService, changeService, deleteService } from '../../books/services'
import { PLATFORM_COPY, refuse } from '../../platform/answers'
import { findRecord } from '../../platform/roles'
import { isDeleted } from '../../platform/store'
import { accounts, fullNameOf } from '../../records/accounts'
import { members } from '../../records/members'
import { type Service, services, staffServices } from '../../records/services'
import type { Scope } from '../scope'
import { detail, operation } from './operation'

/**
 * Adds services, changes their prices, assigns them to a member and adds colleagues. The
 * operations can be steps of one plan that refer to each other before anything exists: a new
 * service carries an id made beforehand, and a person is named by phone until `run` looks her up.
 * What `run` returns lets `revert` restore the earlier price or assignments, or find the member it
 * added. Undoing a new service or colleague does nothing if the record is already deleted.
 */
export interface NewService {
  /** Made with the plan, so that a later step can name it. */
  id: string
  name: string
  /**
   * Stored as the estimated duration of the service.
   */
  minutes: number
  price: number
  /**
   * Only changes the label of the price in the proposal; it is not stored with the service.
   */
  isPriceGuessed: boolean
  categoryId: string
}

/**
 * A price told in person shows no figure, even if one is stored. A starting price gets a word in
 * front, and any other type reads as the plain amount.
 */
export function wordPrice({ priceType, estimatedPrice }: Pick<Service, 'priceType' | 'estimatedPrice'>) {
  if (priceType === 'in_person') return 'قیمت حضوری'
  return `${priceType === 'starting_at' ? 'از ' : ''}${formatToman(estimatedPrice)}`
}

function memberWithPhone({ store, workspace }: Scope, phone: string) {
  // Membership hangs on the account, not on the phone, so the phone is first turned into an
  // account and that into a member of this workspace.
  return store.findUnique(members, store.findUnique(accounts, phone)?.id ?? '', workspace.id)
}

function wordPerson({ store }: Scope, phone: string) {
  const account = store.findUnique(accounts, phone)
  // The phone stands in for the name when there is no account yet or the account has no name, as
  // can happen with a colleague whom the same plan is about to add.
  return (account && fullNameOf(account)) || toPersianDigits(phone)
}

const liveService = ({ store, workspace }: Scope, id: string) => findRecord(store, services, id, workspace.id)

const createService = operation({
  need: 'admin',
  tier: 'T2',
  describe: (_scope, { name, minutes, price, isPriceGuessed }: NewService) => ({
    summaryFa: `خدمت «${name}»`,
    details: [
      detail('مدت', formatDuration(minutes)),
      detail(isPriceGuessed ? 'قیمت پیشنهادی' : 'قیمت', formatToman(price)),
    ],
  }),
  // Undefined until a service is stored under this id; from then on its name, price and duration
  // count.
  basis({ store }, { id }) {
    const service = store.get(services, id)
    return service && [service.name, service.estimatedPrice, service.estimatedDuration]
  },
  // Only a live service under the same id stops this step. One that was deleted, for example by
  // `revert`, does not.
  run({ store, workspace }, { id, name, minutes, price, categoryId }) {
    // A lapsed plan can be prepared again more than once.
    if (store.get(services, id)?.deletedAt === null) refuse(409, 'ALREADY_EXISTS', PLATFORM_COPY.duplicate)
    const values = { name, estimatedDuration: minutes, estimatedPrice: price, megaCategoryId: categoryId }
    // The id from the plan is passed on, since a later assignment looks for the service by it.
    addService(store, workspace.id, { ...values, priceType: 'fixed' }, id)
  },
  revert({ store, now }, { id }) {
    const service = store.linked(services, id)
    if (!isDeleted(service)) deleteService(store, service, now)
  },
})

const changePrice = operation({
  need: 'admin',
  tier: 'T2',
  describe({ store }, { serviceId, price }: { serviceId: string; price: number }) {
    const service = store.linked(services, serviceId)
    return {
      summaryFa: `قیمت «${service.name}»`,
      details: [detail('قیمت تازه', formatToman(price)), { ...detail('الان', wordPrice(service)), more: true }],
    }
  },
  // Compares the worded price, so a switch from a fixed to a starting price counts as a change
  // even at the same amount, while a new name does not.
  basis: ({ store }, { serviceId }) => wordPrice(store.linked(services, serviceId)),
  run(scope, { serviceId, price }) {
    const service = liveService(scope, serviceId)
    const { priceType, estimatedPrice } = service
    // A service priced in person becomes fixed, as the new figure would otherwise not be shown. A
    // starting price stays one: from 500,000 becomes from 600,000.
    changeService(scope.store, service, {
      ...service,
      estimatedPrice: price,
      priceType: priceType === 'in_person' ? 'fixed' : priceType,
    })
    // Both values are needed for the undo, since the type may have changed along with the amount.
    return { priceType, estimatedPrice }
  },
  revert(scope, { serviceId }, before) {
    const service = liveService(scope, serviceId)
    // Only the two price fields are set back; other changes made to the service since then stay.
    changeService(scope.store, service, { ...service, ...before })
  },
})

/** The person is named by phone, because an earlier step of the same plan may be the one that adds her. */
const assign = operation({
  need: 'admin',
  tier: 'T2',
  describe: (scope, { phone, serviceIds }: { phone: string; serviceIds: string[] }) => ({
    summaryFa: `سپردن ${toPersianDigits(serviceIds.length)} خدمت به ${wordPerson(scope, phone)}`,
  }),
  // Services already active for this member are passed over and not returned, so that the undo
  // does not take away what she had before. `wasPaused` is read before `assignService` runs,
  // because afterwards the row exists in either case.
  run(scope, { phone, serviceIds }) {
    const { store, workspace } = scope
    // Looked up now and not when the plan was made, so a member added by an earlier step is found.
    const member = findRecord(store, members, memberWithPhone(scope, phone)?.id, workspace.id)
    const rowOf = (serviceId: string) => store.list(staffServices, { serviceId, userId: member.id })[0]
    // A service whose own step was left out does not exist.
    return store
      .list(services, { workspaceId: workspace.id })
      .filter(({ id }) => serviceIds.includes(id) && !rowOf(id)?.isActive)
      .map((service) => ({ wasPaused: Boolean(rowOf(service.id)), id: assignService(store, service, member).id }))
  },
  revert({ store }, _args, rows) {
    // A row that had been paused is paused again, and one that the step created is removed. With
    // one of each, the first stays as an inactive row and the second disappears.
    for (const { id, wasPaused } of rows) {
      const row = store.get(staffServices, id)
      if (row && wasPaused) store.put(staffServices, { ...row, isActive: false })
      else store.remove(staffServices, id)
    }
  },
})

const addStaff = operation({
  need: 'owner',
  tier: 'T2',
  describe: (_scope, { phone }: { phone: string }) => ({
    summaryFa: 'افزودن همکار',
    details: [detail('موبایل', toPersianDigits(phone))],
    warning: 'همکار با همین شماره وارد پنل می‌شود و تقویم و مشتری‌ها را می‌بیند.',
  }),
  // Undefined as long as nobody with this phone is a member; if she joins in another way
  // meanwhile, her role appears here and the basis differs.
  basis: (scope, { phone }) => memberWithPhone(scope, phone)?.role,
  run: ({ store, workspace }, { phone }) => addMember(store, workspace.id, phone).id,
  revert({ store, now }, _args, memberId) {
    const member = store.linked(members, memberId)
    // A colleague who has already been removed is left as she is.
    if (!isDeleted(member)) removeMember(store, member, now)
  },
})

export const OFFER_OPERATIONS = {
  'services.create': createService,
  'services.update': changePrice,
  'staff_services.assign': assign,
  'staff.add': addStaff,
}
