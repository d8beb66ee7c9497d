import { seedId } from '../platform/ids'

/** Monday 18 Aban 1405 in the late morning. Tests pin server and browser to it. */
export const PINNED_NOW = '2026-11-09T11:20:00+03:30'
export const PINNED_TODAY = '1405-08-18'

const named = (firstName: string, lastName: string, phone: string) => ({
  firstName,
  lastName,
  fullName: `${firstName} ${lastName}`,
  phone,
})

/** `memberId` is the place in business A. */
const person = (key: string, firstName: string, lastName: string, phone: string) => ({
  accountId: seedId(`account/${key}`),
  memberId: seedId(`member/${key}`),
  ...named(firstName, lastName, phone),
})

const customer = (key: string, firstName: string, lastName: string, phone: string) => ({
  id: seedId(`customer/${key}`),
  ...named(firstName, lastName, phone),
})

const entry = (key: string, name: string) => ({ id: seedId(key), name })

/** The owner, the admin and six staff members of business A. */
export const TEAM = {
  maryam: person('maryam', 'مریم', 'رضایی', '09120000001'),
  niloufar: person('niloufar', 'نیلوفر', 'کریمی', '09120000002'),
  sara: person('sara', 'سارا', 'احمدی', '09120000003'),
  elham: person('elham', 'الهام', 'موسوی', '09120000004'),
  negar: person('negar', 'نگار', 'حسینی', '09120000005'),
  parisa: person('parisa', 'پریسا', 'جعفری', '09120000006'),
  shirin: person('shirin', 'شیرین', 'نوری', '09120000007'),
  mahsa: person('mahsa', 'مهسا', 'قاسمی', '09120000008'),
}

export const CATEGORIES = {
  hair: entry('category/hair', 'مو'),
  nails: entry('category/nails', 'ناخن'),
  skin: entry('category/skin', 'پوست و صورت'),
  lashes: entry('category/lashes', 'مژه و ابرو'),
  makeup: entry('category/makeup', 'آرایش و میکاپ'),
  massage: entry('category/massage', 'ماساژ و اسپا'),
  barber: entry('category/barber', 'پیرایش مردانه'),
  other: entry('category/other', 'سایر'),
}

export const SERVICES = {
  haircut: entry('service/haircut', 'کوتاهی مو'),
  blowDry: entry('service/blow-dry', 'براشینگ'),
  rootColour: entry('service/root-colour', 'رنگ ریشه'),
  highlights: entry('service/highlights', 'هایلایت و بالیاژ'),
  /** Priced in person. */
  keratin: entry('service/keratin', 'کراتین و احیای مو'),
  /** Hidden from the public page. */
  updo: entry('service/updo', 'شینیون مجلسی'),
  /** Takes 50 minutes. */
  manicure: entry('service/manicure', 'مانیکور'),
  gelPolish: entry('service/gel-polish', 'ژلیش ناخن'),
  pedicure: entry('service/pedicure', 'پدیکور'),
  facial: entry('service/facial', 'پاکسازی پوست'),
  threading: entry('service/threading', 'اصلاح صورت و ابرو'),
  /** Nobody performs it. */
  faceMassage: entry('service/face-massage', 'ماساژ صورت'),
  /** These two are business B's. */
  lashLift: entry('service/lash-lift', 'لیفت مژه'),
  browLift: entry('service/brow-lift', 'لیفت ابرو'),
}

export const CUSTOMERS = {
  /** Has every field filled and the longest history. */
  regular: customer('regular', 'لیلا', 'محمدی', '09121110001'),
  withoutVisits: customer('without-visits', 'ترانه', 'صادقی', '09121110002'),
  inactive: customer('inactive', 'فرشته', 'عباسی', '09121110003'),
  /** May not book online. */
  blocked: customer('blocked', 'رویا', 'شریفی', '09121110004'),
  /** Beside the 30 of the list. */
  deleted: customer('deleted', 'بهاره', 'یزدانی', '09121110005'),
  ofBusinessB: customer('of-business-b', 'آیدا', 'فرهادی', '09121110006'),
}

/** Toman in the SMS wallets: enough in business A, low in business B. */
export const SMS_BALANCES = { businessA: 184_000, businessB: 6000 }

