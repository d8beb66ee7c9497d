// Credit for customers: by hand, and by rule.

import type { RecipeConfig } from '@/features/automations/credit-recipes'
import { formatToman } from '@/kit/format/numbers'
import { creditReport } from '../../areas/automation-answers'
import { fullNameOf } from '../../records/accounts'
import { type TemplateKey, templateOf } from '../../records/automation-templates'
import { doubtAbout } from '../doubt'
import { nameAmong, namedCustomers, wordsForCustomers } from '../facts'
import { step } from '../operations/operation-list'
import {
  type Asking,
  answerTo,
  bullets,
  choices,
  count,
  form,
  options,
  order,
  paragraphs,
  type Reply,
  type Topics,
  verbatim,
  wish,
} from '../reply'
import { amountIn, mentions, numberBefore, readAmount } from '../words'

/**
 * The goal is both the label in the form and the text that recipesIn reads back from the answer.
 * Every goal therefore has to contain one of its own words, as the birthday gift contains
 * "birthday"; a reworded label without one could no longer be chosen.
 */
const RECIPES: { key: TemplateKey; goal: string; words: string }[] = [
  { key: 'credit_winback', goal: 'برگرداندن مشتری‌های قدیمی', words: 'بازگرداندن|برگرداندن|بازگشت' },
  { key: 'credit_first_visit', goal: 'نگه داشتن مشتری تازه', words: 'مشتری تازه|اولین مراجعه' },
  { key: 'credit_stamp_card', goal: 'پاداش به مشتری همیشگی', words: 'همیشگی|کارت مهر' },
  { key: 'credit_birthday', goal: 'هدیهٔ تولد', words: 'تولد' },
]

/**
 * Several recipes can match one text, and they come out in the order of RECIPES, not in the order
 * they were mentioned.
 */
const recipesIn = (text: string) => RECIPES.filter(({ words }) => mentions(text, words)).map(({ key }) => key)

/**
 * Spent and issued credit are sums over 30 days, while the last figure is the balance customers
 * still hold.
 */
function usage({ store, workspace, now }: Asking): Reply {
  const report = creditReport(store, workspace.id, now)
  return {
    text: paragraphs(
      'اعتبار مشتری‌ها در ۳۰ روز گذشته:',
      bullets([
        `**مصرف‌شده:** ${formatToman(report.usedToman30d)} در ${count(report.ordersWithCredit30d)} سفارش`,
        `**داده‌شده:** ${formatToman(report.issuedToman30d)}`,
        `**مانده نزد مشتری‌ها:** ${formatToman(report.activeToman)}`,
      ]),
    ),
  }
}

/**
 * The ids 'amount', 'goals' and 'days' are read by LOYALTY_TOPICS. Goals take no free answer,
 * because recipesIn recognises nothing but the words in RECIPES.
 */
function askGoals(lead = 'بستگی دارد دنبال چه هستید. سه سؤال کوتاه دارم.'): Reply {
  return {
    text: lead,
    topic: 'recipes',
    parts: [
      form(
        {
          id: 'amount',
          header: 'مبلغ',
          prompt: 'هر بار چقدر اعتبار بدهید؟',
          options: options('۵۰ هزار تومان', '۱۰۰ هزار تومان', '۲۰۰ هزار تومان'),
        },
        {
          id: 'goals',
          header: 'هدف',
          prompt: 'کدام‌ها برایتان مهم است؟',
          multiple: true,
          allowOther: false,
          options: RECIPES.map(({ key, goal }) => ({ labelFa: goal, descriptionFa: templateOf(key).when })),
        },
        {
          id: 'days',
          header: 'مهلت',
          prompt: 'مشتری چند روز مهلت استفاده داشته باشد؟',
          options: options('۱۴ روز', '۳۰ روز', '۶۰ روز'),
        },
      ),
    ],
  }
}

/**
 * Makes one install step per recipe, all with the same config. An amount of 0 counts as not given:
 * spreading 0 adds no field, and the template's value applies.
 */
function recipesPlan(keys: TemplateKey[], { amount, expiresInDays }: RecipeConfig): Reply {
  // A field that is there and undefined would cover the template's own value.
  const config = { ...(amount && { amount }), ...(expiresInDays && { expiresInDays }) }
  const titles = keys.map((key) => `«${templateOf(key).title}»`).join(' و ')
  return {
    tools: ['list_automations'],
    text: `${titles} را آماده کردم. چون پای پول در میان است، اعتباردهی تأیید جداگانه می‌خواهد.`,
    plan: {
      goalFa: `اعتباردهی ${titles}`,
      titleFa: 'اعتباردهی خودکار روشن شود؟',
      doneFa: 'اعتباردهی خودکار روشن شد.',
      primaryActionFa: 'روشن کن',
      steps: keys.map((key) => step('credit_recipes.install', { key, config })),
      receiptLinks: [{ labelFa: 'اعتبار مشتری', path: '/settings/customer-credits' }],
      afterwards: 'از این به بعد اعتبار خودکار داده می‌شود و مشتری با پیامک باخبر می‌شود.',
    },
  }
}

