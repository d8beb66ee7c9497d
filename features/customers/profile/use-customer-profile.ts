/*
 * Reads the customer, her report and one page of her orders side by side and returns them as one
 * flat object. Each read has its own key, loading flag, error and refresh, so one can fail or
 * reload without the others. The report is also tied to the screen's lifetime, so that it can be
 * aborted once nobody shows it.
 */
import { useEffect } from 'react'
import useSWR, { type SWRResponse } from 'swr'
import { isRequestCanceled } from '@/core/errors/app-error'
import { readAgainWhenShown } from '@/core/read-again'
import { reportsApi } from '@/features/home/reports-api'
import { ordersApi } from '@/features/orders/orders-api'
import type { Customer } from '../customer'
import { customerKey, customerOrdersKey, customerReportKey } from '../customer-keys'
import { customersApi } from '../customers-api'
import { beginReportRequest, keepReportRequest } from './report-request'

interface ProfileRequest {
  workspaceId: string | null | undefined
  customerId: string | null | undefined
  ordersPage?: number
  ordersLimit?: number
}

/**
 * Empties the held data before reading again, so the screen shows its placeholder meanwhile. The
 * promise settles when the new read is through.
 */
function refresherOf<Data>({ mutate }: SWRResponse<Data>) {
  return async () => {
    await mutate(undefined, { revalidate: true })
  }
}

export function useCustomerProfile({ workspaceId, customerId, ordersPage = 1, ordersLimit = 10 }: ProfileRequest) {
  // As long as either id is missing this is `null`, and SWR sends nothing for a null key.
  const ids = workspaceId && customerId ? ([workspaceId, customerId] as const) : null
  const scope = `${workspaceId}:${customerId}`
  // Works as a pair with `beginReportRequest` below, which starts the read under the same scope.
  // If the two scopes differed, the clean-up would find nothing to abort.
  useEffect(() => keepReportRequest(scope), [scope])

  const customer = useSWR(
    ids && customerKey(...ids),
    ([, workspace, id]) => customersApi.getCustomerById(workspace, id),
    readAgainWhenShown(2000),
  )
  const report = useSWR(
    ids && customerReportKey(...ids),
    ([, workspace, id]) =>
      reportsApi.getCustomerAppointmentReport(workspace, id, { signal: beginReportRequest(scope) }),
    readAgainWhenShown(2000),
  )
  // Page and limit are part of the key, so each page is held on its own.
  const orders = useSWR(
    ids && customerOrdersKey(...ids, ordersPage, ordersLimit),
    ([, workspace, id, page, limit]) => ordersApi.getOrders({ workspaceId: workspace, customerId: id, page, limit }),
    readAgainWhenShown(2000),
  )

  // Missing data becomes `null` or an empty list, so the sections need not handle `undefined`. A
  // cancelled report read is no failure to the user, so its error is hidden.
  return {
    customer: customer.data ?? null,
    isCustomerLoading: customer.isLoading,
    customerError: customer.error as unknown,
    refreshCustomer: refresherOf(customer),
    /** Reads the customer again like `refreshCustomer`, but shows what was just saved meanwhile, not a placeholder. */
    showSavedCustomer: (saved: Partial<Customer>) => customer.mutate((held) => held && { ...held, ...saved }),

    report: report.data ?? null,
    isReportLoading: report.isLoading,
    reportError: isRequestCanceled(report.error) ? undefined : (report.error as unknown),
    refreshReport: refresherOf(report),

    orders: orders.data?.orders ?? [],
    ordersPagination: orders.data?.pagination ?? null,
    isOrdersLoading: orders.isLoading,
    ordersError: orders.error as unknown,
    refreshOrders: refresherOf(orders),
  }
}

export type CustomerProfile = ReturnType<typeof useCustomerProfile>
