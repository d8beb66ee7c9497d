/*
 * Wraps `PageSteps` with Persian labels and a line telling the current page and, if known, the
 * number of items. The chevrons are drawn for right-to-left text and turned around in
 * left-to-right.
 */
import { ChevronLeft, ChevronRight } from 'lucide-react'
import { toPersianDigits } from '@/core/digits'
import { PageSteps, type Paging } from '@/kit/lists/page-steps'
import { joinParts } from './billing-copy'

const PAGER_COPY = {
  label: 'صفحه‌بندی',
  previous: 'صفحهٔ قبل',
  next: 'صفحهٔ بعد',
  // The whole sentence is converted at once, so page 2 of 5 reads «صفحهٔ ۲ از ۵».
  place: (page: number, pages: number) => toPersianDigits(`صفحهٔ ${page} از ${pages}`),
  total: (total: number) => `${toPersianDigits(total)} مورد`,
}

/**
 * `total` is compared with undefined further down, so a total of 0 is still shown.
 */
export function BillingPager({ total, ...paging }: Paging & { total?: number }) {
  return (
    <PageSteps
      {...paging}
      label={PAGER_COPY.label}
      previousLabel={
        <>
          <ChevronRight aria-hidden className="-ms-1 ltr:rotate-180" />
          {PAGER_COPY.previous}
        </>
      }
      nextLabel={
        <>
          {PAGER_COPY.next}
          <ChevronLeft aria-hidden className="-me-1 ltr:rotate-180" />
        </>
      }
    >
      <span className="text-center">
        {joinParts(PAGER_COPY.place(paging.page, paging.pages), total !== undefined && PAGER_COPY.total(total))}
      </span>
    </PageSteps>
  )
}
