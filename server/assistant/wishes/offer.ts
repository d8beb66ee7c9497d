// Services, their prices, and the people who do them.

import { toPersianDigits } from '@/core/digits'
import { formatDuration } from '@/kit/format/duration'
import { formatToman } from '@/kit/format/numbers'
import { topServicesOf } from '../../areas/period-figures'
import { newId } from '../../platform/ids'
import { accounts } from '../../records/accounts'
import { agentPlans, type PlanDraft } from '../../records/assistant'
import { members } from '../../records/members'
import { services, staffServices } from '../../records/services'
import { memberName, thisMonth } from '../facts'
import { type NewService, wordPrice } from '../operations/offer'
import { step } from '../operations/operation-list'
import { type Asking, answerTo, count, form, order, paragraphs, type Reply, someOf, type Topics, wish } from '../reply'
import { amountIn, fitOf, mobilesIn, quotedIn, squeeze } from '../words'
import { ALL_USUAL_SERVICES, usualServicesOf } from './usual-services'

const tools = ['list_services']
const NAME_MAX = 100
const NAMES_MAX = 20
const UNKNOWN_SERVICE = { minutes: 60, price: 500_000 }
const RECEIPT = { receiptLinks: [{ labelFa: 'خدمات', path: '/settings/services' }] }

const servicesOf = ({ store, workspace }: Asking) => store.list(services, { workspaceId: workspace.id })

const teamOf = ({ store, workspace }: Asking) =>
  store
    .list(members, { workspaceId: workspace.id })
    .map((member) => ({ ...member, phone: store.linked(accounts, member.accountId).phone }))

const unstaffedOf = (asking: Asking) =>
  servicesOf(asking).filter(
    ({ id, isActive }) => isActive && asking.store.list(staffServices, { serviceId: id, isActive }).length === 0,
  )

function priceList(asking: Asking): Reply {
  const offered = servicesOf(asking)
  if (offered.length === 0) return { tools, text: 'هنوز خدمتی ثبت نکرده‌اید.', followUps: ['چند خدمت اضافه کن'] }
  const lines = someOf(
    asking,
    offered,
    (one) => `**${one.name}:** ${formatDuration(one.estimatedDuration)}، ${wordPrice(one)}`,
  )
  return { tools, text: paragraphs(`${count(offered)} خدمت دارید:`, lines) }
}

function unpriced(asking: Asking): Reply {
  const without = servicesOf(asking).filter(({ estimatedPrice }) => estimatedPrice === 0)
  if (without.length === 0) return { tools, text: 'همهٔ خدمت‌ها قیمت دارند.' }
  return {
    tools,
    text: paragraphs(
      'مشتری قیمت این خدمت‌ها را در صفحه نمی‌بیند:',
      someOf(asking, without, (one) => `${one.name} (${wordPrice(one)})`),
      `برای قیمت گذاشتن بنویسید: قیمت «${without[0]?.name}» را ۵۰۰ هزار تومان کن.`,
    ),
  }
}

function unstaffed(asking: Asking): Reply {
  const without = unstaffedOf(asking)
  if (without.length === 0) return { tools: ['list_staff_services'], text: 'هر خدمت دست‌کم به یک همکار وصل است.' }
  return {
    tools: ['list_staff_services'],
    text: paragraphs(
      'این خدمت‌ها همکاری ندارند و مشتری نمی‌تواند برایشان نوبت بگیرد:',
      someOf(asking, without, ({ name }) => name),
    ),
    followUps: ['خدمت‌های بی‌همکار را به خودم وصل کن'],
  }
}

function bestSellers(asking: Asking): Reply {
  const top = topServicesOf(asking.store, asking.workspace.id, thisMonth(asking)).slice(0, 5)
  if (top.length === 0) return { tools, text: 'این ماه هنوز نوبتی ثبت نشده است.' }
  const lines = top.map(({ name, bookings }, index) => `${index + 1}. **${name}:** ${count(bookings)} نوبت`)
  return { tools: [...tools, 'list_appointments'], text: paragraphs('پرطرفدارترین خدمت‌های این ماه:', lines.join('\n')) }
}

