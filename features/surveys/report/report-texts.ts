/*
 * Turns a report's numbers into the Persian text the report page shows. Each question gets a value
 * and a description, chosen by which of its fields are filled, and the funnel becomes four tiles,
 * the last of them a rate worked out here.
 */
import type { SurveyReport, SurveyReportItem } from '../model/survey'
import { faNumber, faPercent, formatRatingFa } from '../model/survey-numbers'

export const REPORT_COPY = {
  report: 'گزارش',
  noAnswers: 'هنوز پاسخ کاملی ثبت نشده است.',
  questions: 'سؤال‌ها',
  texts: 'پاسخ‌های نوشتنی',
  answers: (count: number) => `${faNumber(count)} پاسخ`,
  average: (avg: number) => `${formatRatingFa(avg)} از ۵`,
  // The sign is written as a word and the digits come from the absolute value: -12.4 reads as
  // "minus 12 of 100".
  npsScore: (score: number) => `${score < 0 ? 'منفی ' : ''}${faNumber(Math.abs(score))} از ۱۰۰`,
  npsGroups: ({ promoters, passives, detractors }: NonNullable<SurveyReportItem['nps']>) =>
    `معرفی می‌کنند ${faNumber(promoters)} · نظری ندارند ${faNumber(passives)} · معرفی نمی‌کنند ${faNumber(detractors)}`,
}

const NAMED_CHOICES = 3

/**
 * With nobody invited the rate would be 0 / 0, which is NaN, so a dash stands in its place.
 */
export const funnelTiles = ({ invited, opened, finished }: SurveyReport['funnel']) => [
  { label: 'دعوت', value: faNumber(invited), info: 'مشتری‌هایی که پیامک این نظرسنجی را گرفتند.' },
  { label: 'باز کردند', value: faNumber(opened), info: 'مشتری‌هایی که لینک نظرسنجی را باز کردند.' },
  { label: 'کامل کردند', value: faNumber(finished), info: 'مشتری‌هایی که نظرشان را ثبت کردند.' },
  {
    label: 'نرخ پاسخ',
    value: invited === 0 ? '–' : faPercent(finished / invited),
    info: 'سهم دعوت‌هایی که به پاسخ کامل رسید.',
  },
]

export function itemDescription({ choices, nps, count }: SurveyReportItem) {
  // An empty list of choices counts as none and falls through to the groups or the count.
  if (choices?.length) {
    // Sorted as a copy, since sort works in place and would reorder the caller's report. Equal
    // counts keep their order: 1, 4, 1, 2 gives 4, 2 and the first of the 1s.
    const leading = [...choices].sort((a, b) => b.count - a.count).slice(0, NAMED_CHOICES)
    return leading.map((choice) => `${choice.label}: ${faNumber(choice.count)}`).join(' · ')
  }
  if (nps) return REPORT_COPY.npsGroups(nps)
  return count > 0 ? REPORT_COPY.answers(count) : undefined
}

export function itemValue({ nps, avg, count }: SurveyReportItem) {
  // The score goes before the average when an item has both. The average is compared with null, so
  // an average of 0 would still be shown as one.
  if (nps) return REPORT_COPY.npsScore(nps.score)
  return avg === null ? REPORT_COPY.answers(count) : REPORT_COPY.average(avg)
}
