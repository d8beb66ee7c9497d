/*
 * Gathers contacts from three sources and passes them to `offerContacts`, whose false answer
 * becomes an error message fitting the source. Phone contacts arrive as text and go through the
 * same vCard reader as a picked file. `reading` and `error` are shared by the two reads the user
 * starts, while shared contacts touch only `error`.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { logger } from '@/core/logger'
import { track } from '@/core/telemetry/tracker'
import { contactsPermission, readPhoneContacts } from '@/device/phone-contacts'
import { SHARED_CONTACT_EVENT, takePendingSharedContacts } from '../shared-contacts'
import { readVCardFile, type VCardContact } from '../vcard'
import { READING_FAILURE_COPY } from './import-copy'

const MEGABYTE = 1024 * 1024
const LARGEST_FILE_MEGABYTES = 50

export type ContactSources = ReturnType<typeof useContactSources>

/** The three ways in: a file, the phone's address book, and contacts that another app shared. */
export function useContactSources(offerContacts: (contacts: VCardContact[]) => boolean) {
  const [reading, setReading] = useState<'file' | 'phone' | null>(null)
  const [error, setError] = useState<string | null>(null)
  const [canReadPhone, setCanReadPhone] = useState(false)
  const [permissionDenied, setPermissionDenied] = useState(false)

  useEffect(() => {
    // A null permission means there is no address book to read here; any other answer, even a
    // refusal, still offers the phone button.
    void contactsPermission().then((permission) => setCanReadPhone(permission !== null))
  }, [])

  const offerShared = useEffectEvent(() => {
    const shared = takePendingSharedContacts()
    if (shared) setError(offerContacts(shared) ? null : READING_FAILURE_COPY.nobodyShared)
  })
  useEffect(() => {
    const onShared = () => offerShared()
    // Contacts may have been shared before this hook mounted, so the pending ones are taken once
    // now and later ones on the event.
    onShared()
    window.addEventListener(SHARED_CONTACT_EVENT, onShared)
    return () => window.removeEventListener(SHARED_CONTACT_EVENT, onShared)
  }, [])

  async function readFile(file: File) {
    // Rounding up makes the limit exact: 50 MB passes, while one byte more counts as 51 and is
    // refused before anything is read.
    const megabytes = Math.ceil(file.size / MEGABYTE)
    if (megabytes > LARGEST_FILE_MEGABYTES) {
      return setError(READING_FAILURE_COPY.fileTooLarge(megabytes, LARGEST_FILE_MEGABYTES))
    }
    setReading('file')
    setError(null)
    try {
      const contacts = await readVCardFile(file)
      if (contacts.length === 0) setError(READING_FAILURE_COPY.notContacts)
      else if (!offerContacts(contacts)) setError(READING_FAILURE_COPY.nobodyInFile)
    } catch (failure) {
      logger.error(failure, { context: 'contactsImport.read' })
      setError(READING_FAILURE_COPY.fileUnreadable)
    }
    setReading(null)
  }

  async function readPhone() {
    setReading('phone')
    setError(null)
    try {
      const text = await readPhoneContacts()
      // Null text means access was refused. A later successful read sets this back to false, which
      // hides the settings button.
      setPermissionDenied(text === null)
      if (text === null) setError(READING_FAILURE_COPY.noPermission)
      else if (offerContacts(await readVCardFile(new Blob([text])))) track('contacts_import_direct')
      else setError(READING_FAILURE_COPY.nobodyInPhone)
    } catch (failure) {
      logger.error(failure, { context: 'contactsImport.readPhone' })
      setError(READING_FAILURE_COPY.phoneUnreadable)
    }
    setReading(null)
  }

  return { reading, error, clearError: () => setError(null), canReadPhone, permissionDenied, readFile, readPhone }
}