/** Business A's. Business B takes cash only, and has never set deposits up. */
export const PAYMENT_METHODS = {
  cash: entry('payment-method/cash', 'نقدی'),
  terminal: entry('payment-method/terminal', 'کارتخوان'),
  /** Shown to customers: deposits of 30 percent are asked of new ones, within 3 hours. */
  card: entry('payment-method/card', 'کارت به کارت'),
  gateway: entry('payment-method/gateway', 'زرین‌پال'),
  /** Switched off. Its password is missing, so its connection test fails. */
  instalments: entry('payment-method/instalments', 'دیجی‌پی'),
}

/** `invoiceId` is stored only where the comment names an invoice. A deposit is read from its order. */
export const visitIds = (key: string) => ({
  appointmentId: seedId(`appointment/${key}`),
  orderId: seedId(`order/${key}`),
  invoiceId: seedId(`invoice/${key}`),
})

/** Visits of business A as they stand at `PINNED_NOW`. None has an invoice, a deposit or a credit unless it says so. */
export const VISITS = {
  /** A facial for 1,250,000 from 11:00 to 12:15; the customer has no credit. */
  running: visitIds('running'),
  /** The regular customer's two services for 2,050,000 until 12:45; she has credit to spend. */
  runningOfRegular: visitIds('running-of-regular'),
  /** Booked for 16:00 with the staff member: two services for 1,050,000. */
  laterToday: visitIds('later-today'),
  /** Booked for 15:00 with the staff member: a haircut for 650,000. */
  tomorrow: visitIds('tomorrow'),
  /** Pending: tomorrow at 17:00, with the customer's note. Two more plain requests wait beside it. */
  request: visitIds('request'),
  /** Booked; a voucher of the regular customer is held on it. */
  withHeldCredit: visitIds('with-held-credit'),

  // Over, and left open.
  leftBooked: visitIds('left-booked'),
  leftRunning: visitIds('left-running'),
  /** Completed; its invoice of 620,000 is issued and nothing is paid. */
  leftUnpaid: visitIds('left-unpaid'),
  /** Completed; 500,000 of its invoice of 1,400,000 is paid. */
  leftPartlyPaid: visitIds('left-partly-paid'),
  /** Completed; its invoice of 650,000 is paid. */
  leftPaid: visitIds('left-paid'),
  /** Still booked, with a paid deposit: it can be recorded as a no-show. */
  leftWithDeposit: visitIds('left-with-deposit'),

  /** Pending; 190,000 is asked and no receipt has come. */
  awaitingDeposit: visitIds('awaiting-deposit'),
  /** Pending; a receipt for 420,000 of 1,400,000 waits. */
  depositToReview: visitIds('deposit-to-review'),
  /** Pending; the receipt that waits is the same image as the one that was rejected. */
  depositSentTwice: visitIds('deposit-sent-twice'),
  /** Booked for a later day, with a deposit of 380,000 paid on its invoice (read that from the order). */
  depositPaid: visitIds('deposit-paid'),
  /** Cancelled by the business; the deposit waits to be given back. */
  depositToRefund: visitIds('deposit-to-refund'),
  /** A no-show of some days ago, with the invoice of the cancellation fee. */
  depositForfeited: visitIds('deposit-forfeited'),

  /** Closed, after a deposit, a move, changed lines, a used voucher and two payments. */
  longHistory: visitIds('long-history'),
  /** Closed and paid; more than 100 paid invoices are newer than its own. */
  paidLongAgo: visitIds('paid-long-ago'),
  /** Closed and paid, without an appointment. */
  walkIn: visitIds('walk-in'),
}

const bill = (key: string) => ({ invoiceId: seedId(`invoice/${key}`), paymentId: seedId(`payment/${key}`) })

/** Invoices of business A without an order, each with at most one payment. */
export const BILLS = {
  /** 800,000 of the regular customer; no payment. */
  unpaid: bill('unpaid'),
  /** No payment. */
  voided: bill('voided'),
  // Through the gateway. `settleGatewayCommand` ends the one that is processing.
  paidOnline: bill('paid-online'),
  refusedOnline: bill('refused-online'),
  processingOnline: bill('processing-online'),
}

/** The regular customer's. The customer without visits has no credit at all. */
export const CREDITS = {
  /** 300,000, all of it free to spend. */
  wallet: { id: seedId('credit/wallet') },
  /** 20 percent, up to 200,000, of an order from 800,000. */
  voucher: { id: seedId('credit/voucher') },
  /** One blow-dry for nothing. */
  freeService: { id: seedId('credit/free-service') },
  /** 100,000, on `VISITS.withHeldCredit`. */
  held: { id: seedId('credit/held') },
  expired: { id: seedId('credit/expired') },
  voided: { id: seedId('credit/voided') },
}

