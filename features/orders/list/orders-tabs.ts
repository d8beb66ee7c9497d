export type OrdersTab = 'upcoming' | 'history'

export const parseOrdersTab = (value: string | null | undefined): OrdersTab =>
  value === 'upcoming' || value === 'open' ? 'upcoming' : 'history'

export const ordersTabHref = (tab: OrdersTab) => (tab === 'upcoming' ? '/orders?tab=upcoming' : '/orders')

/** On the history tab it stands in place of the closed stage's label. */
export const HISTORY_COMPLETED_LABEL = 'انجام‌شده'

/** The chips of the history tab. Every value but "all" goes to the list request as `stage`. */
export const ORDER_HISTORY_STAGES = [
  { value: 'all', label: 'همه' },
  { value: 'completed', label: HISTORY_COMPLETED_LABEL },
  { value: 'cancelled', label: 'لغوشده' },
  { value: 'no_show', label: 'نیامد' },
] as const

export type OrderHistoryStage = (typeof ORDER_HISTORY_STAGES)[number]['value']
