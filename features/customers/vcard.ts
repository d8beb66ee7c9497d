import { isMobileNumber, normalizeMobile } from '@/core/phone'

/** At least one of the three is filled. The phone may be a landline. */
export interface VCardContact {
  firstName: string
  lastName: string
  phone: string
}

interface Card {
  firstName: string
  lastName: string
  fullName: string
  phones: string[]
}

/** Takes its input piece by piece, so that no step needs the whole text. */
interface Step {
  take(piece: string): void
  end(): void
}

/** About 10 ms of work; a whole megabyte at a time made the page stutter. */
const FILE_SLICE_BYTES = 256 * 1024

const strictUtf8 = new TextDecoder('utf-8', { fatal: true })

/** The name and the parameters of a line; empty for a line without a value. */
const headOf = (line: string) => line.slice(0, Math.max(line.indexOf(':'), 0)).toUpperCase()

const isQuotedPrintable = (line: string) => headOf(line).includes('ENCODING=QUOTED-PRINTABLE')

/** A value that is not UTF-8 stays as it was written: better unreadable than wrong. */
function decodeQuotedPrintable(value: string) {
  const latin = value.replace(/=([\da-f]{2})/gi, (_, hex: string) => String.fromCharCode(Number.parseInt(hex, 16)))
  if (/[\u0100-\uffff]/.test(latin)) return value
  try {
    return strictUtf8.decode(Uint8Array.from(latin, (character) => character.charCodeAt(0)))
  } catch {
    return value
  }
}

function readValue(line: string) {
  const value = line.slice(line.indexOf(':') + 1).trim()
  return isQuotedPrintable(line) ? decodeQuotedPrintable(value) : value.replaceAll('\\,', ',')
}

/** The values of other properties, photos above all, are never looked at. */
function readProperty(card: Card, line: string) {
  const [name = ''] = headOf(line).split(';', 1)
  if (name === 'N') {
    const [lastName = '', firstName = ''] = readValue(line).split(';')
    card.firstName = firstName.trim()
    card.lastName = lastName.trim()
  } else if (name === 'FN') {
    card.fullName = readValue(line)
  } else if (name === 'TEL' || name.endsWith('.TEL')) {
    card.phones.push(normalizeMobile(readValue(line)))
  }
}

function contactOf({ firstName, lastName, fullName, phones }: Card): VCardContact | null {
  const phone = phones.find(isMobileNumber) ?? phones[0] ?? ''
  if (firstName || lastName) return { firstName, lastName, phone }
  const [firstWord = '', ...otherWords] = fullName.trim().split(/\s+/)
  return firstWord || phone ? { firstName: firstWord, lastName: otherWords.join(' '), phone } : null
}

function splitLines(next: Step): Step {
  let unfinished = ''
  return {
    take(text) {
      let start = 0
      for (let end = text.indexOf('\n'); end >= 0; end = text.indexOf('\n', start)) {
        const line = unfinished + text.slice(start, end)
        next.take(line.endsWith('\r') ? line.slice(0, -1) : line)
        unfinished = ''
        start = end + 1
      }
      unfinished += text.slice(start)
    },
    end() {
      next.take(unfinished)
      next.end()
    },
  }
}

/** A line that begins with a space or a tab continues the one before it. */
function unfoldLines(next: Step): Step {
  let held = ''
  return {
    take(line) {
      if (line[0] === ' ' || line[0] === '\t') {
        held += line.slice(1)
      } else {
        next.take(held)
        held = line
      }
    },
    end() {
      next.take(held)
      next.end()
    },
  }
}

/** In quoted-printable a closing "=" continues the line. Base64 ends with the same sign and continues nothing. */
function joinSoftBreaks(next: Step): Step {
  let held = ''
  return {
    take(line) {
      if (line.endsWith('=') && (held || isQuotedPrintable(line))) {
        held += line.slice(0, -1)
      } else {
        next.take(held + line)
        held = ''
      }
    },
    end() {
      next.take(held)
      next.end()
    },
  }
}

function collectCards(contacts: VCardContact[]): Step {
  let card: Card | null = null
  const finishCard = () => {
    const contact = card && contactOf(card)
    if (contact) contacts.push(contact)
    card = null
  }
  return {
    take(line) {
      const opening = line.slice(0, 11).toUpperCase()
      if (opening === 'BEGIN:VCARD') {
        finishCard()
        card = { firstName: '', lastName: '', fullName: '', phones: [] }
      } else if (opening.startsWith('END:VCARD')) {
        finishCard()
      } else if (card) {
        readProperty(card, line)
      }
    },
    end: finishCard,
  }
}

const readerInto = (contacts: VCardContact[]) => splitLines(unfoldLines(joinSoftBreaks(collectCards(contacts))))

export function parseVCards(text: string): VCardContact[] {
  const contacts: VCardContact[] = []
  const reader = readerInto(contacts)
  reader.take(text)
  reader.end()
  return contacts
}

export const parseVCard = (text: string): VCardContact | null => parseVCards(text)[0] ?? null

/** `parseVCards` for a file. An address book with photos is tens of megabytes: the page runs on between the slices. */
export async function readVCardFile(file: Blob, sliceBytes = FILE_SLICE_BYTES): Promise<VCardContact[]> {
  const contacts: VCardContact[] = []
  const reader = readerInto(contacts)
  const decoder = new TextDecoder()
  for (let start = 0; start < file.size; start += sliceBytes) {
    const bytes = await file.slice(start, start + sliceBytes).arrayBuffer()
    reader.take(decoder.decode(bytes, { stream: start + sliceBytes < file.size }))
  }
  reader.end()
  return contacts
}
