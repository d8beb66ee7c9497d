// Automatic messages, credit and deposits: what brings a customer, and brings her back.

import { toPersianDigits } from '@/core/digits'
import type { RecipeConfig } from '@/features/automations/credit-recipes'
import { formatToman } from '@/kit/format/numbers'
import { previewAnswer } from '../../areas/automation-answers'
import { depositSummaryOf } from '../../areas/policy-preview'
import { actOf } from '../../books/act'
import { changeAutomation, installAutomation, textOf } from '../../books/automations'
import { announceCredit } from '../../books/credit-rules'
import { issueCredit, voidCredit } from '../../books/credits'
import { saveDepositSettings } from '../../books/deposit-settings'
import { findRecord } from '../../platform/roles'
import type { Stored } from '../../platform/store'
import { fullNameOf } from '../../records/accounts'
import { type TemplateKey, templateOf } from '../../records/automation-templates'
import { type Automation, automationOf, automations, configOf } from '../../records/automations'
import { credits } from '../../records/credits'
import { customers } from '../../records/customers'
import { depositSettingsOf } from '../../records/deposit-settings'
import type { Scope } from '../scope'
import { detail, type Operation, oneSms, operation, refuseChangedSince } from './operation'

/**
 * Switches automatic messages and credit recipes, gives a customer credit, and turns on deposits.
 * Messages and recipes are both automations, so their operations share the `basis`, `run` and
 * `revert` that `switchTo` builds and differ in what they describe and whom they need. Each `run`
 * hands over what its undo depends on: the earlier automation, the id of the credit, or the
 * earlier deposit settings. The undo refuses where the automation is gone or the credit has been
 * used.
 */
interface Switching {
  key: TemplateKey
  config?: RecipeConfig
}

/**
 * The second type is what `run` returns and `revert` receives: the automation as it was, or
 * undefined if there was none.
 */
type SwitchOperation = Operation<Switching, Stored<Automation> | undefined>

const automationIn = ({ store, workspace }: Scope, { key }: Switching) => automationOf(store, workspace.id, key)

/**
 * No customer is chosen at this point, so the text is marked as a sample and not as the very
 * message that will go out.
 */
function sampleOf({ store, now, workspace }: Scope, { key, config = {} }: Switching) {
  const { text } = previewAnswer(store, { workspaceId: workspace.id, templateKey: key, config }, now)
  return { ...oneSms(text), sample: true } as const
}

const switchTo = (isEnabled: boolean): Pick<SwitchOperation, 'basis' | 'run' | 'revert'> => ({
  basis(scope, switching) {
    // Only the switch and the settings count as the state the proposal rests on. It is undefined
    // as long as nothing is installed.
    const automation = automationIn(scope, switching)
    return automation && [automation.isEnabled, automation.config]
  },
  run(scope, switching) {
    const { store, now, workspace } = scope
    const before = automationIn(scope, switching)
    // New settings win and the others stay: { percent: 10, cap: 50000 } changed by { percent: 15 }
    // becomes { percent: 15, cap: 50000 }. Switching without settings keeps the old ones.
    const changes = { isEnabled, config: { ...before?.config, ...switching.config } }
    // Switching off something that was never installed still installs it, so that a record says it
    // is off. Visit messages in the calendar operations treat a missing record as on.
    if (before) changeAutomation(store, before, now, changes)
    else installAutomation(store, workspace.id, now, templateOf(switching.key), changes)
    return before
  },
  revert(scope, switching, before) {
    // If the automation has been removed since, there is nothing to set back, and the undo is
    // refused.
    const automation = automationIn(scope, switching) ?? refuseChangedSince()
    // With an earlier state, that state is written back as the changes. Without one, `run` had
    // installed the automation, so it is removed again.
    if (before) changeAutomation(scope.store, automation, scope.now, before)
    else scope.store.remove(automations, automation.id)
  },
})

const switchOnMessage: SwitchOperation = {
  need: 'admin',
  tier: 'T2',
  describe(scope, switching) {
    const { title, when } = templateOf(switching.key)
    const sms = sampleOf(scope, switching)
    const details = [detail('کی', when), { ...detail('هزینهٔ پیامک', formatToman(sms.costToman)), more: true as const }]
    return { summaryFa: `پیامک «${title}»`, details, sms }
  },
  ...switchTo(true),
}

const switchOffMessage: SwitchOperation = {
  need: 'admin',
  tier: 'T2',
  describe: (_scope, { key }) => ({ summaryFa: `خاموش کردن «${templateOf(key).title}»` }),
  ...switchTo(false),
}

/**
 * A percentage takes precedence and is worded with its cap; the fixed amount is read only when the
 * percentage is missing or zero.
 */
