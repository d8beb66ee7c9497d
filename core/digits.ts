const PERSIAN_ZERO = 0x06f0
const ARABIC_ZERO = 0x0660

export function toPersianDigits(value: number | string): string {
  return String(value).replace(/\d/g, (digit) => String.fromCharCode(PERSIAN_ZERO + Number(digit)))
}

/** Persian and Arabic-Indic digits become ASCII digits: phone keyboards send either set. */
export function toEnglishDigits(text: string): string {
  return text.replace(/[\u06f0-\u06f9\u0660-\u0669]/g, (digit) => {
    const code = digit.charCodeAt(0)
    return String(code - (code >= PERSIAN_ZERO ? PERSIAN_ZERO : ARABIC_ZERO))
  })
}
