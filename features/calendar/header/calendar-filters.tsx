/*
 * Fits the calendar's two filters, by appointment status and by staff member, to the shared filter
 * sheet. Each maps its choices to values and labels and passes the selection straight through.
 * Neither holds state: the selection comes in from the caller, and a change goes back out through
 * the caller's setter.
 */
import { toPersianDigits } from '@/core/digits'
import { type AppointmentStatus, getStatusLabel } from '../appointment-status'
import type { CalendarStaffFilter } from '../loading/use-calendar-staff-filter'
import { DEFAULT_VISIBLE_STATUSES, FILTERABLE_STATUSES } from '../loading/view-preferences'
import { FilterSheet } from './filter-sheet'
import { FILTER_COPY } from './header-copy'

/**
 * Built once when the module loads, as neither the statuses nor their labels depend on props.
 */
const STATUS_OPTIONS = FILTERABLE_STATUSES.map((value) => ({ value, label: getStatusLabel(value) }))

const countOf = (selected: string[]) => `(${toPersianDigits(String(selected.length))})`

interface StatusFilterProps {
  statuses: AppointmentStatus[]
  onChange: (statuses: AppointmentStatus[]) => void
}

export function StatusFilter({ statuses, onChange }: StatusFilterProps) {
  return (
    <FilterSheet
      label={FILTER_COPY.status}
      options={STATUS_OPTIONS}
      selectedValues={statuses}
      onSelectedValuesChange={onChange}
      defaultValues={DEFAULT_VISIBLE_STATUSES}
      summaryFormatter={countOf}
    />
  )
}

/**
 * Members are told apart by id, so two of the same name stay separate choices.
 */
export function StaffFilter({ filter }: { filter: CalendarStaffFilter }) {
  return (
    <FilterSheet
      label={FILTER_COPY.staff}
      options={filter.members.map(({ id, name, colorSlot }) => ({
        value: id,
        label: id === filter.viewerId ? FILTER_COPY.viewer(name) : name,
        colorSlot,
      }))}
      selectedValues={filter.selection}
      onSelectedValuesChange={filter.setSelection}
      defaultValues={filter.defaultSelection}
      summaryFormatter={countOf}
    />
  )
}