export function assignToSelf(asking: Asking): Reply {
  const serviceIds = unstaffedOf(asking).map(({ id }) => id)
  if (serviceIds.length === 0) return unstaffed(asking)
  return {
    tools: ['list_staff_services'],
    text: `${count(serviceIds)} خدمت هنوز همکاری ندارد. فعلاً به خودتان می‌سپارم؛ بعداً از صفحهٔ هر خدمت عوض می‌شود.`,
    plan: {
      ...RECEIPT,
      goalFa: 'سپردن خدمت‌های بی‌همکار',
      titleFa: 'این خدمت‌ها به شما سپرده شود؟',
      steps: [step('staff_services.assign', { phone: asking.account.phone, serviceIds })],
    },
  }
}

export function askServices(asking: Asking, lead: string): Reply {
  const usual = usualServicesOf(asking.workspace.businessType)
  const colleagues = teamOf(asking).filter(({ id }) => id !== asking.member.id)
  return {
    tools: ['suggest_services'],
    text: lead,
    topic: 'services',
    parts: [
      form(
        {
          id: 'services',
          header: 'خدمات',
          prompt: 'کدام خدمت‌ها را انجام می‌دهید؟',
          multiple: true,
          options: usual.map(({ name, minutes }) => ({ labelFa: name, descriptionFa: formatDuration(minutes) })),
        },
        {
          id: 'staff',
          header: 'انجام‌دهنده',
          prompt: 'چه کسی انجامشان می‌دهد؟ برای همکار تازه، شمارهٔ موبایلش را بنویسید.',
          multiple: true,
          options: [
            { labelFa: 'خودم', value: asking.account.phone },
            ...colleagues.slice(0, 5).map((member) => ({ labelFa: memberName(asking, member), value: member.phone })),
          ],
        },
      ),
    ],
  }
}

function newService({ workspace }: Asking, name: string, price?: number): NewService {
  const usual = ALL_USUAL_SERVICES.find((one) => squeeze(one.name) === squeeze(name))
  const categoryId = usualServicesOf(workspace.businessType)[0]?.categoryId ?? ''
  const guess = usual ?? { ...UNKNOWN_SERVICE, categoryId }
  return { ...guess, id: newId(), name, price: price ?? guess.price, isPriceGuessed: price === undefined }
}

function servicesPlan(asking: Asking, names: string[], phones: string[], price?: number): Reply {
  const known = servicesOf(asking).map(({ name }) => squeeze(name))
  const added = [...new Set(names)]
    .filter((name) => name.length >= 2 && name.length <= NAME_MAX && !known.includes(squeeze(name)))
    .slice(0, NAMES_MAX)
    .map((name) => newService(asking, name, price))
  if (added.length === 0)
    return askServices(asking, 'خدمت تازه‌ای در پیامتان ندیدم. از این‌ها انتخاب کنید یا نامش را بنویسید.')

  const performers = phones.length > 0 ? phones : [asking.account.phone]
  const newcomers = performers.filter((phone) => !teamOf(asking).some((member) => member.phone === phone))
  const serviceIds = added.map(({ id }) => id)
  return {
    tools,
    topic: 'services',
    text: paragraphs(
      `${count(added)} خدمت آماده کردم.`,
      price === undefined && 'قیمت‌ها حدس من است؛ روی هر کدام بزنید تا عوضش کنید.',
    ),
    plan: {
      ...RECEIPT,
      goalFa: `ثبت ${added.map(({ name }) => name).join('، ')}`,
      titleFa: `${count(added)} خدمت ثبت شود؟`,
      doneFa: `${count(added)} خدمت ثبت شد.`,
      primaryActionFa: 'ثبت کن',
      assumptions: phones.length > 0 ? [] : ['این خدمت‌ها را خودتان انجام می‌دهید.'],
      steps: [
        ...added.map((service) => step('services.create', service)),
        ...newcomers.map((phone) => step('staff.add', { phone })),
        ...performers.map((phone) => step('staff_services.assign', { phone, serviceIds })),
      ],
      afterwards: 'از الان می‌توانید برای آن نوبت ثبت کنید.',
    },
  }
}

function addService(asking: Asking): Reply {
  const name = quotedIn(asking.text) ?? /خدمت\s+(.+?)\s+(?:را|رو)\s/.exec(asking.text)?.[1]
  if (!name) return askServices(asking, 'از این‌ها انتخاب کنید، یا نام خدمت خودتان را بنویسید.')
  if (servicesOf(asking).some((service) => squeeze(service.name) === squeeze(name)))
    return { tools, text: `«${name}» همین الان هم در خدمات شما هست.` }
  return servicesPlan(asking, [name], [], amountIn(asking.text))
}

