/**
 * Builds the addresses of order, deposit, appointment and line-editor pages, encoding the ids they
 * carry. `orderPath` ends in a slash when it has no query, and `completeOrderPath` relies on that:
 * "o1" gives `/orders/o1/` and then `/orders/o1/complete`.
 */
export function orderPath(orderId: string, { from, review }: { from?: string; review?: string } = {}): string {
  const query = new URLSearchParams({ ...(from && { from }), ...(review && { review }) }).toString()
  return `/orders/${encodeURIComponent(orderId)}/${query && `?${query}`}`
}

export const completeOrderPath = (orderId: string) => `${orderPath(orderId)}complete`

export const depositReviewPath = (orderId: string) => `/orders/deposit/?id=${encodeURIComponent(orderId)}`

export const depositRejectPath = (orderId: string) => `/orders/deposit/reject/?id=${encodeURIComponent(orderId)}`

export function appointmentPath({ id, orderId }: { id: string; orderId?: string | null }): string {
  // Without an order, be it null, undefined or an empty id, the calendar opens at the appointment.
  return orderId ? orderPath(orderId) : `/calendar/?appointmentId=${encodeURIComponent(id)}`
}

/** The editor of one line; without `itemId` it adds a line. */
export const orderItemPath = (orderId: string, itemId?: string) =>
  `/appointments/item/?${new URLSearchParams({ order: orderId, ...(itemId && { item: itemId }) })}`
