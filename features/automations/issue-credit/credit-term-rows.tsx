/*
 * Lists the terms of a credit draft as rows that show the current choice and open a sheet to
 * change it. A single state value names the open sheet, so two can't be open together, and the
 * sheets get the same function as the rows for switching or closing. A voucher has rows for its
 * target and conditions, and one for the cap if it is a percentage; a wallet credit keeps just the
 * expiry.
 */
import { useState } from 'react'
import { formatPersianDate } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { formatToman } from '../credit-labels'
import type { CreditFormValues, CreditNameLookup } from '../credit-wording'
import { ISSUE_COPY, TARGET_COPY } from './issue-credit-copy'
import { IssueCreditSheets, type IssueSheet } from './issue-credit-sheets'
import { type IssueDraft, isPercentageVoucher } from './issue-credit-values'
import type { CreditCatalog } from './use-credit-catalog'

/**
 * A whole order has no name, and a service or category may not be chosen or found; in these cases
 * the general label of the target type is shown.
 */
function targetLabel({ applyTarget, applyServiceId, applyCategoryId }: CreditFormValues, lookup: CreditNameLookup) {
  const names = {
    order: null,
    service: lookup.serviceName(applyServiceId),
    category: lookup.categoryName(applyCategoryId),
  }
  return names[applyTarget] ?? TARGET_COPY[applyTarget].label
}

/**
 * Zero, an empty id and an empty list are falsy and drop out of the count. A minimum of 500,000,
 * one required service, no category and two weekdays count as 3, because the weekdays are one
 * condition together.
 */
function conditionsLabel({ minOrderAmount, requiredServiceId, requiredCategoryId, allowedWeekdays }: CreditFormValues) {
  const count = [minOrderAmount, requiredServiceId, requiredCategoryId, allowedWeekdays.length].filter(Boolean).length
  return count > 0 ? ISSUE_COPY.conditionCount(count) : ISSUE_COPY.noCondition
}

/** The terms of a credit, each a row that opens its sheet. */
export function CreditTermRows({ draft, catalog }: { draft: IssueDraft; catalog: CreditCatalog }) {
  const { values, errors } = draft
  const isVoucher = values.kind === 'voucher'
  const [shown, setShown] = useState<IssueSheet | null>(null)

  // Opening a sheet also retries the catalog loads that failed, since the sheets take their
  // choices from it. Closing passes null and retries nothing.
  function show(sheet: IssueSheet | null) {
    if (sheet) catalog.retryFailed()
    setShown(sheet)
  }

  // With an error the attribute is set to empty text, which still puts it on the button; without
  // one it is undefined and React leaves it out.
  const row = (sheet: IssueSheet, title: string, value: string, error?: string) => (
    <ListRow asChild title={title} trailing={value} error={error} onClick={() => show(sheet)}>
      <button type="button" aria-haspopup="dialog" data-invalid={error && ''} />
    </ListRow>
  )

  return (
    <>
      {isVoucher && (
        <ListGroup>
          {row(
            'target',
            ISSUE_COPY.target,
            targetLabel(values, catalog.lookup),
            errors.applyServiceId ?? errors.applyCategoryId,
          )}
        </ListGroup>
      )}
      <OptionalDivider />
      <ListGroup>
        {isPercentageVoucher(values) &&
          row('cap', ISSUE_COPY.cap, values.hasCap ? formatToman(values.maxDiscount) : ISSUE_COPY.noCap)}
        {isVoucher && row('conditions', ISSUE_COPY.conditions, conditionsLabel(values))}
        {row(
          'expiry',
          ISSUE_COPY.expiry,
          values.expiresAt ? toPersianDigits(formatPersianDate(values.expiresAt, 'd MMMM yyyy')) : ISSUE_COPY.noExpiry,
          errors.expiresAt,
        )}
      </ListGroup>
      <IssueCreditSheets draft={draft} catalog={catalog} shown={shown} onShow={show} />
    </>
  )
}
