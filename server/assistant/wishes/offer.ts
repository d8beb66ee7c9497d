// Services, their prices, and the people who do them.

import { toPersianDigits } from '@/core/digits'
import { formatDuration } from '@/kit/format/duration'
import { formatToman } from '@/kit/format/numbers'
import { topServicesOf } from '../../areas/period-figures'
import { newId } from '../../platform/ids'
import { accounts } from '../../records/accounts'
import { members } from '../../records/members'
import { services, staffServices } from '../../records/services'
import { doubtAbout, plainly } from '../doubt'
import { memberLabel, thisMonth } from '../facts'
import { type NewService, wordPrice } from '../operations/offer'
import { step } from '../operations/operation-list'
import { waitingDraftOf } from '../plans'
import {
  type Asking,
  answerTo,
  count,
  form,
  order,
  paragraphs,
  type Reply,
  someOf,
  type Topics,
  verbatim,
  wish,
} from '../reply'
import { fitOf, mentions, mobilesIn, quotedIn, readAmount, readDuration, squeeze } from '../words'
import { ALL_USUAL_SERVICES, usualServicesOf } from './usual-services'

const tools = ['list_services']
/**
 * The longest name a new service may have; servicesPlan also refuses names shorter than two
 * characters.
 */
const NAME_MAX = 100
/**
 * The most services one plan will create. The reply asks for the rest to be sent afterwards.
 */
const NAMES_MAX = 20
/**
 * Shown as a suggestion by unstaffed and also the sentence of the wish that runs assignToSelf, so
 * the two stay the same by sharing this constant.
 */
const ASSIGN_TO_SELF = 'خدمت‌های بی‌همکار را به خودم وصل کن'
/**
 * The last resort for a service that is not among the usual ones, used for whatever the owner did
 * not say.
 */
const UNKNOWN_SERVICE = { minutes: 60, price: 500_000 }
const RECEIPT = { receiptLinks: [{ labelFa: 'خدمات', path: '/settings/services' }] }

/**
 * Inactive services are included. Because of this a name is taken as "already there" even if its
 * service is switched off; callers that need active ones filter for themselves.
 */
const servicesOf = ({ store, workspace }: Asking) => store.list(services, { workspaceId: workspace.id })

/** However its name is spaced and spelled. */
const isCalled = (name: string) => (service: { name: string }) => squeeze(service.name) === squeeze(name)

/**
 * Adds the account's phone to each member, because plans refer to performers by phone and new
 * colleagues are recognised by theirs.
 */
const teamOf = ({ store, workspace }: Asking) =>
  store
    .list(members, { workspaceId: workspace.id })
    .map((member) => ({ ...member, phone: store.linked(accounts, member.accountId).phone }))

/**
 * The inner isActive is true whenever it is reached, since inactive services are ruled out before
 * it. So it asks for active assignments, and a service whose only assignment is switched off
 * counts as unstaffed.
 */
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
    (one) => `**${verbatim(one.name)}:** ${formatDuration(one.estimatedDuration)}، ${wordPrice(one)}`,
  )
  return { tools, text: paragraphs(`${count(offered)} خدمت دارید:`, lines) }
}

function unpriced(asking: Asking): Reply {
  // A stored price of 0 is what "without a price" means here. The reply shows wordPrice's wording
  // for each, and its closing example is a sentence in the form setPrice reads: a quoted name and
  // an amount.
  const without = servicesOf(asking).filter(({ estimatedPrice }) => estimatedPrice === 0)
  if (without.length === 0) return { tools, text: 'همهٔ خدمت‌ها قیمت دارند.' }
  return {
    tools,
    text: paragraphs(
      'این خدمت‌ها مبلغی ندارند و مشتری در صفحه همین را می‌بیند:',
      someOf(asking, without, (one) => `${verbatim(one.name)} (${wordPrice(one)})`),
      `برای قیمت گذاشتن بنویسید: قیمت «${verbatim(without[0]?.name ?? '')}» را ۵۰۰ هزار تومان کن.`,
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
      someOf(asking, without, ({ name }) => verbatim(name)),
    ),
    followUps: [ASSIGN_TO_SELF],
  }
}