/** On sale. The trial is a fifth plan, which is given and not sold. */
export const PLANS = {
  /** Costs nothing for the owner alone; monthly only. */
  starter: entry('plan/starter', 'آغاز'),
  /** 290,000 a month, and 60,000 for each colleague. Business B's. */
  basic: entry('plan/basic', 'پایه'),
  /** Business A's. */
  professional: entry('plan/professional', 'حرفه‌ای'),
  /** Not sold by the month. */
  premium: entry('plan/premium', 'ویژه'),
}

/** Business A's. */
export const COUPONS = {
  /** 20 percent of any purchase. */
  any: entry('coupon/any', 'هدیهٔ همراهی'),
  /** 30 percent of the professional plan for six months. */
  bound: entry('coupon/bound', 'جشنوارهٔ پاییز'),
  used: entry('coupon/used', 'خوش‌آمدگویی'),
}

/** How the platform takes its own money. */
export const PLATFORM_METHODS = {
  bank: entry('platform-method/bank', 'زرین‌پال'),
  instalments: entry('platform-method/instalments', 'دیجی‌پی'),
  /** Has no gateway: `settleTransferCommand` ends its payment. */
  transfer: entry('platform-method/transfer', 'واریز به حساب'),
}

/** The platform's invoices to business A, each with one payment. */
export const PLATFORM_BILLS = {
  subscription: bill('platform/subscription'),
  paidTopUp: bill('platform/paid-top-up'),
  /** 200,000; the bank refused its payment. */
  unpaidTopUp: bill('platform/unpaid-top-up'),
}

/** Business A's. Business B has none. */
export const SURVEYS = {
  /** Sent two hours after a visit, at most weekly. All reviews are its answers; those of 4 and 5 publish themselves. */
  active: entry('survey/active', 'رضایت از نوبت'),
  /** Published once, and never answered. */
  paused: entry('survey/paused', 'معرفی به دوستان'),
  draft: entry('survey/draft', 'اولین مراجعه'),
}

/** Business A's support requests, none of them filed today. Business B has none. */
export const TICKETS = {
  /** The team's answer is unread; the first message has a picture. */
  answered: { ...entry('ticket/answered', 'پیامک یادآوری نرسیده'), attachmentId: seedId('ticket/answered/picture') },
  /** Filed by the admin, and linked to a problem that three others have reported. */
  knownProblem: entry('ticket/known-problem', 'اعلان نوبت‌ها دیر می‌رسد'),
  /** Resolved four days ago. */
  toRate: entry('ticket/to-rate', 'شارژ کیف پیامک اضافه نشد'),
  /** Resolved too long ago to be rated. */
  closed: entry('ticket/closed', 'بستن روزهای تعطیل'),
  /** The assistant's, not yet sent. */
  draft: entry('ticket/draft', 'خروجی گزارش فروش'),
}

/** Other businesses of Tehran. They have a public page and nothing else, not even an owner. */
export const NEIGHBOURS = {
  rose: { ...entry('workspace/rose', 'سالن رز'), slug: 'salon-roz' },
  barber: { ...entry('workspace/barber', 'پیرایش کاوه'), slug: 'kaveh' },
  spa: { ...entry('workspace/spa', 'اسپای نیلوفر آبی'), slug: 'niloofar-spa' },
  nails: { ...entry('workspace/nails', 'خانهٔ ناخن ترمه'), slug: 'termeh' },
}

export const SAMPLE = {
  /** The demo's fixed code. */
  signInCode: '123456',
  owner: TEAM.maryam,
  admin: TEAM.niloufar,
  staff: TEAM.sara,
  phoneWithoutAccount: '09120000099',
  /** A whole salon: 8 members, 12 services, 30 customers, visits of every status. */
  businessA: entry('workspace/a', 'سالن زیبایی ماهور'),
  /** Of business A's public page, which has a main image, a logo and five photos. */
  slug: 'mahoor',
  /** The same owner alone, without a public page yet. */
  businessB: { ...entry('workspace/b', 'استودیو مژهٔ مریم'), ownerMemberId: seedId('member/maryam-in-b') },
  /** Off on the third working day from today, with two appointments booked. */
  onLeave: TEAM.elham,
}
