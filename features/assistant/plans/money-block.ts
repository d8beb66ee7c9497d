// What the owner reads before confirming a step that gives customers credit.
import { isManualCreditOp } from '../model/plan-copy'
import type { PlanStep, PlanView } from '../model/plan-view'
import { withoutAbsent } from '../model/read-values'

export interface MoneyRow {
  labelFa: string
  valueFa: string
  beforeFa?: string
}

export interface MoneyBlock {
  recipeFa: string | null
  rows: MoneyRow[]
  sampleNoteFa: string | null
}

export interface MoneyWarnings {
  /** By step id. */
  money: Map<string, string>
  rest: string[]
}

/** The server's labels of the details that the block lays out itself. */
const LABELS = {
  current: 'تنظیم فعلی',
  next: 'تنظیم تازه',
  credit: 'اعتبار',
  when: 'کی',
  monthlyCredit: 'برآورد اعتبار ماهانه',
  plainSms: 'پیامک ساده',
  recipe: 'دستور اعتباردهی',
  sampleNote: 'نمونهٔ پیامک مشتری',
}
const MONTHLY_LABEL = 'برآورد ماهانه'
const SMS_COST_LABELS = ['هزینهٔ پیامک', 'برآورد ماهانهٔ پیامک', 'هزینه', MONTHLY_LABEL]
const NO_CEILING = '، بدون سقف مبلغ'
const ABOUT_MONEY = /اعتبار|تخفیف/

/** An estimate that counts customers and names no sum says outright that nothing limits the sum. */
function monthlyEstimate(value: string) {
  const text = value.trim()
  if (!text.startsWith('حدود') || /تومان|بدون سقف/.test(text)) return text
  return text.replace(/ \(|$/, (rest) => NO_CEILING + rest)
}

export function moneyBlockOf(step: PlanStep): MoneyBlock {
  const details = step.details
    .filter(({ more, labelFa }) => !more && !SMS_COST_LABELS.includes(labelFa))
    .map(({ labelFa, valueFa }) => ({ labelFa, valueFa }))
  if (isManualCreditOp(step.op)) return { recipeFa: null, rows: details, sampleNoteFa: null }

  const read = (label: string, among = details) => among.findLast(({ labelFa }) => labelFa === label)?.valueFa
  const row = (labelFa: string, valueFa?: string, beforeFa?: string): MoneyRow[] =>
    valueFa === undefined ? [] : [withoutAbsent({ labelFa, valueFa, beforeFa })]
  const next = read(LABELS.next)
  const monthly = read(LABELS.monthlyCredit)
  return {
    recipeFa: read(LABELS.recipe, step.details) ?? null,
    rows: [
      ...(next ? row(LABELS.credit, next, read(LABELS.current)) : row(LABELS.credit, read(LABELS.credit))),
      ...row(LABELS.when, read(LABELS.when)),
      ...row(MONTHLY_LABEL, monthly && monthlyEstimate(monthly)),
      ...row(LABELS.plainSms, read(LABELS.plainSms)),
      ...details.filter(({ labelFa }) => !Object.values(LABELS).includes(labelFa)),
    ],
    sampleNoteFa: read(LABELS.sampleNote, step.details) ?? null,
  }
}

/** The server puts the warnings of the money steps first, in the steps' order. */
export function splitMoneyWarnings({ steps, warnings }: PlanView): MoneyWarnings {
  const money = new Map<string, string>()
  for (const [index, { id }] of steps.filter((step) => step.money).entries()) {
    const warning = warnings[index]
    if (!warning || !ABOUT_MONEY.test(warning)) break
    money.set(id, warning)
  }
  return { money, rest: warnings.slice(money.size) }
}
