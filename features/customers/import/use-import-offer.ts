/*
 * Keeps the list of contacts on offer, from the moment a source delivers them until they are sent.
 * A new offer appears at once without marks, and the server's check fills those in later. Marks
 * and selection are both keyed by phone, and the people to import are derived from them on every
 * render. Each offer has its own id, so late answers reach only the list they were asked for.
 */
import { useCallback, useEffect, useRef, useState } from 'react'
import { useRouter } from '@/core/router'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import type { ImportCheck } from '../customers-api'
import type { VCardContact } from '../vcard'
import { type ImportCandidate, toImportCandidates } from './import-candidates'
import { sendImport, takenAmong } from './send-import'

export type ImportMark = keyof ImportCheck

/** The contacts on screen, with what the server and the user have said about them. Both go by phone. */
export interface ImportOffer {
  id: number
  candidates: ImportCandidate[]
  skipped: number
  checking: boolean
  marks: ReadonlyMap<string, ImportMark>
  selected: ReadonlySet<string>
}

/**
 * Builds a new map, since React skips a state update that returns the same object. A phone in both
 * lists ends up as deleted, because that loop runs last.
 */
function withMarks(offer: ImportOffer, { existing, deleted }: ImportCheck): ImportOffer {
  const marks = new Map(offer.marks)
  for (const phone of existing) marks.set(phone, 'existing')
  for (const phone of deleted) marks.set(phone, 'deleted')
  return { ...offer, marks }
}

function withSelection(offer: ImportOffer, phones: string[], isSelected: boolean): ImportOffer {
  const selected = new Set(offer.selected)
  for (const phone of phones) {
    if (isSelected) selected.add(phone)
    else selected.delete(phone)
  }
  return { ...offer, selected }
}

export function useImportOffer(workspaceId: string) {
  const router = useRouter()
  const [offer, setOffer] = useState<ImportOffer | null>(null)
  const [importing, setImporting] = useState(false)
  const newestOfferId = useRef(0)
  const isOnScreen = useRef(true)
  useEffect(() => {
    // Set again on mount because Strict Mode runs the cleanup once and then the effect anew;
    // without this the ref would stay false.
    isOnScreen.current = true
    return () => {
      isOnScreen.current = false
    }
  }, [])

  /** An answer about a list that has since been replaced changes nothing. */
  const change = (id: number, changed: (offer: ImportOffer) => ImportOffer) =>
    setOffer((shown) => (shown?.id === id ? changed(shown) : shown))

  /** False when nobody among the contacts can be imported. */
  function offerContacts(contacts: VCardContact[]) {
    const { candidates, skipped } = toImportCandidates(contacts)
    // Also false once the page is gone, so a slow read cannot start a server check for a list
    // nobody sees.
    if (candidates.length === 0 || !isOnScreen.current) return false
    const id = ++newestOfferId.current
    setOffer({ id, candidates, skipped, checking: true, marks: new Map(), selected: new Set() })
    window.scrollTo(0, 0)
    const phones = candidates.map(({ phone }) => phone)
    void takenAmong(workspaceId, phones).then((taken) =>
      change(id, (shown) => ({ ...withMarks(shown, taken), checking: false })),
    )
    return true
  }

  const select = useCallback((phones: string[], isSelected: boolean) => {
    setOffer((shown) => shown && withSelection(shown, phones, isSelected))
  }, [])

  // A phone that is marked after it was selected drops out here, though it stays in `selected`.
  const toImport = offer?.candidates.filter(({ phone }) => offer.selected.has(phone) && !offer.marks.has(phone)) ?? []

  async function importSelected() {
    if (!offer || toImport.length === 0) return
    setImporting(true)
    // Each finished batch is marked and deselected. If 100 of 120 people went through before a
    // failure, the other 20 stay selected and the next press sends just those.
    const isComplete = await sendImport(workspaceId, toImport, (phones, taken) =>
      change(offer.id, (shown) => withSelection(withMarks(shown, taken), phones, false)),
    )
    setImporting(false)
    // Whoever has moved on meanwhile, to another page or to contacts shared since, stays there.
    if (isComplete && isOnScreen.current && offer.id === newestOfferId.current) {
      afterSheetClosed(() => router.push('/customers/'))
    }
  }

  return {
    offer,
    offerContacts,
    dropOffer: () => setOffer(null),
    select,
    importCount: toImport.length,
    importing,
    importSelected,
  }
}
