/*
 * Edits province, city, street address and map point as one form. The selects and the map have no
 * native input to register, so they write with `setValue`, while `useWatch` feeds the current
 * values back into the render. The chosen province decides which cities are read. On submit the
 * watched values go to `useDetailsSave` together, the coordinates as a pair or as two nulls.
 */
import { zodResolver } from '@hookform/resolvers/zod'
import { MapPin } from 'lucide-react'
import { type ComponentProps, useState } from 'react'
import { useForm, useWatch } from 'react-hook-form'
import { useRead } from '@/core/use-read'
import { LocationPicker } from '@/features/map/location-picker'
import type { MapPoint } from '@/features/map/map-point'
import { StaticMapView } from '@/features/map/static-map-view'
import { Button } from '@/kit/actions/button'
import { Field, FieldDescription, FieldError, FieldGroup, FieldTitle } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { Textarea } from '@/kit/forms/textarea'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import type { LoadedPage } from '../parts/loaded-section'
import { ADDRESS_MAX, workspaceOnlineAddressSchema } from '../workspace-online-schemas'
import { DetailsActions } from './details-actions'
import { ADDRESS_COPY } from './details-copy'
import { DetailsPage } from './details-page'
import { readCities, readProvinces } from './locations-api'
import { textOrNull, useDetailsSave } from './use-details-save'

/**
 * The length from which the counter is shown: at 399 characters the field has no help text, at 400
 * it shows the count.
 */
const COUNTER_FROM = 400

export const WorkspaceOnlineAddressPage = () => <DetailsPage id="address" form={AddressForm} />

