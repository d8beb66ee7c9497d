/*
 * Holds the catalogue of advice for a business: fixed texts and a link or action for each kind,
 * together with a condition that tells whether it applies now. The conditions read the store
 * afresh on each call and keep no state, so advice disappears once its cause is gone. A condition
 * answers with a boolean, or with an object whose action replaces the fixed one. Gaps in the
 * public page share one builder, since they differ just in texts, settings section and test.
 */
import { instantToWireDay } from '@/core/dates/tehran'
import { sameJson } from '@/core/same-json'
import { customerPath } from '@/features/customers/customer'
import type { Recommendation } from '@/features/home/recommendation'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { resolvePageTheme } from '@/features/page-look/resolve-page-theme'
import { freeSlots } from '../books/availability'
import { lapsedRegularsOf } from '../books/regulars'
import { DAY } from '../platform/clock'
import type { Store } from '../platform/store'
import { appointments } from '../records/appointments'
import { templateOf } from '../records/automation-templates'
import { automationOf, automations } from '../records/automations'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { depositSettingsOf } from '../records/deposit-settings'
import { members } from '../records/members'
import { type OnlinePage, onlinePageOf } from '../records/online-pages'
import { paymentMethodsOf } from '../records/payment-methods'
import { payments } from '../records/payments'
import { services, staffServices } from '../records/services'
import { smsWalletSummary } from '../records/sms-wallets'
import { allowedStaffCountOf, currentTermOf, reservedTermOf } from '../records/subscriptions'
import { unclosedOrders } from './order-list'

/**
 * What a condition may look at. `isOwner` belongs to the member who asks, so two members of one
 * workspace can get different advice.
 */
interface Situation {
  store: Store
  now: number
  workspaceId: string
  isOwner: boolean
}

/**
 * Texts, category and a default action are required. Other fields may be left out, and the route
 * that serves the advice then fills in layer and impact.
 */
type Advice = Pick<Recommendation, 'category' | 'titleFa' | 'whyFa' | 'primary'> &
  Partial<Recommendation> & {
    /** Or with where a tap leads in this state. */
    when: (situation: Situation) => boolean | Pick<Recommendation, 'primary'>
  }

/**
 * How far ahead an ending subscription or an expiring credit is mentioned.
 */
const SOON = 7 * DAY

const link = (href: string) => ({ type: 'link', labelFa: 'باز کردن', href }) as const
const ask = (prompt: string) => ({ type: 'vorli', labelFa: 'از راهنما بپرس', prompt }) as const

const visitsOf = ({ store, workspaceId }: Situation) => store.list(appointments, { workspaceId })

/**
 * Looks are compared as they would be drawn, after normalizing and resolving, so two
 * configurations that differ in form but give the same theme count as equal.
 */
const drawnLook = (look: PageThemeConfig) => resolvePageTheme(normalizePageThemeConfig(look))

/**
 * Builds advice for something lacking on the public page. The section is the last part of the
 * settings address where it can be filled in.
 */
function pageGap(section: string, titleFa: string, whyFa: string, isLacking: (page: OnlinePage) => boolean): Advice {
  return {
    category: 'page',
    titleFa,
    whyFa,
    primary: link(`/settings/workspace-online/${section}`),
    // A business without a page record gets none of this advice, rather than a list of gaps in a
    // page it does not have.
    when({ store, workspaceId }) {
      const page = onlinePageOf(store, workspaceId)
      return page !== undefined && isLacking(page)
    },
  }
}

