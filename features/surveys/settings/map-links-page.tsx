/*
 * Lets the owner edit the map links in one form. SettingsFrame supplies the loaded settings, and
 * the form lays what is typed over what is stored; the merged links decide whether there is a
 * change and which fields are invalid. A save reads the settings once more, lays the same typed
 * values over that newer answer and passes the result to storeSettings.
 */
import { type SubmitEvent, useState } from 'react'
import { useRouter } from '@/core/router'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { useAttempt } from '@/kit/forms/use-attempt'
import { useFormPage } from '@/shell/base/use-form-page'
import type { MapLinks } from '../model/survey'
import { isValidMapLink, MAP_LINK_FIELDS } from '../model/survey-vocabulary'
import { SaveFooter } from '../parts/save-footer'
import { SURVEYS_SETTINGS_PATH } from '../survey-paths'
import { surveysApi } from '../surveys-api'
import { MAP_LINKS_COPY as COPY } from './settings-copy'
import { type LoadedSettings, SettingsFrame } from './settings-frame'
import { storeSettings } from './store-settings'

/**
 * Gives one trimmed pair for each known field, in the order of the fields. A missing link becomes
 * '', so that the code after it can compare and filter without handling undefined.
 */
const linksIn = (texts: MapLinks) => MAP_LINK_FIELDS.map(({ key }) => [key, texts[key]?.trim() ?? ''] as const)

export function MapLinksPage() {
  return <SettingsFrame blocks={3}>{(loaded) => <MapLinksForm {...loaded} />}</SettingsFrame>
}

function MapLinksForm({ workspaceId, settings }: LoadedSettings) {
  const stored = settings.mapLinks ?? {}
  // Holds just the fields touched here, not a copy of the stored ones. The save depends on this to
  // tell this form's edits from values that merely were on the screen, and an untouched field
  // follows a newer read.
  const [typed, setTyped] = useState<MapLinks>({})
  const texts = { ...stored, ...typed }
  const links = linksIn(texts)
  // The typed side is trimmed, so a space added after a stored link is no change, and neither is
  // typing the old link back in.
  const isChanged = links.some(([key, link]) => link !== (stored[key] ?? ''))

  const router = useRouter()
  const { busy, save, hasChanges, sheet } = useFormPage({
    isDirty: isChanged,
    exit: () => router.push(SURVEYS_SETTINGS_PATH),
  })
  const { errors, passes } = useAttempt(
    Object.fromEntries(links.map(([key, link]) => [key, !isValidMapLink(link) && COPY.invalid])),
  )

  function submit(event: SubmitEvent<HTMLFormElement>) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    if (!hasChanges || !passes(event.currentTarget)) return
    void save(async () => {
      // They are saved as one, and a colleague may have changed another meanwhile.
      const { mapLinks } = await surveysApi.getSettings(workspaceId)
      // A cleared field is '' in typed, so it beats the stored link and is then filtered out. With
      // two links stored, clearing one sends the other alone, and clearing both sends null instead
      // of an empty object.
      const filled = linksIn({ ...mapLinks, ...typed }).filter(([, link]) => link !== '')
      return storeSettings(workspaceId, { mapLinks: filled.length > 0 ? Object.fromEntries(filled) : null })
    })
  }

  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <p className="text-body-sm text-ink-2">{COPY.lead}</p>
        {MAP_LINK_FIELDS.map(({ key, label, placeholder }) => (
          <LabelledField key={key} label={COPY.optional(label)} error={errors[key]}>
            {(link) => (
              <Input
                {...link}
                dir="ltr"
                inputMode="url"
                autoCapitalize="none"
                autoComplete="off"
                spellCheck={false}
                placeholder={placeholder}
                disabled={busy}
                value={texts[key] ?? ''}
                onChange={(event) => setTyped({ ...typed, [key]: event.target.value })}
              />
            )}
          </LabelledField>
        ))}
        <p className="text-caption text-ink-2">{COPY.note}</p>
        <SaveFooter busy={busy} disabled={!hasChanges}>
          {COPY.save}
        </SaveFooter>
      </form>
      {sheet}
    </>
  )
}
