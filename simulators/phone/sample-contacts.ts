const vcardOf = (firstName: string, lastName: string, phone: string) =>
  [
    'BEGIN:VCARD',
    'VERSION:3.0',
    `N:${lastName};${firstName};;;`,
    `FN:${firstName} ${lastName}`,
    `TEL;TYPE=CELL:${phone}`,
    'END:VCARD',
  ].join('\r\n')

/** The address book of a new phone, one vCard each. */
export const SAMPLE_CONTACTS = [
  vcardOf('نیلوفر', 'بهرامی', '+98 912 777 0101'),
  vcardOf('شیرین', 'فرهمند', '0935 777 0202'),
  vcardOf('آیدا', 'نیکنام', '09197770303'),
]