function bestSellers(asking: Asking): Reply {
  // Cut to five for the month. The numbers before the names come from the index, so they must be
  // written after the cut and in this order.
  const top = topServicesOf(asking.store, asking.workspace.id, thisMonth(asking)).slice(0, 5)
  if (top.length === 0) return { tools, text: 'این ماه هنوز نوبتی ثبت نشده است.' }
  const lines = top.map(({ name, bookings }, index) => `${index + 1}. **${verbatim(name)}:** ${count(bookings)} نوبت`)
  return { tools: [...tools, 'list_appointments'], text: paragraphs('پرطرفدارترین خدمت‌های این ماه:', lines.join('\n')) }
}

export function assignToSelf(asking: Asking): Reply {
  const serviceIds = unstaffedOf(asking).map(({ id }) => id)
  // With nothing to hand over, unstaffed is asked again and gives its reply that every service has
  // someone.
  if (serviceIds.length === 0) return unstaffed(asking)
  // A single step carries all the ids, and the owner is named by phone, as in the plans that
  // servicesPlan makes.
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

/**
 * Sends the form whose answers come back to the 'services' topic at the end of this file. The ids
 * 'services' and 'staff' are the keys read there, so they must change together.
 */
export function askServices(asking: Asking, lead: string): Reply {
  const usual = usualServicesOf(asking.workspace.businessType)
  // The owner is taken out of the colleagues because the first option already stands for them. At
  // most five others are offered; their values are phones, so a picked colleague and a typed
  // number are read in the same way.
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
            ...colleagues.slice(0, 5).map((member) => ({ labelFa: memberLabel(asking, member), value: member.phone })),
          ],
        },
      ),
    ],
  }
}

/** What the owner said of a new service; the rest is guessed. */
type Wanted = Pick<NewService, 'name'> & Partial<Pick<NewService, 'price' | 'minutes'>>

function newService({ workspace }: Asking, { name, price, minutes }: Wanted): NewService {
  // The name is compared in squeezed form, so another spacing still finds the usual price and
  // duration.
  const usual = ALL_USUAL_SERVICES.find(isCalled(name))
  // An unknown service is filed under the first usual category of this kind of business, or under
  // an empty id if it has none.
  const categoryId = usualServicesOf(workspace.businessType)[0]?.categoryId ?? ''
  const guess = usual ?? { ...UNKNOWN_SERVICE, categoryId }
  // What was said wins field by field. ?? keeps a told price of 0, where || would put the guess in
  // its place. An unknown name alone gives 60 minutes and 500,000, marked as guessed.
  const told = { name, price: price ?? guess.price, minutes: minutes ?? guess.minutes }
  // The id is made here and not when the service is saved, so that the assign steps of the same
  // plan can already name it. The owner's own spelling of the name replaces the usual one.
  return { ...guess, ...told, id: newId(), isPriceGuessed: price === undefined }
}

