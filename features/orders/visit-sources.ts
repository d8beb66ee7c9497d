/** What the server computes a visit, its order and its money from. */
export const VISITS = ['appointments', 'orders', 'deposits', 'invoices', 'payments', 'customer-credits']

/** The same for a list that names the customers. */
export const NAMED_VISITS = [...VISITS, 'customers']
