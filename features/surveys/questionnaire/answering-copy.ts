import { formatNumberFa as fa } from '@/kit/format/numbers'

export const ANSWERING_COPY = {
  optional: ' (اختیاری)',
  missing: 'به این سؤال جواب بدهید.',
  yes: 'بله',
  no: 'خیر',
  noOpinion: 'نظری ندارم',
  other: 'سایر',
  choose: 'انتخاب کنید',
  outOf: (count: number, most: number) => `${fa(count)} از ${fa(most)}`,
  range: (min: number, max: number) => `${fa(min)} تا ${fa(max)}`,
  finish: 'ثبت نظر',
  finishing: 'در حال ثبت…',
  next: 'ادامه',
  previous: 'قدم قبل',
}

/** The longest text that still fits on a tile of half a phone's width. */
const SHORT_LABEL = 12

export const fitSideBySide = (labels: string[]) => labels.every((label) => label.length <= SHORT_LABEL)
