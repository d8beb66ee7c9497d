/*
 * Edits one row of the services being booked. The row's values live in the form context and are
 * changed through `changeRow`; the only state here is whether the editor was opened. Choosing a
 * service fills the row with that service's defaults, after which a card sums it up or the editor
 * takes its place. Edits come up from `RowEditor` as partial changes, pass through `edit`, and
 * return as a new `row` on the next render.
 */
import { Clock, Trash2, UserRound } from 'lucide-react'
import { useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import type { FieldErrors } from 'react-hook-form'
import { serviceStaffOptions } from '@/features/services/service-staff-options'
import { useOwnStaffId } from '@/features/services/use-own-staff-id'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { Button } from '@/kit/actions/button'
import { LabelledField } from '@/kit/forms/labelled-field'
import { PriceInputField } from '@/kit/forms/price-input'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { Textarea } from '@/kit/forms/textarea'
import { useAppointmentFormContext } from './appointment-form-context'
import type { ServiceRow } from './appointment-schema'
import { BookedServiceCard } from './booked-service-card'
import { SERVICE_STEP_COPY as COPY } from './booking-copy'
import { DURATION_OPTIONS, EMPTY_ROW, getDurationLabel, rowOfService } from './booking-draft'

/** The select takes an empty value for "nothing chosen". */
const ANY_STAFF = 'any'

/** One service of the visit: its select, and under it a card or, where something is to be set, the editor. */
export function ServiceRowFields({ index, onRemove }: { index: number; onRemove?: () => void }) {
  const { services, availableServices, watchedServices, changeRow, errors } = useAppointmentFormContext()
  // The empty row stands in where the watched values have no entry at this index, so the reads
  // below need no checks.
  const row = watchedServices[index] ?? EMPTY_ROW
  const rowErrors: FieldErrors<ServiceRow> = errors.services?.[index] ?? {}
  // Looked up among all services, while the select lists the available ones only. A row can thus
  // still find its service for the card when the select no longer offers it.
  const service = services.find(({ id }) => id === row.serviceId)
  const isOffered = availableServices.some(({ id }) => id === row.serviceId)
  const staff = serviceStaffOptions(service, useWorkspaceMembers().activeMembers)
  const ownStaffId = useOwnStaffId()

  const editor = useRef<HTMLDivElement>(null)
  // Nothing here sets this back to false, so an opened editor stays open for as long as the row is
  // mounted, even when another service is chosen.
  const [isOpened, setIsOpened] = useState(false)
  // The service's error belongs to the select, which is always visible. The others concern fields
  // inside the editor, so they have to open it or their messages would go unseen. A price of 0
  // opens it too, as `rowOfService` writes for a service priced in person.
  const { serviceId: serviceError, ...editorErrors } = rowErrors
  // The errors of a row that had no service yet linger for a moment after one is chosen.
  const isEditing = isOpened || row.price === 0 || (!serviceError && Object.keys(editorErrors).length > 0)

  // Replaces staff, price and duration with the new service's defaults, so earlier edits to these
  // are lost; notes are not among the values sent. An id that is not in the list changes nothing.
  function chooseService(serviceId: string) {
    const chosen = services.find(({ id }) => id === serviceId)
    if (chosen) changeRow(index, rowOfService(chosen, ownStaffId))
  }

  function openEditor() {
    // The editor has to be in the DOM before it can take the focus. With an ordinary state update
    // `editor.current` would still be null here, and the optional call would silently do nothing.
    flushSync(() => setIsOpened(true))
    // Not the price: a phone's keyboard would cover the other fields.
    editor.current?.focus({ preventScroll: true })
  }

  // Expects only the fields that changed.
  function edit(changes: Partial<ServiceRow>) {
    // An editor that opened by itself must not close at the first digit of the price.
    setIsOpened(true)
    changeRow(index, changes)
  }

  // One button serves three places, of which exactly one is drawn: beside the select while no
  // service is chosen, on the card, or in the corner of the editor. Without `onRemove` it appears
  // in none of them.
  const removeButton = onRemove && (
    <Button type="button" variant="ghost" size="icon-sm" aria-label={COPY.remove} onClick={onRemove}>
      <Trash2 className="text-ink-2" />
    </Button>
  )

  // The editor's wrapper has a `tabIndex` of -1 so that `openEditor` can focus it from code
  // without adding a stop to the Tab order.
  return (
    <div className="flex flex-col gap-3">
      <LabelledField label={COPY.service} error={serviceError?.message}>
        {(link) => (
          <div className="flex items-center gap-2">
            {/* One that was removed meanwhile has no name here, and its id would be drawn. */}
            <Select value={isOffered ? row.serviceId : ''} onValueChange={chooseService}>
              <SelectTrigger {...link} data-service-select>
                <SelectValue placeholder={COPY.servicePlaceholder} />
              </SelectTrigger>
              <SelectContent>
                {availableServices.map(({ id, name }) => (
                  <SelectItem key={id} value={id}>
                    {name}
                  </SelectItem>
                ))}
              </SelectContent>
            </Select>
            {!row.serviceId && removeButton}
          </div>
        )}
      </LabelledField>

      {row.serviceId && !isEditing && (
        <BookedServiceCard
          service={service}
          price={row.price}
          details={[
            { icon: Clock, text: getDurationLabel(row.duration) },
            { icon: UserRound, text: staff.find(({ id }) => id === row.staffId)?.name ?? COPY.anyStaff },
          ]}
          trailing={
            <span className="mt-1 flex items-center justify-between">
              <Button type="button" variant="tonal" size="sm" onClick={openEditor}>
                {COPY.change}
              </Button>
              {removeButton}
            </span>
          }
        />
      )}

      {row.serviceId && isEditing && (
        <div
          ref={editor}
          tabIndex={-1}
          className="relative grid gap-4 rounded-lg border bg-surface p-4 outline-none sm:grid-cols-2"
        >
          <RowEditor row={row} errors={editorErrors} staff={staff} onChange={edit} />
          <div className="absolute end-2 top-1.5">{removeButton}</div>
        </div>
      )}
    </div>
  )
}

/**
 * The errors arrive without the one for the service, which is shown at the select above.
 */
interface RowEditorProps {
  row: ServiceRow
  errors: FieldErrors<ServiceRow>
  staff: { id: string; name: string }[]
  onChange: (changes: Partial<ServiceRow>) => void
}

/**
 * The row's own duration joins the usual 15 to 270 minutes: 50 is listed between 45 and 60, while
 * 45 is not listed twice. A duration of 0 is filtered out and leaves the placeholder showing.
 */
function RowEditor({ row, errors, staff, onChange }: RowEditorProps) {
  // A service may last a time of its own, between or beyond the usual ones.
  const durations = [...new Set([...DURATION_OPTIONS, row.duration])].filter(Boolean).sort((a, b) => a - b)
  // Empty values are translated on the way in and out. A price or duration of 0 is shown as an
  // empty field, the select's text is turned back into a number, and an empty `staffId` appears as
  // `ANY_STAFF`, which is stored as an empty string again. The staff select is left out when there
  // is no real choice, that is with one colleague or none.
  return (
    <>
      <PriceInputField
        label={COPY.price}
        value={row.price || ''}
        error={errors.price?.message}
        onChange={({ target }) => onChange({ price: target.value })}
      />
      <LabelledField label={COPY.duration} error={errors.duration?.message}>
        {(link) => (
          <Select value={String(row.duration || '')} onValueChange={(value) => onChange({ duration: Number(value) })}>
            <SelectTrigger {...link}>
              <SelectValue placeholder={COPY.durationPlaceholder} />
            </SelectTrigger>
            <SelectContent>
              {durations.map((minutes) => (
                <SelectItem key={minutes} value={String(minutes)}>
                  {getDurationLabel(minutes)}
                </SelectItem>
              ))}
            </SelectContent>
          </Select>
        )}
      </LabelledField>
      {staff.length > 1 && (
        <LabelledField label={COPY.staff} help={!row.staffId && COPY.anyStaffHint} className="sm:col-span-2">
          {(link) => (
            <Select
              value={row.staffId || ANY_STAFF}
              onValueChange={(id) => onChange({ staffId: id === ANY_STAFF ? '' : id })}
            >
              <SelectTrigger {...link}>
                <SelectValue />
              </SelectTrigger>
              <SelectContent>
                {[{ id: ANY_STAFF, name: COPY.anyStaff }, ...staff].map(({ id, name }) => (
                  <SelectItem key={id} value={id}>
                    {name}
                  </SelectItem>
                ))}
              </SelectContent>
            </Select>
          )}
        </LabelledField>
      )}
      <LabelledField label={COPY.note} error={errors.notes?.message} className="sm:col-span-2">
        {(link) => (
          <Textarea
            {...link}
            rows={2}
            dir="auto"
            value={row.notes}
            onChange={(event) => onChange({ notes: event.target.value })}
          />
        )}
      </LabelledField>
    </>
  )
}