function AddressForm({ workspaceId, page }: LoadedPage) {
  // Province and city use `||`, so an empty string also counts as not chosen. The coordinates use
  // `??`, because 0 is a real latitude or longitude and must not turn into null.
  const { register, control, setValue, handleSubmit, formState } = useForm({
    resolver: zodResolver(workspaceOnlineAddressSchema),
    defaultValues: {
      province: page.province || null,
      city: page.city || null,
      address: page.address ?? '',
      latitude: page.latitude ?? null,
      longitude: page.longitude ?? null,
    },
  })
  const { isDirty, isSubmitted, errors } = formState
  // The watched values are typed as possibly undefined, hence the fallbacks wherever they are used
  // below.
  const { province, city, address, latitude, longitude } = useWatch({ control })
  // A point needs both numbers: latitude 35.7 with longitude null gives null. The test is on the
  // type, since a truthiness test would lose a point at 0.
  const point = typeof latitude === 'number' && typeof longitude === 'number' ? { latitude, longitude } : null
  const provinces = useRead(readProvinces)
  const cities = useRead(readCities, province ?? null)
  // Tied to a province, so that the read made with null while none is chosen can't show the
  // loading text.
  const citiesLoading = Boolean(province) && cities.status === 'loading'
  const [pickerOpen, setPickerOpen] = useState(false)
  const failure = { id: 'address-1', text: ADDRESS_COPY.failed }
  const { busy, save, cancel, sheet } = useDetailsSave({ workspaceId, isDirty, failure })

  // By itself `setValue` neither marks the form as changed nor checks it. Without `shouldDirty`
  // the save button would stay disabled after a choice. Checks run only once a submit has been
  // tried, so a form being filled in for the first time shows no errors early.
  const asChange = { shouldDirty: true, shouldValidate: isSubmitted }

  // A city belongs to its province. If it were kept, the old city would be saved under the new
  // province, and it may not even be in the new list.
  function chooseProvince(name: string) {
    setValue('province', name || null, asChange)
    setValue('city', null, asChange)
  }

  // Both halves are set in one go, because the preview and the save only accept a complete pair.
  function pick(picked: MapPoint) {
    setValue('latitude', picked.latitude, asChange)
    setValue('longitude', picked.longitude, asChange)
  }

  // `handleSubmit` calls this only when the schema passes, but the values come from `useWatch` and
  // not from its argument, so a transform added to the schema would not reach the request. Without
  // a point both coordinates are sent as null, never one alone.
  const submit = handleSubmit(() =>
    save({
      province: textOrNull(province),
      city: textOrNull(city),
      address: textOrNull(address),
      ...(point ?? { latitude: null, longitude: null }),
    }),
  )

  // The two coordinates share one field on the screen, so one message is enough; that of the
  // latitude comes first.
  const pointError = errors.latitude?.message ?? errors.longitude?.message
  const length = address?.length ?? 0
  return (
    <>
      <form noValidate onSubmit={submit}>
        <FieldGroup>
          <LabelledField id="province" label={ADDRESS_COPY.province} error={errors.province?.message}>
            {(link) => (
              <>
                <PlaceSelect
                  {...link}
                  names={provinces.data}
                  chosen={province}
                  placeholder={ADDRESS_COPY.chooseProvince}
                  disabled={busy}
                  onChoose={chooseProvince}
                />
                {provinces.status === 'failed' && (
                  <ListFailure text={ADDRESS_COPY.provincesFailed} onRetry={provinces.reload} />
                )}
              </>
            )}
          </LabelledField>

          <LabelledField
            id="city"
            label={ADDRESS_COPY.city}
            error={errors.city?.message}
            help={citiesLoading && ADDRESS_COPY.citiesLoading}
          >
            {(link) => (
              <>
                <PlaceSelect
                  {...link}
                  names={cities.data}
                  chosen={city}
                  placeholder={province ? ADDRESS_COPY.chooseCity : ADDRESS_COPY.provinceFirst}
                  disabled={busy || !province || citiesLoading}
                  onChoose={(name) => setValue('city', name || null, asChange)}
                />
                {cities.status === 'failed' && <ListFailure text={ADDRESS_COPY.citiesFailed} onRetry={cities.reload} />}
              </>
            )}
          </LabelledField>

          <LabelledField
            id="address"
            label={ADDRESS_COPY.address}
            error={errors.address?.message}
            help={length >= COUNTER_FROM && <span className="block text-end">{ADDRESS_COPY.counter(length)}</span>}
          >
            {(link) => <Textarea {...link} {...register('address')} rows={3} maxLength={ADDRESS_MAX} disabled={busy} />}
          </LabelledField>

          <OptionalDivider />

          <Field data-invalid={pointError ? true : undefined}>
            <FieldTitle>{ADDRESS_COPY.point}</FieldTitle>
            {point && <StaticMapView {...point} height={160} />}
            <Button type="button" variant="neutral" disabled={busy} onClick={() => setPickerOpen(true)}>
              <MapPin data-icon="inline-start" />
              {point ? ADDRESS_COPY.movePoint : ADDRESS_COPY.pickPoint}
            </Button>
            <FieldError>{pointError}</FieldError>
            <FieldDescription>{ADDRESS_COPY.pointHint}</FieldDescription>
          </Field>
        </FieldGroup>
        <DetailsActions busy={busy} canSave={isDirty} onCancel={cancel} />
      </form>
      <LocationPicker open={pickerOpen} onOpenChange={setPickerOpen} initialLocation={point} onLocationSelect={pick} />
      {sheet}
    </>
  )
}

/**
 * The alert role makes screen readers announce the failure when it appears. The button must keep
 * `type="button"`, or a retry would submit the form around it.
 */
const ListFailure = ({ text, onRetry }: { text: string; onRetry: () => void }) => (
  <div role="alert" className="flex flex-wrap items-center gap-x-2 text-body-sm text-danger">
    {text}
    <Button type="button" variant="ghost" size="sm" onClick={onRetry}>
      {ADDRESS_COPY.retry}
    </Button>
  </div>
)

interface PlaceSelectProps extends ComponentProps<typeof SelectTrigger> {
  names?: string[]
  chosen?: string | null
  placeholder: string
  /**
   * Callers take an empty name as no choice and store null for it.
   */
  onChoose: (name: string) => void
}

/**
 * `names` is undefined until the read has data, and the list is then empty. The remaining props
 * come from `LabelledField` and belong on the trigger, the element that takes the focus. A name
 * serves as both key and value, so it must be unique within its list.
 */
function PlaceSelect({ names = [], chosen, placeholder, disabled, onChoose, ...link }: PlaceSelectProps) {
  return (
    <Select value={chosen} disabled={disabled} onValueChange={onChoose}>
      <SelectTrigger {...link} className="w-full">
        <SelectValue placeholder={placeholder} />
      </SelectTrigger>
      <SelectContent>
        {names.map((name) => (
          <SelectItem key={name} value={name}>
            {name}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  )
}
