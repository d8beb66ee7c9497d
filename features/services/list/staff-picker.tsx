/*
 * Renders workspace members as toggle buttons, with a search box once the list is long enough. The
 * search text is the one piece of state held here; the selection belongs to the caller, which is
 * given a member id through `onToggle` and passes the new `selectedIds` back. Typing narrows the
 * rows on the next render, and an empty result shows one of two messages, depending on whether
 * there is a query.
 */
import { Check, Search, Users } from 'lucide-react'
import { useState } from 'react'
import { containsWords } from '@/core/contains-words'
import { toEnglishDigits, toPersianDigits } from '@/core/digits'
import { MemberAvatar } from '@/features/team/member-avatar'
import { ownNameOf, type WorkspaceMember, workspaceMemberName } from '@/features/team/workspace-member'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { SearchInput } from '@/kit/forms/search-input'
import { cn } from '@/kit/foundation/cn'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SERVICE_STAFF_COPY } from '../services-copy'

/**
 * With 6 members there is no search box; with 7 there is.
 */
const SEARCH_FROM_MEMBERS = 7

/**
 * The name matcher is built once per query and then reused for each member. The query's digits are
 * turned to English ones before the phone comparison, so ۰۹۱۲ finds a phone stored as 0912.
 */
function matcherOf(query: string) {
  const matchesName = containsWords(query)
  return (member: WorkspaceMember) =>
    matchesName(ownNameOf(member) ?? '') || (member.phone ?? '').includes(toEnglishDigits(query))
}

interface StaffPickerProps {
  members: WorkspaceMember[]
  selectedIds: string[]
  disabled: boolean
  /**
   * Called both for choosing and for taking out; the caller works out which of the two it is.
   */
  onToggle: (memberId: string) => void
}

export function StaffPicker({ members, selectedIds, disabled, onToggle }: StaffPickerProps) {
  const [search, setSearch] = useState('')
  // Trimmed, so that a search of spaces counts as no query, here and in the choice of the empty
  // message.
  const query = search.trim()
  // Filtering leaves the selection alone: a chosen member who does not match is hidden but stays
  // chosen.
  const shown = members.filter(matcherOf(query))

  return (
    <div className="flex flex-col gap-3">
      {members.length >= SEARCH_FROM_MEMBERS && (
        <SearchInput
          aria-label={SERVICE_STAFF_COPY.search}
          placeholder={SERVICE_STAFF_COPY.searchPlaceholder}
          value={search}
          onChange={(event) => setSearch(event.target.value)}
        />
      )}
      <ListGroup>
        {shown.map((member) => {
          const isSelected = selectedIds.includes(member.id)
          return (
            <ListRow
              key={member.id}
              asChild
              chevron={false}
              dividerInset="avatar"
              leading={<MemberAvatar member={member} />}
              title={<bdi>{workspaceMemberName(member)}</bdi>}
              description={member.phone && <span dir="ltr">{toPersianDigits(member.phone)}</span>}
              trailing={<Tick isSelected={isSelected} />}
              disabled={disabled}
              onClick={() => onToggle(member.id)}
            >
              <button type="button" aria-pressed={isSelected} />
            </ListRow>
          )
        })}
      </ListGroup>
      {shown.length === 0 && (
        <AppEmptyState
          size="compact"
          icon={query ? Search : Users}
          title={query ? SERVICE_STAFF_COPY.noMatchTitle(query) : SERVICE_STAFF_COPY.emptyTitle}
          description={query ? SERVICE_STAFF_COPY.noMatchBody : SERVICE_STAFF_COPY.emptyBody}
        />
      )}
    </div>
  )
}

/**
 * A drawing for the eye alone. Screen readers get the same state from `aria-pressed` on the row's
 * button.
 */
function Tick({ isSelected }: { isSelected: boolean }) {
  return (
    <span
      aria-hidden
      className={cn(
        'flex size-6 items-center justify-center rounded-md border-[1.5px] transition duration-fast',
        isSelected ? 'border-transparent bg-action text-on-action' : 'border-line-control',
      )}
    >
      {isSelected && <Check className="size-4" />}
    </span>
  )
}
