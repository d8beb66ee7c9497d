import { AppError } from '../errors/app-error'
import { isRecord } from '../is-record'
import type { Pagination } from './envelope'

/** Null for anything but a text with something in it. */
export const readText = (value: unknown) => (typeof value === 'string' && value.trim() ? value : null)

/**
 * An address that the browser may be sent to. Null for any scheme but the web's two, since a "javascript:" address would
 * run in the panel.
 */
export function readWebAddress(value: unknown): string | null {
  const address = readText(value)
  try {
    return address && ['https:', 'http:'].includes(new URL(address, location.href).protocol) ? address : null
  } catch {
    return null
  }
}

/** No fields for anything but an object. */
export const readFields = (value: unknown) => (isRecord(value) ? value : {})

/** No items for anything but a list. The items themselves are taken on trust. */
export function readList<Item = unknown>(value: readonly Item[] | null | undefined): Item[]
export function readList<Item = unknown>(value: unknown): Item[]
export function readList(value: unknown) {
  return Array.isArray(value) ? value : []
}

/** An answer without the record that was asked for is a failure, whatever its status. `whenMissing` is Persian. */
export function required<Value>(value: Value | null | undefined, whenMissing: string): Value {
  if (!value) throw new AppError(whenMissing)
  return value
}

export interface Page<Item> {
  items: Item[]
  pagination: Required<Pagination>
}

/** Undefined for anything but a finite number, also for a numeric text. */
export const readCount = (value: unknown) => (typeof value === 'number' && Number.isFinite(value) ? value : undefined)

/**
 * One page of a list. The server names the number of pages `pages` or `totalPages`; both are filled in here, and
 * what it left out comes from `asked`. A malformed list is an empty page of no pages.
 */
export function readPage<Item>(list: unknown, paging: unknown, asked: { page?: number; limit: number }): Page<Item> {
  const sent = readFields(Array.isArray(list) ? paging : undefined)
  const totalPages = readCount(sent.totalPages) ?? readCount(sent.pages) ?? 0
  return {
    items: readList<Item>(list),
    pagination: {
      total: readCount(sent.total) ?? 0,
      page: readCount(sent.page) ?? asked.page ?? 1,
      limit: readCount(sent.limit) ?? asked.limit,
      pages: readCount(sent.pages) ?? totalPages,
      totalPages,
    },
  }
}
