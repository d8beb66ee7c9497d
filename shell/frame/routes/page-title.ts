import { resolvePage } from '@/core/router/resolve-page'
import { buildBreadcrumb } from '@/shell/base/navigation/breadcrumb'
import { getSettingsRow, NEWS_PAGE } from '@/shell/base/navigation/catalog'
import { navigationItems } from '@/shell/base/navigation/navigation-items'
import { layoutOf } from './page-table'
import { LOGIN_TITLE, PANEL_TITLE } from './panel-title'

/** Pages whose last breadcrumb does not name them: they have no header that would show it, or carry a record's id. */
const DOCUMENT_TITLES: Record<string, string> = {
  '/onboarding': 'راه‌اندازی مجموعه',
  '/workspaces/new': 'مجموعهٔ تازه',
  '/setup/business-type': 'نوع کسب‌وکار',
  '/settings/desktop': getSettingsRow('app').label,
  '/customers/_': 'پروندهٔ مشتری',
  '/customers/credit/new': 'اعتبار تازه',
  '/appointments/new': 'نوبت جدید',
  '/appointments/item': 'خدمت نوبت',
  '/appointments/reschedule': 'جابه‌جایی نوبت',
  '/appointments/placeholder/edit': 'ویرایش نوبت',
  '/working-hours/blocks/new': 'بستن ساعت',
  '/working-hours/blocks/placeholder/edit': 'ویرایش ساعت بسته',
  '/orders/_': 'جزئیات نوبت',
  '/payments/invoices/_': 'فاکتور',
  '/settings/payments/_': 'فاکتور',
  '/settings/wallet/top-up': 'شارژ کیف پول',
  '/payment/return': 'بررسی نتیجه پرداخت',
  '/payment_receipt/success': 'رسید پرداخت موفق',
  '/payment_receipt/failed': 'رسید پرداخت ناموفق',
  '/news/item': NEWS_PAGE.label,
  '/display': 'نمایشگر مشتری',
}

/** The name of the page that serves `path`. */
function pageTitleOf(path: string, isPage: (path: string) => boolean): string {
  const page = resolvePage(path, isPage)?.page ?? path
  return DOCUMENT_TITLES[page] ?? buildBreadcrumb(page, navigationItems).at(-1)?.title ?? ''
}

/** What the browser's tab shows. Pages without a layout or a name carry the panel's own title. */
export function documentTitleOf(path: string, isPage: (path: string) => boolean): string {
  if (path === '/login') return LOGIN_TITLE
  return layoutOf(path) === 'none' && !DOCUMENT_TITLES[path] ? PANEL_TITLE : `${pageTitleOf(path, isPage)} - Vorla Kesh`
}
