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

export const SAMPLE = {
  /** The demo's fixed code. */
  signInCode: '123456',
  owner: TEAM.maryam,
  admin: TEAM.niloufar,
  staff: TEAM.sara,
  phoneWithoutAccount: '09120000099',
  /** A whole salon: 8 members, 12 services, 30 customers, visits of every status. */
  businessA: entry('workspace/a', 'سالن زیبایی ماهور'),
  /** The same owner alone, without a public page yet. */
  businessB: { ...entry('workspace/b', 'استودیو مژهٔ مریم'), ownerMemberId: seedId('member/maryam-in-b') },
  /** Off on the third working day from today, with two appointments booked. */
  onLeave: TEAM.elham,
}