/** Where a line's price or duration begins. */
const TOLD =
  /(?:^|[\s:=(-]+)(?:(?:از|با|به|هم|قیمتش?|مدتش?):? )*(?:(?:\p{L}+[\s\u200c](?:هزار|می?لیون|ساعت|دقیقه)|رایگان|مجانی|توافقی|صفر)(?!\p{L})|\p{Nd}).*/u

/** Between the services of a list: "کوتاهی ۳۰۰ هزار و رنگ ۵۰۰ هزار" holds two, "۱ میلیون و نیم" one. */
const NEXT_SERVICE =
  /\s*(?:[،\n]|,(?!\p{Nd}{3}))\s*|(?<=هزار|لیون|توما?ن|ساعت|دقیقه|نیم)\s+و\s+(?=\p{L})(?!نیم|ربع|قیمت|مدت|\p{L}*صد\s|دویست)/u

/** A line of a price list: "رنگ مو ۲ میلیون", and what it says beyond a name, a price and a duration. */
function wantedIn(typed: string) {
  // Drops a bullet or dash at the start, and a leading word for price or duration that would
  // otherwise become part of the name.
  const line = typed.replace(/^[\s•-]*(?:(?:قیمت|مدت)\s+)?/, '')
  // Everything from the first price or duration to the end of the line. "رنگ مو ۲ میلیون" splits
  // into the name "رنگ مو" and the rest with the amount. Without a match this is empty, and the
  // whole line is the name.
  const [told = ''] = TOLD.exec(line) ?? []
  // The duration is read first and taken out, so that its number is not there to be mistaken for a
  // price when the amount is read from what remains.
  const { minutes, rest: withoutTime } = readDuration(told)
  const { amount: price, rest } = readAmount(withoutTime)
  const name = line.replace(told, '')
  // A line with no name left, such as a price on its own, is handed back whole as the rest, so
  // that listedServices puts all of it to doubtAbout.
  return { name, price, minutes, rest: name ? rest : line }
}

const wordNames = (named: Wanted[]) => named.map(({ name }) => `«${verbatim(name)}»`).join(' و ')

function servicesPlan(asking: Asking, wanted: Wanted[], phones: string[]): Reply {
  // Names that match when squeezed become one entry. A Map keeps the place of the first and the
  // values of the last.
  const unlike = [...new Map(wanted.map((one) => [squeeze(one.name), one])).values()]
  const offered = unlike.filter(({ name }) => servicesOf(asking).some(isCalled(name)))
  // The test against offered works by identity, which holds because offered was filtered from this
  // same array.
  const fitting = unlike.filter((one) => one.name.length >= 2 && one.name.length <= NAME_MAX && !offered.includes(one))
  // The cut comes after the filters, so names that already exist or do not fit use up none of the
  // twenty places.
  const added = fitting.slice(0, NAMES_MAX).map((one) => newService(asking, one))
  if (added.length === 0)
    return askServices(asking, 'خدمت تازه‌ای در پیامتان ندیدم. از این‌ها انتخاب کنید یا نامش را بنویسید.')

  // Services of the waiting plan that are not named this time. The new plan takes the place of
  // that one, so the reply says which of them are lost.
  const dropped = proposedServices(asking).filter(({ name }) => !unlike.some(isCalled(name)))
  // Without phones the owner is taken to do the work, and the plan states this as an assumption.
  const performers = phones.length > 0 ? phones : [asking.account.phone]
  // Phones that belong to nobody on the team get a staff.add step. In the plan the services are
  // created first, then colleagues are added, then assignments made, so that each assignment
  // stands after the steps that bring about the people and services it names.
  const newcomers = performers.filter((phone) => !teamOf(asking).some((member) => member.phone === phone))
  const serviceIds = added.map(({ id }) => id)
  return {
    tools,
    topic: 'services',
    text: paragraphs(
      `${count(added)} خدمت آماده کردم.`,
      added.some(({ isPriceGuessed }) => isPriceGuessed) && 'قیمت‌ها حدس من است؛ روی هر کدام بزنید تا عوضش کنید.',
      offered.length > 0 && `${wordNames(offered)} از قبل در خدمات شما هست و عوض نشد.`,
      dropped.length > 0 && `این جای پیشنهاد قبلی را می‌گیرد و ${wordNames(dropped)} در آن نیست.`,
      fitting.length > NAMES_MAX && `هر بار ${count(NAMES_MAX)} خدمت آماده می‌کنم؛ بقیه را بعد از این بفرستید.`,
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

function listedServices(asking: Asking, told: string, phones: string[] = []): Reply {
  // Each piece of the list becomes a name with an optional price and duration, plus whatever could
  // not be understood.
  const wanted = told.split(NEXT_SERVICE).map(wantedIn)
  // "ماساژ" for an hour and "ماساژ" for two are no longer told apart.
  const priced = wanted.filter(({ price }) => price).map(({ name }) => name)
  // Names that return with a second price. "ماساژ ۳۰۰ هزار، ماساژ ۵۰۰ هزار" leaves one "ماساژ"
  // here, which joins the leftover words below. Otherwise servicesPlan would merge the two and
  // keep just the last price.
  const twice = priced.filter((name, index) => priced.indexOf(name) < index)
  const doubt = doubtAbout(
    [...wanted.map(({ rest }) => rest), ...twice].join(' '),
    ['قیمت|قیمتش|مدت|مدتش|با|حدود'],
    'کوتاهی مو ۵۰۰ هزار تومان، رنگ مو ۲ میلیون تومان',
  )
  // The form's reply is spread over the doubt, and the doubt's text is passed as its lead, so the
  // owner sees the question together with the choices.
  if (doubt) return { ...doubt, ...askServices(asking, doubt.text) }
  // A typed list in which each piece has a price or a duration may be changing the waiting plan.
  // Answers from the form are not read this way. If one of the names is not in that plan,
  // corrected gives undefined and a new plan is made.
  const isCorrection = !asking.answers && wanted.every(({ price, minutes }) => price || minutes)
  return (isCorrection && corrected(asking, wanted, 'services')) || servicesPlan(asking, wanted, phones)
}

/** What stands before a name: "خدمت جدید به نام لیفت مژه". "های لایت" is a name itself. */
const BEFORE_NAME = /(?<=خدمت)(?:\s+(?:های(?!\s+لایت)|جدیدی?|تازه(?:.?ای)?|به|نام|اسم)(?=\s))+/

function addService(asking: Asking): Reply {
  // Removes filler such as "جدید به نام" after the word for service, so the name begins right
  // behind that word.
  const told = asking.text.replace(BEFORE_NAME, '')
  // Takes what stands between the word for service and the object marker: "خدمت رنگ مو را اضافه
  // کن" gives "رنگ مو". A quoted name goes before this.
  const [, unquoted = ''] = /خدمت\s+(.+?)\s+(?:را|رو)\s/.exec(told) ?? []
  const name = quotedIn(told) ?? unquoted
  // An unquoted stretch can hold prices or several services, as in "رنگ مو ۲ میلیون", so it is
  // read as a list. In a quoted name, digits are part of the name.
  if (name === unquoted && TOLD.test(name)) return listedServices(asking, name)
  if (!name) return askServices(asking, 'از این‌ها انتخاب کنید، یا نام خدمت خودتان را بنویسید.')
  if (servicesOf(asking).some(isCalled(name)))
    return { tools, text: `«${verbatim(name)}» همین الان هم در خدمات شما هست.` }
  // The name is cut out first, so that a number inside it is not read as a duration or a price.
  const { minutes, rest: withoutTime } = readDuration(told.replace(name, ' '))
  const { amount: price, rest } = readAmount(withoutTime)
  const known = ['خدمت|خدمات|تازه|جدید|نام|اسم|با|قیمت|مدت|اضافه|ثبت|بساز']
  // The doubt is about what is left once name, duration and price are gone; a plan follows when
  // there is none.
  return (
    doubtAbout(rest, known, `خدمت «${verbatim(name)}» را با قیمت ۵۰۰ هزار تومان و مدت ۶۰ دقیقه اضافه کن`) ??
    servicesPlan(asking, [{ name, price, minutes }], [])
  )
}

const draftOf = ({ store, session }: Asking) => waitingDraftOf(store, session.id)

/**
 * Gives the args objects of the draft's own steps, not copies. corrected finds a step by comparing
 * these objects, so copying them here would make it change nothing.
 */
const proposedServices = (asking: Asking) =>
  (draftOf(asking)?.steps ?? []).filter(({ op }) => op === 'services.create').map(({ args }) => args as NewService)

/** The plan that waits, with its new services as they are told now; none if one of the names is not in it. */
function corrected(asking: Asking, told: Wanted[], topic = asking.session.topic ?? undefined): Reply | undefined {
  const draft = draftOf(asking)
  const proposed = proposedServices(asking)
  // All or nothing: one name outside the draft and the draft is left as it was, with undefined
  // telling the caller to go on another way.
  if (!draft || !told.every(({ name }) => proposed.some(isCalled(name)))) return undefined
  const steps = draft.steps.map((other) => {
    // Steps that are not new services, such as assignments, find no match and go through
    // unchanged.
    const service = proposed.find((one) => one === other.args)
    const change = service && told.find(isCalled(service.name))
    if (!change) return other
    // The defaults fill in what was not said, so a new duration alone keeps the price and the
    // reverse.
    const { price = service.price, minutes = service.minutes } = change
    // Telling a price ends the guess; changing the duration alone leaves the mark as it was.
    const isPriceGuessed = service.isPriceGuessed && !change.price
    // The spread keeps the service's id, which the assign steps of the same draft refer to.
    return step('services.create', { ...service, price, minutes, isPriceGuessed })
  })
  // The opening word is the general one as soon as a duration is among the changes, and "price"
  // otherwise. The plan keeps everything else of the draft, including whether it belongs to the
  // setup.
  return {
    text: `${told.some(({ minutes }) => minutes) ? 'این' : 'قیمت'} را در پیشنهاد عوض کردم.`,
    plan: { ...draft, steps },
    topic,
    reason: draft.isSetup ? 'setup' : 'answer',
  }
}

function setPrice(asking: Asking): Reply {
  const { text } = asking
  const { amount: price, rest } = readAmount(text)
  // A plan's card sends one for each guess that was typed over.
  const sentences = text.split(/[.،و]\s+(?=قیمت «)/).map((one) => ({ name: quotedIn(one) ?? '', ...readAmount(one) }))
  // Each sentence needs an amount of its own, so one without a price stops the whole message
  // instead of being skipped. An amount of 0 is refused like a missing one.
  if (!price || !sentences.every(({ amount }) => amount))
    return { text: 'قیمت را به تومان بنویسید؛ مثلاً «۴۵۰ هزار».', reason: 'off_topic' }
  const example = (name: string) => `قیمت «${verbatim(name)}» را ۵۰۰ هزار تومان کن`
  // The waiting draft is tried before the saved services, as its services do not exist yet and can
  // be changed in place. A sentence without a quoted name has an empty one here and goes on to the
  // search by words below.
  const changed = corrected(
    asking,
    sentences.map(({ name, amount }) => ({ name, price: amount })),
  )
  if (changed) {
    // Leftover words are checked once the correction is known to fit. A doubt is returned in its
    // place but keeps its topic, so the next message is still heard in the same setting.
    const rests = sentences.map(({ rest }) => rest).join(' ')
    const doubt = doubtAbout(rests, ['قیمت|بکن|عوض'], example(sentences[0]?.name ?? ''))
    return doubt ? { ...doubt, topic: changed.topic } : changed
  }

  // The bar separates alternatives in word patterns, so one inside a name has to become a space.
  const fit = (name: string) => fitOf(text, [name.replaceAll('|', ' ')])
  // The best fit comes first. Sorting is stable and proposals are listed before saved services, so
  // on equal fit the proposal wins. The array is a new one, so sorting it in place harms nothing.
  const [service] = [...proposedServices(asking), ...servicesOf(asking)].sort((a, b) => fit(b.name) - fit(a.name))
  // The sort puts something first even if nothing fits, hence the test for 0.
  if (!service || fit(service.name) === 0)
    return { tools, text: 'خدمتی با این نام پیدا نکردم.', followUps: ['خدمات من چیست؟'] }
  const known = ['قیمت|خدمت|بکن|عوض', service.name.replaceAll('|', ' ')]
  // The quoted name is checked along with the leftovers, because the service was found by nearness
  // and may not be quite the one that was written.
  const doubt = doubtAbout(`${quotedIn(text) ?? ''} ${rest}`, known, example(service.name))
  if (doubt) return doubt
  // A service found in the draft is corrected there. For a saved one corrected gives undefined,
  // and a step to update it by id is made, so that a proposal's id does not end up in
  // services.update.
  return (
    corrected(asking, [{ name: service.name, price }]) ?? {
      tools,
      text: `قیمت تازهٔ «${verbatim(service.name)}» را آماده کردم. نوبت‌هایی که از قبل ثبت شده‌اند با قیمت قبلی می‌مانند.`,
      plan: {
        ...RECEIPT,
        goalFa: `تغییر قیمت ${service.name}`,
        steps: [step('services.update', { serviceId: service.id, price })],
        afterwards: `«${verbatim(service.name)}» از این به بعد ${formatToman(price)} است.`,
      },
    }
  )
}

function colleaguePlan(asking: Asking): Reply | undefined {
  const [phone] = mobilesIn(asking.text)
  // Undefined has a meaning for both callers: the wish then asks for the number, and the topic
  // leaves the message unanswered.
  if (!phone) return undefined
  // The phone is among the known words, so the number itself raises no doubt. Just the first
  // number in the text is used, and a second one is left for the doubt.
  const known = ['همکار|تازه|جدید|با|شماره|موبایل|اضافه|است|این', phone]
  const doubt = doubtAbout(asking.text, known, `همکار با شمارهٔ ${toPersianDigits(phone)} را اضافه کن`)
  if (doubt) return { ...doubt, topic: 'colleague' }
  // The team is asked after the doubt, so an unclear sentence is questioned even if its number is
  // already known.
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

/**
 * The colleague entry wraps colleaguePlan to ask for a phone if none was given. That reply sets
 * the topic 'colleague', so a bare number sent next reaches colleaguePlan through OFFER_TOPICS.
 */
export const OFFER_WISHES = [
  wish(['خدمات|خدمت‌ها|قیمت‌ها', 'چیست|چی.|فهرست|لیست|نشان بده'], priceList),
  wish(['خدمت|خدمات', 'قیمت ندار|بدون قیمت|بی‌قیمت'], unpriced),
  wish(['خدمت|خدمات', 'وصل نیست|همکار ندار|بدون همکار'], unstaffed),
  wish(['پرفروش|محبوب‌ترین|پرطرفدار'], bestSellers),
  order(
    ['خدمت|خدمات', 'خودم', 'وصل کن.|بسپار'],
    plainly(ASSIGN_TO_SELF, 'خدمت|خدمات|همه|بدون همکار|بسپار', assignToSelf),
  ),
  order(['خدمت|خدمات', 'اضافه کن.|ثبت کن.|بساز.'], addService),
  order(['قیمت', 'کن.|بکن.|بگذار.|بذار.'], setPrice),
  order(
    ['همکار', 'اضافه کن.'],
    (asking) => colleaguePlan(asking) ?? { text: 'شمارهٔ موبایل همکارتان را بنویسید.', topic: 'colleague' },
  ),
]

export const OFFER_TOPICS: Topics = {
  colleague: colleaguePlan,
  services(asking) {
    // The answer to the first question of the form. With a form, the text is taken as services
    // without the tests below, and the phones come from the second question.
    const told = answerTo(asking, 'services')
    if (asking.answers) return listedServices(asking, told, mobilesIn(answerTo(asking, 'staff')))
    const wanted = told.split(NEXT_SERVICE).map(wantedIn)
    // Outside a form only a list, or a name that is known, is taken for services.
    const isKnown = ({ name, price }: Wanted) => price !== undefined || ALL_USUAL_SERVICES.some(isCalled(name))
    // Questions, a plain yes or no, commands and refusals are talk, not names, however many pieces
    // they split into.
    const isTalk = /[?؟]/.test(asking.text) || mentions(asking.text, 'نه.|بله.|آره.|باشه.|کن.|نمی|ندارم')
    // Two pieces are enough to count as a list; a single one needs a price or a usual name. "رنگ
    // مو ۲ میلیون" is accepted for its price, while one unknown word gives undefined and is left
    // to others.
    return isTalk || (wanted.length < 2 && !wanted.some(isKnown)) ? undefined : listedServices(asking, told)
  },
}
