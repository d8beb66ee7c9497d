/**
 * Persian texts for the screens that routing itself draws.
 */
export const ROUTE_COPY = {
  notFound: 'این صفحه پیدا نشد',
  notFoundHint: 'نشانی را بررسی کنید یا به خانه برگردید.',
  goHome: 'رفتن به خانه',
}
