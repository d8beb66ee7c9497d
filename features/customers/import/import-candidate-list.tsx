/*
 * Shows the contacts found for import as a searchable list of checkboxes, drawing a limited number
 * of rows at first. Only the search text and the row limit are kept here; candidates, marks and
 * selection come in with the offer. Ticks go out through one callback, which gets a single phone
 * from a row and all selectable matches from the select-all box.
 */
import { memo, useId, useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Checkbox } from '@/kit/forms/checkbox'
import { SearchInput } from '@/kit/forms/search-input'
import { cn } from '@/kit/foundation/cn'
import { candidateName, type ImportCandidate, searchCandidates } from './import-candidates'
import { IMPORT_COPY } from './import-copy'
import type { ImportMark, ImportOffer } from './use-import-offer'

/**
 * Both the first limit and the step of the show-more button.
 */
const ROWS_AT_A_TIME = 100

/**
 * A phone number identifies a candidate, as no two share one. Taking a list lets select-all be
 * reported as one change instead of one per row.
 */
type Select = (phones: string[], isSelected: boolean) => void

interface CandidateRowProps {
  candidate: ImportCandidate
  /**
   * Present when the number needs no import, such as that of an existing customer. The row is then
   * greyed, unticked and locked.
   */
  mark?: ImportMark
  selected: boolean
  /**
   * Puts a skeleton in place of the checkbox, so that no row can be ticked before its mark is
   * known.
   */
  checking: boolean
  disabled: boolean
  /**
   * Has to stay the same function between renders, or memo redraws all the rows at every tick.
   */
  onSelect: Select
}

// Measured with 1,000 rows shown: redrawing them all made one tick take over 100 ms.
const CandidateRow = memo(function CandidateRow({
  candidate,
  mark,
  selected,
  checking,
  disabled,
  onSelect,
}: CandidateRowProps) {
  const id = useId()
  // A mark outweighs the selection: a phone that is still in `selected` is drawn unticked once it
  // has one.
  const isLocked = disabled || mark !== undefined

  return (
    <li className="flex items-center gap-3 border-t first:border-t-0">
      {checking ? (
        <Skeleton className="size-5 shrink-0 rounded-sm" />
      ) : (
        <Checkbox
          id={id}
          checked={selected && !mark}
          disabled={isLocked}
          onCheckedChange={(checked) => onSelect([candidate.phone], checked)}
        />
      )}
      <label htmlFor={id} className={cn('flex min-w-0 flex-1 items-center gap-3 py-2', !isLocked && 'cursor-pointer')}>
        <span className="flex min-w-0 flex-1 flex-col items-start">
          <span dir="auto" className={cn('max-w-full truncate font-medium text-body', mark && 'text-ink-3')}>
            {candidateName(candidate)}
          </span>
          <span dir="ltr" className={cn('text-body-sm', mark ? 'text-ink-3' : 'text-ink-2')}>
            {toPersianDigits(candidate.phone)}
          </span>
        </span>
        {mark && <span className="shrink-0 text-caption text-ink-3">{IMPORT_COPY.marks[mark]}</span>}
      </label>
    </li>
  )
})

interface ImportCandidateListProps {
  offer: ImportOffer
  disabled: boolean
  onSelect: Select
}

export function ImportCandidateList({ offer, disabled, onSelect }: ImportCandidateListProps) {
  const { candidates, marks, selected, checking } = offer
  const selectAllId = useId()
  const [typed, setTyped] = useState('')
  const [limit, setLimit] = useState(ROWS_AT_A_TIME)

  // Only the query is trimmed. The input keeps the text as typed, or the space before a second
  // word would vanish while typing.
  const query = typed.trim()
  const matches = searchCandidates(candidates, query)
  // Taken from all matches, not just the drawn rows: with 250 matches and 100 on screen,
  // select-all covers the 250 less the marked ones. Selected phones outside the search are not
  // passed on, so they are not part of the change.
  const selectable = matches.map(({ phone }) => phone).filter((phone) => !marks.has(phone))
  // With 250 matches the button offers min(150, 100) = 100 rows, then 50 at a limit of 200. At 300
  // the result is -50, and the button is hidden.
  const nextRows = Math.min(matches.length - limit, ROWS_AT_A_TIME)

  // The select-all row is left out when nothing can be selected; `every` is true for an empty
  // list, so the box would otherwise appear ticked.
  return (
    <div className="flex flex-col gap-2">
      <SearchInput
        aria-label={IMPORT_COPY.searchLabel}
        placeholder={IMPORT_COPY.searchPlaceholder}
        value={typed}
        onChange={({ target }) => {
          setTyped(target.value)
          // A new search starts from the first rows again, so a limit raised earlier does not make
          // each keystroke draw hundreds of them.
          setLimit(ROWS_AT_A_TIME)
        }}
      />

      {selectable.length > 0 && (
        <div className="flex items-center gap-3 px-4">
          <Checkbox
            id={selectAllId}
            checked={selectable.every((phone) => selected.has(phone))}
            disabled={disabled || checking}
            onCheckedChange={(checked) => onSelect(selectable, checked)}
          />
          <label htmlFor={selectAllId} className="flex h-12 flex-1 cursor-pointer items-center">
            <span className="flex-1 font-semibold text-body">
              {query ? IMPORT_COPY.selectAllMatches : IMPORT_COPY.selectAll}
            </span>
            <span className="text-body-sm text-ink-2">{IMPORT_COPY.contactCount(selectable.length)}</span>
          </label>
        </div>
      )}

      {matches.length === 0 ? (
        <p role="status" className="wrap-anywhere px-4 py-10 text-center text-body text-ink-2">
          {IMPORT_COPY.noMatch(query)}
        </p>
      ) : (
        <ul aria-busy={checking} className="rounded-card bg-surface px-4 py-1 shadow-card">
          {matches.slice(0, limit).map((candidate) => (
            <CandidateRow
              key={candidate.phone}
              candidate={candidate}
              mark={marks.get(candidate.phone)}
              selected={selected.has(candidate.phone)}
              checking={checking}
              disabled={disabled}
              onSelect={onSelect}
            />
          ))}
        </ul>
      )}

      {nextRows > 0 && (
        <Button variant="neutral" className="mt-2 self-center" onClick={() => setLimit(limit + ROWS_AT_A_TIME)}>
          {IMPORT_COPY.showMore(nextRows)}
        </Button>
      )}
    </div>
  )
}
