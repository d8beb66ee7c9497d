/*
 * Renders the first step of the import, before any contacts are listed. Where the phone's address
 * book can be read, the main button reads it and a link offers a file instead; elsewhere the main
 * button picks a file, with a guide to exporting one above it. All reading and its state live in
 * `sources`; this view only starts a read and shows its progress or error.
 */
import { BookUser, CircleAlert } from 'lucide-react'
import { useRef } from 'react'
import { openContactsPermissionSettings } from '@/device/phone-contacts'
import { Button } from '@/kit/actions/button'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { ContactsExportGuide } from './contacts-export-guide'
import { IMPORT_COPY } from './import-copy'
import { ImportFooter } from './import-footer'
import type { PhoneKind } from './phone-kind'
import type { ContactSources } from './use-contact-sources'

/**
 * Keyed by the values of `reading`, so the busy button names the source being read even when the
 * file was picked through the secondary link.
 */
const READING_LABELS = { file: IMPORT_COPY.readingFile, phone: IMPORT_COPY.readingPhone }

interface ImportStartViewProps {
  sources: ContactSources
  /**
   * Matters only where the address book cannot be read, since the export guide is the one place
   * that uses it.
   */
  phoneKind: PhoneKind
  onPhoneKindChange: (kind: PhoneKind) => void
}

export function ImportStartView({ sources, phoneKind, onPhoneKindChange }: ImportStartViewProps) {
  const { reading, error, canReadPhone, permissionDenied, readFile, readPhone } = sources
  const fileInput = useRef<HTMLInputElement>(null)
  // Both the main button and the link go through the one hidden input, whose `onPick` hands the
  // file to `readFile`.
  const pickFile = () => fileInput.current?.click()
  // Must follow the same condition as the main button's `onClick`, or the label would promise a
  // different source from the one that opens.
  const idleLabel = canReadPhone ? IMPORT_COPY.readPhone : IMPORT_COPY.pickFile

  return (
    <>
      <HiddenFileInput ref={fileInput} hidden accept=".vcf,text/vcard,text/x-vcard,text/directory" onPick={readFile} />

      {canReadPhone ? (
        <div className="flex flex-col items-center gap-3 rounded-card bg-surface px-5 pt-8 pb-4 text-center shadow-card">
          <span className="grid size-12 place-items-center rounded-full bg-customers-soft text-customers-ink">
            <BookUser aria-hidden />
          </span>
          <p className="font-medium text-body">{IMPORT_COPY.phoneIntro}</p>
          <p className="text-caption text-ink-2">{IMPORT_COPY.phonePrivacy}</p>
          <Button variant="link" className="min-h-11" disabled={reading !== null} onClick={pickFile}>
            {IMPORT_COPY.pickFile}
          </Button>
        </div>
      ) : (
        <>
          <p className="text-body">{IMPORT_COPY.fileIntro}</p>
          <ContactsExportGuide kind={phoneKind} onKindChange={onPhoneKindChange} />
          <p className="text-caption text-ink-2">{IMPORT_COPY.filePrivacy}</p>
        </>
      )}

      <ImportFooter spacerClassName={canReadPhone ? 'h-44' : 'h-28'}>
        {error && (
          <p role="alert" className="flex gap-2 text-body-sm text-danger">
            <CircleAlert aria-hidden className="mt-1 size-4 shrink-0" />
            {error}
          </p>
        )}
        <div className="flex flex-col gap-2 lg:flex-row">
          <Button size="lg" busy={reading !== null} onClick={canReadPhone ? readPhone : pickFile}>
            {reading ? READING_LABELS[reading] : idleLabel}
          </Button>
          {canReadPhone && permissionDenied && (
            <Button size="lg" variant="neutral" onClick={openContactsPermissionSettings}>
              {IMPORT_COPY.openSettings}
            </Button>
          )}
        </div>
      </ImportFooter>
    </>
  )
}
