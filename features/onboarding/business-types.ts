/**
 * Lists the business types an owner can pick, as keys with Persian labels; the list is const so
 * that BusinessType becomes the union of its exact keys.
 */
export interface BusinessTypeOption {
  key: string
  labelFa: string
}

export const BUSINESS_TYPE_OPTIONS = [
  { key: 'barber', labelFa: 'پیرایشگاه مردانه' },
  { key: 'salon', labelFa: 'سالن مو و زیبایی' },
  { key: 'nail', labelFa: 'خدمات ناخن' },
  { key: 'lash', labelFa: 'مژه و ابرو' },
  { key: 'spa', labelFa: 'ماساژ و اسپا' },
  { key: 'clinic', labelFa: 'کلینیک پوست و زیبایی' },
  { key: 'other', labelFa: 'سایر' },
] as const satisfies BusinessTypeOption[]

export type BusinessType = (typeof BUSINESS_TYPE_OPTIONS)[number]['key']
