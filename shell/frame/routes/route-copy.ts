export const ROUTE_COPY = {
  unbuilt: 'این بخش هنوز آماده نیست.',
  notFound: 'این صفحه پیدا نشد',
  notFoundHint: 'نشانی را بررسی کنید یا به خانه برگردید.',
  goHome: 'رفتن به خانه',
  goBack: 'بازگشت',
}