/** What the platform advises, by kind, and in which state of a business. */
export const ADVICE: Record<string, Advice> = {
  wallet_low: {
    category: 'money',
    layer: 'vorli',
    impact: 'high',
    titleFa: 'کیف پول پیامک را شارژ کنید',
    whyFa: 'بدون موجودی، یادآوری‌ها فرستاده نمی‌شوند.',
    primary: link('/settings/wallet/top-up'),
    // Any state but `ok` triggers it, so a state added to the summary later would count as low
    // too.
    when: ({ store, workspaceId, now }) => smsWalletSummary(store, workspaceId, now).state !== 'ok',
  },
  subscription_renew: {
    category: 'money',
    layer: 'vorli',
    impact: 'high',
    titleFa: 'اشتراک را تمدید کنید',
    whyFa: 'تا کار مجموعه بی‌وقفه ادامه پیدا کند.',
    primary: ask('اشتراک من تا کی اعتبار دارد؟'),
    secondary: { labelFa: 'تمدید', href: '/shop' },
    // Without a current term the end counts as Infinity, so nothing is advised. A term ending in
    // three days is mentioned, unless a following one is already reserved.
    when: ({ store, workspaceId, now }) =>
      (currentTermOf(store, workspaceId)?.endsAt ?? Infinity) < now + SOON && !reservedTermOf(store, workspaceId),
  },
  lapsed_regulars: {
    category: 'growth',
    layer: 'vorli',
    impact: 'high',
    titleFa: 'از مشتری‌های همیشگی خبر بگیرید',
    whyFa: 'بعضی‌شان بیش از ۴۵ روز است نیامده‌اند.',
    primary: ask('کدام مشتری‌های همیشگی بیش از ۴۵ روز است نیامده‌اند؟'),
    when: ({ store, workspaceId, now }) => lapsedRegularsOf(store, workspaceId, now).length > 0,
  },
  free_slots_tomorrow: {
    category: 'growth',
    layer: 'vorli',
    titleFa: 'فردا وقت خالی دارید',
    whyFa: 'ساعت‌های خالی را به مشتری‌ها پیشنهاد بدهید.',
    primary: ask('فردا کدام ساعت‌ها خالی است؟'),
    // One free slot of one active service is enough, and the search stops at the first service
    // that has any. Tomorrow is the Tehran date one day after `now`.
    when: ({ store, workspaceId, now }) =>
      store
        .list(services, { workspaceId, isActive: true })
        .some((service) => freeSlots(store, service, instantToWireDay(now + DAY), now).length > 0),
  },
  customer_credit_expiring: {
    category: 'growth',
    layer: 'vorli',
    titleFa: 'مهلت اعتبار مشتری رو به پایان است',
    whyFa: 'با یک یادآوری، پیش از پایان مهلت برمی‌گردد.',
    primary: link('/customers'),
    // Picks the credit that ends soonest within the next seven days, so the tap leads to that
    // customer. With credits ending in two and in five days, the link opens the customer of the
    // first.
    when({ store, workspaceId, now }) {
      // Credits of deleted customers are skipped, as are those without an end. The null check also
      // matters for the sort, where Number would turn null into 0 and put it first.
      const [next] = store
        .list(credits, { workspaceId, status: 'active' })
        .filter(({ customerId }) => store.linked(customers, customerId).deletedAt === null)
        .filter(({ expiresAt }) => expiresAt !== null && expiresAt > now && expiresAt < now + SOON)
        .sort((a, b) => Number(a.expiresAt) - Number(b.expiresAt))
      // Gives false when no credit qualifies; otherwise the returned action takes the place of the
      // general customer list.
      return next !== undefined && { primary: link(customerPath(next.customerId)) }
    },
  },

  deposits_intro: {
    category: 'money',
    titleFa: 'برای نوبت آنلاین بیعانه بگیرید',
    whyFa: 'مشتری‌ای که بیعانه داده، کمتر غیبت می‌کند.',
    primary: link('/settings/deposit'),
    // Waits until at least one appointment was booked online. It therefore never stands beside
    // `share_link`, which requires that there is none.
    when: (situation) =>
      !depositSettingsOf(situation.store, situation.workspaceId).enabled &&
      visitsOf(situation).some(({ isOnline }) => isOnline),
  },
  record_payment: {
    category: 'money',
    titleFa: 'اولین پرداخت را ثبت کنید',
    whyFa: 'تا حساب هر مشتری روشن بماند.',
    primary: link('/settle'),
    // Meant for the very first payment: a single recorded one ends this advice for good as long as
    // it stays in the store. There must also be an unclosed order to settle.
    when: ({ store, workspaceId, now }) =>
      store.list(payments, { workspaceId }).length === 0 && unclosedOrders(store, workspaceId, now).length > 0,
  },
  payment_method: {
    category: 'money',
    titleFa: 'روش پرداخت اضافه کنید',
    whyFa: 'کارتخوان یا کارت‌به‌کارت، کنار پول نقد.',
    primary: link('/settings/payment-methods'),
    // Methods that are switched off do not count, so one active and three inactive ones still lead
    // to this advice.
    when: ({ store, workspaceId }) =>
      paymentMethodsOf(store, workspaceId).filter(({ isActive }) => isActive).length < 2,
  },
  share_link: {
    category: 'growth',
    titleFa: 'لینک صفحه را برای مشتری‌ها بفرستید',
    whyFa: 'هنوز کسی آنلاین نوبت نگرفته است.',
    primary: link('/settings/workspace-online'),
    // The page must be active, since a link to any other would lead customers to the not-found
    // notice.
    when: (situation) =>
      onlinePageOf(situation.store, situation.workspaceId)?.status === 'active' &&
      !visitsOf(situation).some(({ isOnline }) => isOnline),
  },
  add_staff: {
    category: 'growth',
    titleFa: 'همکارانتان را اضافه کنید',
    whyFa: 'اشتراک شما جای همکار دارد.',
    primary: link('/settings/workspace-users'),
    // Shown to the owner alone, when the subscription allows staff and the workspace has exactly
    // one member.
    when: ({ store, workspaceId, isOwner }) =>
      isOwner && allowedStaffCountOf(store, workspaceId) > 0 && store.list(members, { workspaceId }).length === 1,
  },
  staff_without_service: {
    category: 'growth',
    titleFa: 'خدمت‌های هر همکار را مشخص کنید',
    whyFa: 'همکاری که خدمتی ندارد، نوبت آنلاین نمی‌گیرد.',
    primary: link('/settings/services'),
    // Looks at members with the role `staff`, not at owners or admins. Assignments that are no
    // longer active count as none, and one such member is enough.
    when: ({ store, workspaceId }) =>
      store
        .list(members, { workspaceId, role: 'staff' })
        .some(({ id }) => store.list(staffServices, { workspaceId, userId: id, isActive: true }).length === 0),
  },
  customer_credit_intro: {
    category: 'growth',
    titleFa: 'به مشتری‌ها اعتبار هدیه بدهید',
    whyFa: 'بهانهٔ خوبی برای نوبت بعدی است.',
    primary: link('/settings/customer-credits'),
    // An automation of the credit group counts even while switched off, because this introduces
    // the feature and does not urge turning it on.
    when: ({ store, workspaceId }) =>
      !store.list(automations, { workspaceId }).some(({ templateKey }) => templateOf(templateKey).group === 'credit'),
  },
  reminders_off: {
    category: 'growth',
    titleFa: 'یادآوری نوبت را روشن کنید',
    whyFa: 'یک پیامک در شب قبل، غیبت را کم می‌کند.',
    primary: link('/settings/automations'),
    // A reminder that was never set up has no record and counts as off, just like a disabled one.
    when: ({ store, workspaceId }) => !automationOf(store, workspaceId, 'appointment_reminder_night')?.isEnabled,
  },

  theme_unpublished: pageGap(
    'theme',
    'ظاهر تازه را منتشر کنید',
    'مشتری‌ها هنوز تغییرها را نمی‌بینند.',
    // A draft stays when its changes are taken back one by one.
    ({ draft, published }) => !!draft && !(published && sameJson(drawnLook(draft), drawnLook(published))),
  ),
  logo: pageGap('brand', 'لوگو را بگذارید', 'بالای صفحه دیده می‌شود.', (page) => !page.logo),
  hero_image: pageGap('brand', 'عکس اصلی را بگذارید', 'اولین چیزی که مشتری می‌بیند.', (page) => !page.heroImage),
  address: pageGap('address', 'نشانی را بنویسید', 'تا مشتری راه را پیدا کند.', (page) => !page.address),
  contacts: pageGap(
    'contact',
    'راه تماس را بنویسید',
    'برای مشتری‌ای که سؤال دارد.',
    (page) => Object.values(page.contactInfo ?? {}).flat().length === 0,
  ),
  about: pageGap('about', 'مجموعه را معرفی کنید', 'چند جمله کافی است.', (page) => !page.about),
  tagline: pageGap('brand', 'یک شعار بنویسید', 'زیر نام مجموعه می‌آید.', (page) => !page.tagline),
  gallery: pageGap(
    'gallery',
    'نمونه‌کار بگذارید',
    'مشتری با دیدن کار انتخاب می‌کند.',
    (page) => !page.galleryImages.length,
  ),

  install_app: {
    category: 'vorla',
    titleFa: 'ورلا را نصب کنید',
    whyFa: 'با یک لمس باز می‌شود.',
    primary: { type: 'install', labelFa: 'نصب' },
    clientCondition: 'pwa_installable',
    // The server cannot tell whether the app can be installed, so it always offers this and sends
    // `clientCondition` along for the client to decide.
    when: () => true,
  },
  follow_instagram: {
    category: 'vorla',
    titleFa: 'ورلا را در اینستاگرام دنبال کنید',
    whyFa: 'آموزش‌های کوتاه برای سالن‌دارها.',
    primary: { type: 'external', labelFa: 'دنبال کردن', href: 'https://vorla.example/instagram' },
    // Has no state that would end it; snoozing is what hides it for a while.
    when: () => true,
  },
}
