export const NEW_APPOINTMENT_PATH = '/appointments/new'

/** The booking form, with the customer chosen if there is one. */
export const bookCustomerPath = (customerId: string | undefined) =>
  `${NEW_APPOINTMENT_PATH}/${customerId ? `?customerId=${encodeURIComponent(customerId)}` : ''}`
