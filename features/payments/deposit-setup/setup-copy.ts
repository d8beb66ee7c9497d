/**
 * Fixes the steps of the deposit setup and holds their Persian texts. The array order is the order
 * the wizard walks, since it finds the neighbours of a step by index, and the key type is derived
 * from the same array.
 */
export const SETUP_STEPS = ['card', 'amount', 'rules'] as const

export type SetupStepKey = (typeof SETUP_STEPS)[number]

/**
 * `satisfies` makes a step without copy a compile error, yet keeps the exact shape, so that an
 * entry can be spread into the step body as its title and description.
 */
export const STEP_COPY = {
  card: { title: 'کارت واریز', description: 'مشتری بیعانه را مستقیم به این کارت واریز می‌کند.' },
  amount: { title: 'مبلغ بیعانه', description: 'مشخص کنید چه کسی بیعانه بدهد و چقدر.' },
  rules: { title: 'قوانین لغو نوبت', description: 'مشتری این قوانین را پیش از ثبت نوبت می‌بیند.' },
} satisfies Record<SetupStepKey, object>

export const DEPOSIT_SETUP_COPY = {
  loadFailed: 'اطلاعات بیعانه دریافت نشد. صفحه را دوباره باز کنید.',
  savedOnce: 'پیش از ادامه، شماره را خوب ببینید. بعد از ذخیره، فقط مالک مجموعه آن را عوض می‌کند.',
  cardSaved: 'کارت ذخیره شد',
  editRules: 'تغییر قوانین',
  stepBack: 'قدم قبل',
  next: 'ادامه',
  switchOn: 'روشن کردن بیعانه',
  switchedOnHint: 'از این به بعد، نوبت‌های آنلاین تازه بیعانه می‌خواهند.',
  switchOnFailed: 'بیعانه روشن نشد. دوباره امتحان کنید.',
}
