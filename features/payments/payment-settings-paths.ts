/**
 * Paths of the settings screens for payment methods and deposits, each with a slash at its end,
 * before any query.
 */
export const PAYMENT_METHODS_PATH = '/settings/payment-methods/'
export const NEW_PAYMENT_METHOD_PATH = '/settings/payment-methods/new/'

/**
 * Encoding keeps a character such as & inside the id.
 */
export const editPaymentMethodPath = (methodId: string) =>
  `/settings/payment-methods/edit/?id=${encodeURIComponent(methodId)}`

export const DEPOSIT_SETTINGS_PATH = '/settings/deposit/'
export const DEPOSIT_SETUP_PATH = '/settings/deposit/setup/'
export const DEPOSIT_AMOUNT_PATH = '/settings/deposit/amount/'
export const DEPOSIT_NOTE_PATH = '/settings/deposit/note/'
