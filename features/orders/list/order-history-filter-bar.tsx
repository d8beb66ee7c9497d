/*
 * Offers search, a range of days and a stage for narrowing the order history. The filters belong
 * to the caller: a control sends back a full copy with its own part replaced. Kept locally are
 * whether the range panel is open and the search text that has not been sent yet.
 */
import { CalendarRange } from 'lucide-react'
import { useEffect, useEffectEvent, useId, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { SearchInput } from '@/kit/forms/search-input'
import { FilterChips } from '@/kit/stats/filter-chips'
import { DayRangePanel } from './day-range-panel'
import { HISTORY_FILTER_COPY as COPY } from './list-copy'
import { hasDayRange, type OrderHistoryFilters } from './orders-list-params'
import { ORDER_HISTORY_STAGES } from './orders-tabs'

const SEARCH_DELAY_MS = 400

interface OrderHistoryFilterBarProps {
  filters: OrderHistoryFilters
  onChange: (filters: OrderHistoryFilters) => void
}

export function OrderHistoryFilterBar({ filters, onChange }: OrderHistoryFilterBarProps) {
  const panelId = useId()
  // A range present at first opens the panel; later changes to the filters leave it as it is.
  // Closing unmounts the panel, so a reversed range left in it is dropped.
  const [isRangeOpen, setRangeOpen] = useState(hasDayRange(filters))

  return (
    <div className="flex flex-col gap-3">
      <div className="flex items-center gap-2">
        <SearchBox query={filters.q} onSearch={(q) => onChange({ ...filters, q })} />
        <Button
          type="button"
          variant={hasDayRange(filters) ? 'tonal' : 'neutral'}
          aria-label={COPY.range}
          aria-expanded={isRangeOpen}
          aria-controls={isRangeOpen ? panelId : undefined}
          onClick={() => setRangeOpen(!isRangeOpen)}
        >
          <CalendarRange data-icon="inline-start" aria-hidden />
          {COPY.date}
        </Button>
      </div>
      <FilterChips
        label={COPY.stage}
        options={ORDER_HISTORY_STAGES}
        value={filters.stage}
        onChange={(stage) => onChange({ ...filters, stage })}
      />
      {isRangeOpen && (
        <DayRangePanel id={panelId} range={filters} onChange={({ from, to }) => onChange({ ...filters, from, to })} />
      )}
    </div>
  )
}

function SearchBox({ query, onSearch }: { query: string; onSearch: (query: string) => void }) {
  const [text, setText] = useState(query)
  const [followed, setFollowed] = useState(query)
  // When a search for "Sara" comes back while the box holds "Sara ", the trimmed text matches and
  // the space stays. A query cleared from outside empties the box.
  if (query !== followed) {
    setFollowed(query)
    // The space after a first name is about to be followed by the last name.
    if (text.trim() !== query) setText(query)
  }

  // The timer calls the newest onSearch, which carries the current filters. As a dependency, that
  // inline function would restart the wait on every render.
  const search = useEffectEvent(onSearch)
  useEffect(() => {
    if (text.trim() === query) return
    // Typing again within 400 ms cancels this timer through the cleanup, as does unmounting.
    const timer = setTimeout(() => search(text.trim()), SEARCH_DELAY_MS)
    return () => clearTimeout(timer)
  }, [text, query])

  return (
    <SearchInput
      aria-label={COPY.search}
      placeholder={COPY.searchPlaceholder}
      value={text}
      onChange={(event) => setText(event.target.value)}
    />
  )
}
