/*
 * Renders the fields of the service form in sections that keep no state of their own. They read
 * values from the draft in the form state they receive and hand partial changes back through its
 * change function, so a pick in one section can change what another shows on the next render. The
 * values the form started with serve a different purpose: they extend the choice lists, so an
 * unusual stored value can still be picked after another was chosen.
 */
import { useId } from 'react'
import {
  SERVICE_BUFFER_AFTER_OPTIONS,
  SERVICE_MIN_NOTICE_OPTIONS,
  serviceOverrideLabel,
} from '@/features/booking-rules/rule-vocabulary'
import { formatDuration } from '@/kit/format/duration'
import { Field, FieldDescription } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { PriceInputField } from '@/kit/forms/price-input'
import { Textarea } from '@/kit/forms/textarea'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { type MegaCategory, PRICE_TYPES } from '../service'
import { PRICE_TYPE_HINTS, PRICE_TYPE_LABELS, SERVICE_FORM_COPY } from '../services-copy'
import { PickRow } from './pick-row'
import { SERVICE_DURATION_OPTIONS, withStoredChoice } from './service-draft'
import type { ServiceFormState } from './use-service-form'

interface SectionProps {
  form: ServiceFormState
}

export function ServiceTextField({ form, field }: SectionProps & { field: 'name' | 'description' }) {
  // Spread after the link props, so these win where both set the same prop; one object serves the
  // one-line and the multi-line control.
  const control = {
    dir: 'auto',
    value: form.draft[field],
    disabled: form.busy,
    // The computed key makes one handler do for both fields, touching nothing else in the draft.
    onChange: ({ target }: { target: { value: string } }) => form.change({ [field]: target.value }),
  }
  return (
    <LabelledField label={SERVICE_FORM_COPY[field]} error={form.errors[field]}>
      {(link) =>
        field === 'name' ? (
          <Input autoComplete="off" {...link} {...control} />
        ) : (
          <Textarea rows={3} {...link} {...control} />
        )
      }
    </LabelledField>
  )
}

const PRICE_TYPE_CHOICES = PRICE_TYPES.map((value) => ({
  value,
  label: PRICE_TYPE_LABELS[value],
  description: PRICE_TYPE_HINTS[value],
}))

export function ServiceBasics({ form, megaCategories }: SectionProps & { megaCategories: MegaCategory[] }) {
  const { start, draft, errors, busy, change } = form
  // Built from the starting value, not the draft, so a stored 75 stays between 60 and 90 even
  // after 60 is picked. The filter drops a stored 0, which would otherwise be offered as the first
  // choice.
  const durations = withStoredChoice(SERVICE_DURATION_OPTIONS, start.estimatedDuration).filter((minutes) => minutes > 0)
  return (
    <ListGroup>
      <PickRow
        title={SERVICE_FORM_COPY.category}
        choices={megaCategories.map(({ id, name }) => ({ value: id, label: name }))}
        value={draft.megaCategoryId}
        error={errors.megaCategoryId}
        disabled={busy}
        onPick={(megaCategoryId) => change({ megaCategoryId })}
      />
      <PickRow
        title={SERVICE_FORM_COPY.duration}
        description={SERVICE_FORM_COPY.durationQuestion}
        layout="grid"
        choices={durations.map((value) => ({ value, label: formatDuration(value) }))}
        value={draft.estimatedDuration}
        error={errors.estimatedDuration}
        disabled={busy}
        onPick={(estimatedDuration) => change({ estimatedDuration })}
      />
      <PickRow
        title={SERVICE_FORM_COPY.priceType}
        choices={PRICE_TYPE_CHOICES}
        value={draft.priceType}
        error={errors.priceType}
        disabled={busy}
        onPick={(priceType) => change({ priceType })}
      />
    </ListGroup>
  )
}

export function ServicePriceField({ form: { draft, errors, busy, change } }: SectionProps) {
  // Called before the early return because hooks must run in the same order on each render.
  const helpId = useId()
  // The amount stays in the draft while hidden, so going back to another price type brings it
  // back; toServiceInput sends 0 for this type.
  if (draft.priceType === 'in_person') return <FieldDescription>{SERVICE_FORM_COPY.inPersonHelp}</FieldDescription>

  // Decides label, help text and aria-describedby together, so the input never points at a help
  // text that is not rendered.
  const isStarting = draft.priceType === 'starting_at'
  return (
    <Field>
      <PriceInputField
        label={isStarting ? SERVICE_FORM_COPY.startingPrice : SERVICE_FORM_COPY.price}
        value={draft.estimatedPrice}
        error={errors.estimatedPrice}
        disabled={busy}
        aria-describedby={isStarting ? helpId : undefined}
        onChange={({ target }) => change({ estimatedPrice: target.value })}
      />
      {isStarting && <FieldDescription id={helpId}>{SERVICE_FORM_COPY.startingPriceHelp}</FieldDescription>}
    </Field>
  )
}

/**
 * The kind picks a row's title and the wording of its choices, and the field names the draft value
 * it edits. The const assertion keeps the field names literal, so they can index the draft with
 * their own types.
 */
const OVERRIDES = [
  {
    kind: 'notice',
    field: 'minNoticeMinutes',
    options: SERVICE_MIN_NOTICE_OPTIONS,
    help: SERVICE_FORM_COPY.noticeHelp,
  },
  {
    kind: 'buffer',
    field: 'bufferAfterMinutes',
    options: SERVICE_BUFFER_AFTER_OPTIONS,
    help: SERVICE_FORM_COPY.bufferHelp,
  },
] as const

/**
 * Hides the override rows while online booking is off but leaves their values in the draft, so
 * they are still sent and reappear when it is switched on again. The last switch is absent for a
 * new service, whose draft has no isActive.
 */
export function ServicePublicPage({ form: { start, draft, busy, change } }: SectionProps) {
  return (
    <ListGroup title={SERVICE_FORM_COPY.publicPage}>
      <SwitchRow
        title={SERVICE_FORM_COPY.online}
        help={draft.onlineBookable ? SERVICE_FORM_COPY.onlineOnHelp : SERVICE_FORM_COPY.onlineOffHelp}
        checked={draft.onlineBookable}
        disabled={busy}
        onCheckedChange={(onlineBookable) => change({ onlineBookable })}
      />
      {draft.onlineBookable &&
        OVERRIDES.map(({ kind, field, options, help }) => (
          <PickRow
            key={kind}
            title={SERVICE_FORM_COPY[kind]}
            description={help}
            help={help}
            choices={withStoredChoice(options, start[field]).map((value) => ({
              value,
              label: serviceOverrideLabel(value, kind),
            }))}
            value={draft[field]}
            disabled={busy}
            onPick={(minutes) => change({ [field]: minutes })}
          />
        ))}
      {draft.isActive !== undefined && (
        <SwitchRow
          title={SERVICE_FORM_COPY.shown}
          help={draft.isActive ? SERVICE_FORM_COPY.shownOnHelp : SERVICE_FORM_COPY.shownOffHelp}
          checked={draft.isActive}
          disabled={busy}
          onCheckedChange={(isActive) => change({ isActive })}
        />
      )}
    </ListGroup>
  )
}
