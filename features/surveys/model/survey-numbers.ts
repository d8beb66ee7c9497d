import { toPersianDigits } from '@/core/digits'

/** A whole number in groups of three: "۱٬۲۳۵". Unlike `Intl`, it writes a plain "-" and no direction marks. */
export function faNumber(value: number): string {
  return toPersianDigits(String(Math.round(value)).replace(/\B(?=(\d{3})+$)/g, '٬'))
}

/** A share between 0 and 1: "۴۶٪". */
export function faPercent(fraction: number): string {
  return `${faNumber(Math.min(1, Math.max(0, fraction)) * 100)}٪`
}

/** Always with one decimal: "۴٫۰". */
export function formatRatingFa(rating: number): string {
  return toPersianDigits((Math.round(rating * 10) / 10).toFixed(1).replace('.', '٫'))
}

export const formatScoreX100Fa = (scoreX100: number) => formatRatingFa(scoreX100 / 100)
