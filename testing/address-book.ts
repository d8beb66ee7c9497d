/**
 * Builds the text of a contacts file for tests, one card for each phone number, with names taken
 * in turn from two lists.
 */
const FIRST_NAMES = ['آوا', 'بهار', 'پگاه', 'چکامه', 'دریا', 'ژاله', 'سمیرا', 'کیمیا', 'گلاره', 'مینا', 'هستی']
const LAST_NAMES = ['اکبری', 'بیات', 'توکلی', 'خسروی', 'رستمی', 'سلطانی', 'طاهری', 'فراهانی', 'کاظمی', 'نادری']

export const quotedPrintable = (text: string) =>
  [...new TextEncoder().encode(text)].map((byte) => `=${byte.toString(16).toUpperCase().padStart(2, '0')}`).join('')

/** Mobile numbers that no sample customer has. */
export const strangersPhones = (count: number) =>
  Array.from({ length: count }, (_, index) => `0935${String(index).padStart(7, '0')}`)

/** A contacts file as phones export it: every third name is quoted-printable, with a soft break. */
export function addressBook(phones: string[], { photoBytes = 0 } = {}): string {
  // Each folded line has 79 characters: a line break, a space and 76 of data. So 790 gives ten
  // lines, and the size counts encoded text.
  const photo = photoBytes ? [`PHOTO;ENCODING=b:${`\r\n ${'/9j/'.repeat(19)}`.repeat(photoBytes / 79)}==`] : []
  const cards = phones.flatMap((phone, index) => {
    // The lists have 11 and 10 names, so 110 cards pass before a full name repeats.
    const [first = '', last = ''] = [FIRST_NAMES[index % FIRST_NAMES.length], LAST_NAMES[index % LAST_NAMES.length]]
    const name =
      index % 3 === 0
        ? `N;CHARSET=UTF-8;ENCODING=QUOTED-PRINTABLE:${quotedPrintable(last)};=\r\n${quotedPrintable(first)};;;`
        : `N:${last};${first};;;`
    return ['BEGIN:VCARD', name, ...photo, `TEL;CELL:${phone}`, 'END:VCARD']
  })
  return `${cards.join('\r\n')}\r\n`
}
