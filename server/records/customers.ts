import { defineKind } from '../platform/store'

/** Texts that were not given are empty. `fullName` is composed for the answer, with `fullNameOf`. */
export interface Customer {
  workspaceId: string
  firstName: string
  lastName: string
  phone: string
  email: string
  /** A Jalali day. */
  birthDate: string
  notes: string
  isActive: boolean
  onlineBookingBlocked: boolean
  /** A deleted customer keeps the phone number taken. */
  deletedAt: number | null
}

export const customers = defineKind<Customer>('customer', {
  unique: ({ phone }) => phone,
  missing: ['CUSTOMER_NOT_FOUND', 'مشتری پیدا نشد.'],
})

export const NEW_CUSTOMER = {
  email: '',
  birthDate: '',
  notes: '',
  isActive: true,
  onlineBookingBlocked: false,
  deletedAt: null,
} satisfies Partial<Customer>
