export const ERROR_COPY = {
  signedOut: 'ورودتان تمام شد؛ دوباره وارد شوید.',
  forbidden: 'به این بخش دسترسی ندارید.',
  notFound: 'این مورد پیدا نشد.',
  rateLimited: 'درخواست‌ها زیاد شد. کمی بعد دوباره امتحان کنید.',
  serverDown: 'به سرور ورلا وصل نشدیم. دوباره امتحان کنید.',
  noConnection: 'به سرور ورلا وصل نشدیم. اینترنت را بررسی کنید.',
  serverError: 'مشکلی پیش آمد. کمی بعد دوباره امتحان کنید.',
  unknown: 'مشکلی پیش آمد. دوباره امتحان کنید.',
  partMissing: 'این بخش باز نشد. کارتان را ذخیره کنید و صفحه را دوباره باز کنید.',
  unidentified: 'خطای ناشناخته',
}

/** The shorter texts that a screen shows in place, under a form or in an error state. */
export const INLINE_ERROR_COPY = {
  rateLimited: 'چند لحظه بعد دوباره امتحان کنید.',
  notAllowed: 'اجازهٔ این کار را ندارید.',
  notFound: 'پیدا نشد.',
  offline: 'اینترنت وصل نیست. دوباره امتحان کنید.',
}