function wordReward({ percent, cap, amount }: RecipeConfig) {
  return percent ? `${toPersianDigits(percent)}٪ تا سقف ${formatToman(cap)}` : formatToman(amount)
}

const setRecipe: SwitchOperation = {
  need: 'owner',
  tier: 'T3',
  describe(scope, switching) {
    const { title, when } = templateOf(switching.key)
    const before = automationIn(scope, switching)
    // Merged in the same order as in the `run` of `switchTo`, so that the owner agrees to the
    // terms that will be stored. The two must stay in step.
    const config = configOf({ templateKey: switching.key, config: { ...before?.config, ...switching.config } })
    // Old and new terms are set side by side only for a recipe that is on. One that is off reads
    // as a new reward, though its stored settings still flow into the merge above.
    const reward = before?.isEnabled
      ? [detail('تنظیم فعلی', wordReward(configOf(before))), detail('تنظیم تازه', wordReward(config))]
      : [detail('اعتبار', wordReward(config))]
    return {
      summaryFa: `اعتباردهی «${title}»`,
      details: [
        ...reward,
        detail('کی', when),
        detail('مهلت استفاده', `${toPersianDigits(config.expiresInDays ?? 0)} روز`),
        { ...detail('دستور اعتباردهی', title), more: true },
      ],
      sms: sampleOf(scope, { ...switching, config }),
      money: true,
      warning: 'این اعتبار خودکار داده می‌شود و از مبلغ نوبت بعدی مشتری کم می‌شود.',
    }
  },
  ...switchTo(true),
}

const giveCredit = operation({
  need: 'owner',
  tier: 'T3',
  describe({ store, workspace }, { customerId, amount }: { customerId: string; amount: number }) {
    const name = fullNameOf(store.linked(customers, customerId))
    // Here a missing record means no SMS, unlike the visit messages, which count as on until they
    // are switched off.
    const notice = automationOf(store, workspace.id, 'credit_issued')
    return {
      summaryFa: `اعتبار برای «${name}»`,
      details: [detail('مشتری', name), detail('مبلغ', formatToman(amount)), detail('مهلت استفاده', 'بدون مهلت')],
      sms: notice?.isEnabled ? oneSms(textOf(store, notice, { customerId, benefit: formatToman(amount) })) : undefined,
      money: true,
      warning: 'این اعتبار به کیف پول مشتری می‌رود و از مبلغ نوبت‌های بعدی‌اش کم می‌شود.',
    }
  },
  run(scope, { customerId, amount }) {
    const customer = findRecord(scope.store, customers, customerId, scope.workspace.id)
    // The credit comes first because the announcement is made from its record.
    const credit = issueCredit(actOf(scope), customer, { kind: 'wallet', amount })
    announceCredit(actOf(scope), credit)
    return credit.id
  },
  revert(scope, { amount }, creditId) {
    const credit = scope.store.linked(credits, creditId)
    // Only an untouched credit can be taken back. Of 500,000 with 200,000 spent, 300,000 remains,
    // which differs from the amount given, so this refuses before the credit is voided.
    if (credit.remainingAmount !== amount) refuseChangedSince()
    voidCredit(actOf(scope), credit, 'برگرداندن کار راهنما')
  },
})

const depositOf = ({ store, workspace }: Scope) => depositSettingsOf(store, workspace.id)

/**
 * Changes the switch, the kind and the figure, and leaves the other deposit settings as they are.
 * The proposal and the saving both use it, so the summary matches what is stored.
 */
const withDeposit = (scope: Scope, percent: number) =>
  ({ ...depositOf(scope), enabled: true, amountType: 'percent', amountValue: percent }) as const

const enableDeposit = operation({
  need: 'admin',
  tier: 'T2',
  describe: (scope, { percent }: { percent: number }) => ({
    summaryFa: 'روشن کردن بیعانه',
    details: [detail('بیعانه', depositSummaryOf(withDeposit(scope, percent)) ?? '')],
  }),
  basis: depositOf,
  run(scope, { percent }) {
    // Taken before saving, because `revert` writes these settings back whole.
    const before = depositOf(scope)
    saveDepositSettings(scope.store, scope.workspace.id, withDeposit(scope, percent), scope.now)
    return before
  },
  revert: ({ store, now, workspace }, _args, before) => saveDepositSettings(store, workspace.id, before, now),
})

export const LOYALTY_OPERATIONS = {
  'automations.install': switchOnMessage,
  'automations.disable': switchOffMessage,
  'credit_recipes.install': setRecipe,
  'customer_credits.issue': giveCredit,
  'deposits.enable': enableDeposit,
}
