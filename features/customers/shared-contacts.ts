import { onSignOut } from '@/core/session/sign-out'
import type { VCardContact } from './vcard'

/** Fired on the window once contacts that another app shared wait in one of the two slots. */
export const SHARED_CONTACT_EVENT = 'vorla:shared-contact'

let pendingContact: VCardContact | null = null
let pendingContacts: VCardContact[] | null = null

onSignOut(() => {
  pendingContact = null
  pendingContacts = null
})

/** For the new-customer form. */
export function setPendingSharedContact(contact: VCardContact) {
  pendingContact = contact
}

export function takePendingSharedContact() {
  const contact = pendingContact
  pendingContact = null
  return contact
}

/** For the import screen. */
export function setPendingSharedContacts(contacts: VCardContact[]) {
  pendingContacts = contacts
}

export function takePendingSharedContacts() {
  const contacts = pendingContacts
  pendingContacts = null
  return contacts
}