/**
 * Switches recipes on from one sentence. Without a recognised recipe it falls back to the form;
 * without an amount the template decides, and the expiry is left to the template in either case.
 */
function setRecipe({ text }: Asking): Reply {
  const keys = recipesIn(text)
  if (keys.length === 0) return askGoals()
  const { amount, rest } = readAmount(text)
  // The words of all recipes are known here, not just those of the matched ones, so naming two
  // recipes in one sentence raises no doubt.
  const known = [
    'دستور|اعتباردهی|اعتبار|مشتری|قدیمی|هدیه|با|مبلغ|تنظیم|روشن|فعال',
    ...RECIPES.map(({ words }) => words),
  ]
  return doubtAbout(rest, known, 'اعتباردهی تولد را با ۱۰۰ هزار تومان روشن کن') ?? recipesPlan(keys, { amount })
}

function giveCredit(asking: Asking): Reply {
  const { amount, rest } = readAmount(asking.text)
  // Inactive customers are dropped before anything else, so a name that belongs only to one of
  // them is answered as not found.
  const named = namedCustomers(asking, asking.text).filter(({ isActive }) => isActive)
  const [customer] = named
  // Name and amount are both required, and the example reuses the customer's name if that half was
  // understood. From here on named has at least one entry.
  if (!customer || !amount) {
    const example = `به ${customer ? verbatim(fullNameOf(customer)) : '(نام مشتری)'} ۱۰۰ هزار تومان اعتبار بده.`
    const lack = customer ? 'مبلغ را ننوشته‌اید.' : 'مشتری فعالی با این نام پیدا نکردم.'
    return { text: `${lack} این‌طور بنویسید: ${example}`, reason: 'off_topic' }
  }
  // The names of all matches are known words, so namesakes do not cause a doubt and reach the
  // choice below.
  const known = ['اعتبار|هدیه|بده|مبلغ', wordsForCustomers(named)]
  const doubt = doubtAbout(rest, known, `به ${verbatim(fullNameOf(customer))} ${formatToman(amount)} اعتبار بده`)
  if (doubt) return doubt
  if (named.length > 1) {
    // Each choice is a complete order with name and amount, so picking one can run through this
    // function again. nameAmong has to tell the namesakes apart, or the same question would come
    // back.
    const sentences = named.map((one) => `به ${nameAmong(named, one)} ${formatToman(amount)} اعتبار بده`)
    return { text: 'چند مشتری با این نام دارید.', parts: [choices('کدامشان؟', sentences)] }
  }
  // The plan's fields take the name as it is; in the reply text it goes through verbatim.
  const name = fullNameOf(customer)
  return {
    text: `${formatToman(amount)} اعتبار برای ${verbatim(name)} آماده کردم. چون پای پول در میان است، تأیید جداگانه می‌خواهد.`,
    plan: {
      goalFa: `اعتبار برای ${name}`,
      titleFa: `به ${name} اعتبار داده شود؟`,
      doneFa: `${formatToman(amount)} به کیف پول ${name} اضافه شد.`,
      primaryActionFa: 'اعتبار بده',
      steps: [step('customer_credits.issue', { customerId: customer.id, amount })],
      receiptLinks: [{ labelFa: 'پروندهٔ مشتری', path: `/customers/${customer.id}` }],
      afterwards: 'هنگام ثبت یا بستن نوبت بعدی‌اش می‌توانید از این اعتبار استفاده کنید.',
    },
  }
}

/**
 * The form is wrapped in an arrow function because askGoals has an optional lead as its first
 * parameter, and passed directly it would receive the asking there.
 */
export const LOYALTY_WISHES = [
  wish(['اعتبار', 'مصرف|استفاده شد'], usage),
  wish(['اعتباردهی'], () => askGoals()),
  order(['اعتباردهی|اعتبار تولد|اعتبار بازگشت|کارت مهر', 'تنظیم کن.|روشن کن.|فعال کن.'], setRecipe),
  order(['اعتبار بده|اعتبار هدیه بده'], giveCredit),
]

/**
 * Longest expiry accepted from the form, in days, with the limit itself included.
 */
const EXPIRY_DAYS_MAX = 730

export const LOYALTY_TOPICS: Topics = {
  recipes(asking) {
    const keys = recipesIn(answerTo(asking, 'goals'))
    // As long as no form was answered this gives undefined instead of a reply. An answered form
    // without a goal is shown again with a different lead.
    if (keys.length === 0) return asking.answers && askGoals('دست‌کم یک هدف را انتخاب کنید.')
    // The number may stand before the word for day or at the end of the answer, so a bare 45 is
    // read like "45 days". No number becomes 0, which the range check below rejects.
    const days = numberBefore('روز|$', answerTo(asking, 'days')) ?? 0
    // A value out of range is not cut to the limit but dropped: 800 gives undefined, and the
    // recipe keeps the expiry of its template.
    const expiresInDays = days >= 1 && days <= EXPIRY_DAYS_MAX ? days : undefined
    return recipesPlan(keys, { amount: amountIn(answerTo(asking, 'amount')), expiresInDays })
  },
}
