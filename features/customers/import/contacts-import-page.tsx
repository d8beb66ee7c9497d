/*
 * Adds many customers at once from a phone's contacts. The contact sources pass what they find to
 * offerContacts; while there is an offer the page shows the list with its footer, and otherwise
 * the start view. The offer, its selection and the sending are all held by useImportOffer, so the
 * list, the buttons and the leave sheet work from the same state.
 */
import { useEffect, useState } from 'react'
import { track } from '@/core/telemetry/tracker'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { SendNote } from '@/kit/setup/send-note'
import { PageHeader } from '@/shell/base/page-header'
import { ImportCandidateList } from './import-candidate-list'
import { IMPORT_COPY } from './import-copy'
import { ImportFooter } from './import-footer'
import { ImportStartView } from './import-start-view'
import { detectPhoneKind, type PhoneKind } from './phone-kind'
import { SelectionLeaveSheet } from './selection-leave-sheet'
import { useContactSources } from './use-contact-sources'
import { useImportOffer } from './use-import-offer'

function ContactsImport({ workspaceId }: { workspaceId: string }) {
  const { offer, offerContacts, dropOffer, select, importCount, importing, importSelected } =
    useImportOffer(workspaceId)
  const sources = useContactSources(offerContacts)
  // Stands until detection answers, and stays when no kind is detected.
  const [phoneKind, setPhoneKind] = useState<PhoneKind>('iphone')
  useEffect(() => {
    void detectPhoneKind().then((kind) => kind && setPhoneKind(kind))
  }, [])

  // Dropping the offer brings back the start view. The error is cleared with it, or one from an
  // earlier attempt, such as a refused permission, would show there again.
  function startOver() {
    dropOffer()
    sources.clearError()
  }

  // Three selected gives افزودن 3 مشتری; with nobody selected the button has its own wording and
  // is disabled.
  const addLabel = importCount > 0 ? IMPORT_COPY.add(importCount) : IMPORT_COPY.addNobody

  // Keying the list by offer id gives a newer offer an empty search and the first rows again.
  // Adding is blocked while the numbers are still being checked, because a known customer may not
  // be marked yet. During an import the list and both buttons are locked, and the leave sheet is
  // given a count of 0.
  return (
    <div className="flex flex-col gap-4">
      <PageHeader title={IMPORT_COPY.title} />
      {offer ? (
        <>
          <p role="status" className="text-body">
            {IMPORT_COPY.found(offer.candidates.length)}
            {offer.skipped > 0 && <span className="text-ink-2">{IMPORT_COPY.skipped(offer.skipped)}</span>}
          </p>
          <ImportCandidateList key={offer.id} offer={offer} disabled={importing} onSelect={select} />
          <ImportFooter spacerClassName="h-28" className="lg:flex-row lg:items-center">
            <SendNote className="max-lg:text-center lg:flex-1">{IMPORT_COPY.noSms}</SendNote>
            {/* At the far end, where the toast that asks for a second tap does not cover the button. */}
            <div className="flex gap-2 large-text:flex-col lg:flex-row-reverse">
              <Button
                size="lg"
                className="max-lg:flex-1 max-lg:px-3"
                busy={importing}
                disabled={importCount === 0 || offer.checking}
                onClick={importSelected}
              >
                {importing ? IMPORT_COPY.adding : addLabel}
              </Button>
              <Button size="lg" variant="neutral" className="max-lg:px-5" disabled={importing} onClick={startOver}>
                {sources.canReadPhone ? IMPORT_COPY.back : IMPORT_COPY.otherFile}
              </Button>
            </div>
          </ImportFooter>
        </>
      ) : (
        <ImportStartView sources={sources} phoneKind={phoneKind} onPhoneKindChange={setPhoneKind} />
      )}
      <SelectionLeaveSheet count={importing ? 0 : importCount} />
    </div>
  )
}

export function ContactsImportPage() {
  const workspaceId = useWorkspaceId()
  // Tracked once per mount and also without a workspace, as the effect stands before that choice.
  // Switching workspace remounts only the inner part, so it does not count as another opening.
  useEffect(() => {
    track('contacts_import_opened')
  }, [])

  // The marks are one business's: another starts afresh.
  return workspaceId ? <ContactsImport key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />
}