/** The plan that waits, with the price of one of its new services corrected. */
function repriced({ store, session }: Asking, name: string, price: number): PlanDraft | undefined {
  const draft = store.list(agentPlans, { sessionId: session.id, status: 'pending_approval' }).at(-1)?.draft
  const meant = draft?.steps.find(({ op, args }) => op === 'services.create' && (args as NewService).name === name)
  if (!draft || !meant) return undefined
  const corrected = step('services.create', { ...(meant.args as NewService), price, isPriceGuessed: false })
  return { ...draft, steps: draft.steps.map((other) => (other === meant ? corrected : other)) }
}

function setPrice(asking: Asking): Reply {
  const { text } = asking
  const price = amountIn(text)
  if (!price) return { text: 'قیمت را به تومان بنویسید؛ مثلاً «۴۵۰ هزار».', reason: 'off_topic' }
  const plan = repriced(asking, quotedIn(text) ?? '', price)
  if (plan) return { text: `قیمت را ${formatToman(price)} کردم.`, plan, reason: plan.isSetup ? 'setup' : 'answer' }

  const fit = (name: string) => fitOf(text, [name.replaceAll('|', ' ')])
  const [service] = servicesOf(asking).sort((a, b) => fit(b.name) - fit(a.name))
  if (!service || fit(service.name) === 0)
    return { tools, text: 'خدمتی با این نام پیدا نکردم.', followUps: ['خدمات من چیست؟'] }
  return {
    tools,
    text: `قیمت تازهٔ «${service.name}» را آماده کردم. نوبت‌هایی که از قبل ثبت شده‌اند با قیمت قبلی می‌مانند.`,
    plan: {
      ...RECEIPT,
      goalFa: `تغییر قیمت ${service.name}`,
      steps: [step('services.update', { serviceId: service.id, price })],
      afterwards: `«${service.name}» از این به بعد ${formatToman(price)} است.`,
    },
  }
}

function colleaguePlan(asking: Asking): Reply | undefined {
  const [phone] = mobilesIn(asking.text)
  if (!phone) return undefined
  if (teamOf(asking).some((member) => member.phone === phone))
    return { text: 'صاحب این شماره همین الان هم همکار شماست.' }
  return {
    tools: ['list_staff'],
    text: `افزودن همکار با شمارهٔ ${toPersianDigits(phone)} را آماده کردم.`,
    plan: {
      goalFa: 'افزودن همکار',
      primaryActionFa: 'اضافه کن',
      steps: [step('staff.add', { phone })],
      receiptLinks: [{ labelFa: 'همکارها', path: '/settings/workspace-users' }],
      afterwards: 'همکارتان با همین شماره وارد می‌شود. از صفحهٔ هر خدمت مشخص کنید کدام‌ها را انجام می‌دهد.',
    },
  }
}

export const OFFER_WISHES = [
  wish(['خدمات|خدمت‌ها|قیمت‌ها', 'چیست|چی.|فهرست|لیست|نشان بده'], priceList),
  wish(['خدمت|خدمات', 'قیمت ندار|بدون قیمت|بی‌قیمت'], unpriced),
  wish(['خدمت|خدمات', 'وصل نیست|همکار ندار|بدون همکار'], unstaffed),
  wish(['پرفروش|محبوب‌ترین|پرطرفدار'], bestSellers),
  order(['خدمت|خدمات', 'خودم', 'وصل کن.|بسپار'], assignToSelf),
  order(['خدمت|خدمات', 'اضافه کن.|ثبت کن.|بساز.'], addService),
  order(['قیمت', 'کن.|بگذار.'], setPrice),
  order(
    ['همکار', 'اضافه کن.'],
    (asking) => colleaguePlan(asking) ?? { text: 'شمارهٔ موبایل همکارتان را بنویسید.', topic: 'colleague' },
  ),
]

export const OFFER_TOPICS: Topics = {
  colleague: colleaguePlan,
  services(asking) {
    const names = answerTo(asking, 'services').split(/\s*[،,\n]\s*/)
    // Outside a form only a list, or a name that is known, is taken for services.
    const isKnown = (name: string) => ALL_USUAL_SERVICES.some((usual) => squeeze(usual.name) === squeeze(name))
    if (!asking.answers && (/[?؟]/.test(asking.text) || (names.length < 2 && !names.some(isKnown)))) return undefined
    return servicesPlan(asking, names, asking.answers ? mobilesIn(answerTo(asking, 'staff')) : [])
  },
}
