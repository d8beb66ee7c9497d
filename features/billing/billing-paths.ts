/*
 * Holds the billing routes and builds those that depend on a purchase intent or an invoice.
 */
import { SHOP_PAGE } from '@/shell/base/navigation/catalog'
import type { PurchaseIntent } from './purchase-intent'

export const CHECKOUT_PATH = '/shop/checkout'
export const SUBSCRIPTION_HISTORY_PATH = '/settings/subscription/history'
export const PLATFORM_INVOICES_PATH = '/settings/payments'
export const WALLET_PATH = '/settings/wallet'
export const WALLET_TOP_UP_PATH = '/settings/wallet/top-up'

/**
 * Solo is the default and leaves no query behind.
 */
export const shopPath = (intent: PurchaseIntent = 'solo') => SHOP_PAGE.href + (intent === 'team' ? '?intent=team' : '')

/**
 * Encoding keeps an id containing `/` or `?` within one path segment.
 */
export const platformInvoicePath = (invoiceId: string) => `${PLATFORM_INVOICES_PATH}/${encodeURIComponent(invoiceId)}`
