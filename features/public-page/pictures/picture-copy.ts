/**
 * Texts for choosing, preparing and replacing a picture, and for the crop dialog; the crop's
 * failure message sits with the general ones.
 */
export const PICTURE_COPY = {
  notAPhoto: 'این فایل تصویر نیست. یک فایل JPEG، PNG، GIF یا WebP انتخاب کنید.',
  notPrepared: 'تصویر آماده نشد. دوباره امتحان کنید.',
  notCropped: 'تصویر بریده نشد. دوباره امتحان کنید.',
  replace: 'جایگزینی عکس',
  delete: 'حذف عکس',
}

export const CROP_COPY = {
  title: 'برش تصویر',
  hint: 'تصویر را جابه‌جا کنید تا در کادر بنشیند.',
  frame: 'کادر برش',
  zoom: 'بزرگ‌نمایی',
  confirm: 'برش و ذخیره',
  cancel: 'انصراف',
}
