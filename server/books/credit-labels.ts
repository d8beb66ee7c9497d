/*
 * Words a credit's stored terms as a benefit label and condition labels, by reshaping them into
 * the form values that the preview builder takes and handing it lookups for service and category
 * names. It only reads from the store.
 */
import { buildCreditPreview } from '@/features/automations/credit-wording'
import type { Store } from '../platform/store'
import type { CreditTerms } from '../records/credits'
import { megaCategories, services } from '../records/services'

/** Worded by the issue form's own preview, so that a stored credit reads as its preview did. */
export function creditLabelsOf(store: Store, terms: CreditTerms) {
  // The form values hold no nulls, so each absent term gets a default. hasCap is worked out from
  // the stored null, because maxDiscount alone would turn "no cap" into a cap of 0.
  const { benefitLabel, conditionLabels } = buildCreditPreview(
    {
      kind: terms.kind,
      valueType: terms.valueType,
      amount: terms.amount ?? 0,
      percentage: terms.percentage ?? 0,
      hasCap: terms.maxDiscount !== null,
      maxDiscount: terms.maxDiscount ?? 0,
      applyTarget: terms.applyTarget,
      applyServiceId: terms.applyServiceId ?? '',
      applyCategoryId: terms.applyCategoryId ?? '',
      minOrderAmount: terms.minOrderAmount ?? 0,
      requiredServiceId: terms.requiredServiceId ?? '',
      requiredCategoryId: terms.requiredCategoryId ?? '',
      allowedWeekdays: (terms.allowedWeekdays ?? []).map(String),
      title: '',
      description: '',
    },
    {
      serviceName: (id) => store.get(services, id)?.name,
      categoryName: (id) => store.get(megaCategories, id)?.name,
    },
  )
  return { benefitLabel, conditionLabels }
}
