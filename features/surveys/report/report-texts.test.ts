/*
 * Pins the Persian wording of the report's rows and the response rate, edge cases included.
 */
import { expect, test } from 'vitest'
import type { SurveyReportItem } from '../model/survey'
import { funnelTiles, itemDescription, itemValue } from './report-texts'

/**
 * Two labels tie at 1. Only three are named, and the tie goes to the one that comes first here.
 */
const choices = Object.entries({ الف: 1, ب: 4, پ: 1, ت: 2 }).map(([label, count]) => ({ label, count }))
const nps = { promoters: 1, passives: 0, detractors: 2, score: -12.4 }

test.each<[Partial<SurveyReportItem>, string | undefined, string]>([
  [{}, undefined, '۰ پاسخ'],
  [{ count: 8, choices }, 'ب: ۴ · ت: ۲ · الف: ۱', '۸ پاسخ'],
  [{ count: 3, avg: 4, choices: [] }, '۳ پاسخ', '۴٫۰ از ۵'],
  [{ count: 3, avg: 2, nps }, 'معرفی می‌کنند ۱ · نظری ندارند ۰ · معرفی نمی‌کنند ۲', 'منفی ۱۲ از ۱۰۰'],
])('the line of %j', (fields, description, value) => {
  // Starts from an item nobody has answered; each case overrides only what it is about.
  const item = { id: 'q_a', title: '', count: 0, avg: null, ...fields }
  expect([itemDescription(item), itemValue(item)]).toEqual([description, value])
})

// 3 of 8 is 0.375, shown as 38 percent; nobody invited gives a dash.
test.each([
  [0, 0, '–'],
  [8, 3, '۳۸٪'],
])('of %i invited, %i answers are a rate of %s', (invited, finished, rate) => {
  expect(funnelTiles({ invited, opened: finished, finished }).at(-1)?.value).toBe(rate)
})
