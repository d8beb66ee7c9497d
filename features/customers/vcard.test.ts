/*
 * Pins what the vCard reader makes of real-world card shapes. Each row of a shared table holds a
 * name, a text and the one contact expected from it, and the same table is later glued together
 * into one file and read in slices. So a new row has to yield exactly one contact and must not
 * upset the row after it.
 */
import { expect, test } from 'vitest'
import { quotedPrintable } from '@/testing/address-book'
import { parseVCard, parseVCards, readVCardFile } from './vcard'

/**
 * The closing empty string adds a final CRLF, so cards can be joined end to end without a line of
 * one running into the next.
 */
const card = (...lines: string[]) => ['BEGIN:VCARD', ...lines, 'END:VCARD', ''].join('\r\n')
/**
 * Mixed case on purpose: the encoding is recognised only because the head of a line is upper-cased
 * first.
 */
const QP = ';CHARSET=UTF-8;encoding=Quoted-Printable:'
const sara = quotedPrintable('سارا احمدی')

const CARDS: [string, string, string][] = [
  ['N before FN', card('N:Last;First;;;', 'FN:Other Name'), 'First|Last|'],
  ['FN when N is empty', card('N:;;;;', 'FN:A  B C'), 'A|B C|'],
  ['an escaped comma', card('FN:Sara\\, nails\\;'), 'Sara,|nails\\;|'],
  ['the mobile among the numbers', card('TEL:021-8800 0000', 'TEL;CELL:+98 912 000 0000'), '||09120000000'],
  ['a landline alone', card('FN:A', 'TEL:(021) 88000000'), 'A||02188000000'],
  ['a grouped number, but no grouped name', card('item1.N:No;No', 'item1.tel;type=pref:۹۱۲۰۰۰۰۰۰۰'), '||09120000000'],
  ['folded lines', card('FN:سا', ' را اح', '\tمدی'), 'سارا|احمدی|'],
  [
    'soft breaks inside a letter',
    card(`FN${QP}${sara.slice(0, 9)}=`, `${sara.slice(9, 21)}=`, sara.slice(21), 'TEL:09120000000'),
    'سارا|احمدی|09120000000',
  ],
  ['bytes that are not UTF-8', card(`FN${QP}=D3=C7`), '=D3=C7||'],
  ['letters that were never encoded', card(`FN${QP}سارا=41`), 'سارا=41||'],
  [
    'a photo whose padding is no soft break',
    card('item2.PHOTO;ENCODING=b:AAAA', ' TEL:09129999999', ' AA==', 'TEL:09120000000'),
    '||09120000000',
  ],
  ['lower case, bare line feeds and no end', 'FN:Outside\nbegin:vcard\nfn:A\ntel:0098-912-000-0000', 'A||09120000000'],
]

test.each(CARDS)('reads %s', (_, text, contact) => {
  // Joins first name, last name and phone in the key order of the contact object, so reordering
  // those keys breaks every row.
  expect(parseVCards(text).map((read) => Object.values(read).join('|'))).toEqual([contact])
})

// Three ways to nobody: no text, properties outside a card, and a card with neither name nor
// phone.
test.each(['', 'FN:A\nTEL:09120000000', card('EMAIL:a@example.com', 'ORG:Salon')])('finds nobody in %j', (text) => {
  expect(parseVCard(text)).toBeNull()
})

// One-byte slices cut through Persian letters and CRLF pairs, which the streaming decoder and the
// line splitter must carry over.
test.each([1, 7, 4096])('a file gives the same contacts wherever slices of %i bytes cut it', async (sliceBytes) => {
  const text = CARDS.map(([, text]) => text).join('')
  const contacts = await readVCardFile(new Blob(['\ufeff', text]), sliceBytes)
  // Without the length, two equally empty results would pass.
  expect(contacts).toHaveLength(CARDS.length)
  expect(contacts).toEqual(parseVCards(text))
})
