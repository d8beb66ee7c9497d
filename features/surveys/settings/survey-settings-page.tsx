/*
 * Shows the survey settings as rows, each of which saves its own change at once. SettingRows reads
 * the list of surveys besides the loaded settings, because the after-visit switch and the survey
 * rows depend on which surveys can be sent. A switch saves directly, while a choice row opens the
 * one shared sheet, whose content follows the key kept in state. Both ways end in saveSetting,
 * which stores the patch and marks the row that waits; the rows then redraw from the cached
 * settings.
 */
import { useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { ChoiceSheet } from '@/shell/base/sheets/choice-sheet'
import { RuleRow } from '@/shell/base/sheets/rule-row'
import { useSave } from '@/shell/base/use-save'
import { type SurveySettingsPatch, surveyNameOf } from '../model/survey'
import {
  afterVisitDelayLabel,
  afterVisitHelp,
  cooldownLabel,
  daysLabel,
  MAP_LINK_FIELDS,
  publishModeLabel,
} from '../model/survey-vocabulary'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { SURVEY_PAGE_TITLES, SURVEYS_MAP_LINKS_PATH } from '../survey-paths'
import { useSurveysList } from '../use-survey-reads'
import { type ChoiceKey, settingChoices } from './setting-choices'
import { SETTINGS_COPY as COPY } from './settings-copy'
import { type LoadedSettings, SettingsFrame } from './settings-frame'
import { storeSettings } from './store-settings'

/**
 * These two are switches without a list to pick from, so they are no ChoiceKey and settingChoices
 * has no entry for them.
 */
type SettingKey = ChoiceKey | 'afterVisit' | 'showSection'

export function SurveySettingsPage() {
  return <SettingsFrame blocks={2}>{(loaded) => <SettingRows {...loaded} />}</SettingsFrame>
}

/** One change at a time; the key tells which row waits for it. */
function useSettingSave(workspaceId: string) {
  const { busy, save } = useSave()
  // Stays set after a save has ended; the busy check in the returned savingKey is what hides it.
  const [lastKey, setLastKey] = useState<SettingKey | null>(null)

  const saveSetting = (key: SettingKey, patch: SurveySettingsPatch) =>
    save(async () => {
      // Set inside the callback, so that a row is marked by a save that really runs and not by the
      // mere call.
      setLastKey(key)
      // Awaited before the toast, so that a save that throws does not get announced as saved.
      await storeSettings(workspaceId, patch)
      toast.success(COPY.saved, { id: 'survey-settings' })
    })
  // Null while nothing is being saved. A row compares it with its own key, and the switches are
  // disabled for as long as it is not null.
  return { savingKey: busy ? lastKey : null, saveSetting }
}

function SettingRows({ workspaceId, settings }: LoadedSettings) {
  const { afterVisit, showSection, publishMode } = settings
  const list = useSurveysList(workspaceId)
  const { savingKey, saveSetting } = useSettingSave(workspaceId)
  // The key outlasts the closing, so that the sheet keeps its words while it slides away.
  const [sheet, setSheet] = useState<{ key: ChoiceKey; open: boolean }>({ key: 'afterVisitSurvey', open: false })

  const surveys = list.data?.items
  // A list that was read earlier stays in use when a later read fails, so this is true only if
  // there is no list at all.
  const listFailed = !surveys && !list.isLoading
  const publishable =
    surveys?.filter(({ status, currentVersion }) => status === 'active' && currentVersion !== null) ?? []
  // Undefined when the stored survey is no longer active or has no current version, even though
  // afterVisit.surveyId is still set.
  const chosen = publishable.find(({ id }) => id === afterVisit.surveyId)

  // Looks among all the surveys, not just the publishable ones, so that a chosen survey that is no
  // longer active keeps its name in the row. The given words for none appear once the list is
  // there; before that the value is undefined, as it is not yet known whether the id has a survey.
  function titleOf(surveyId: string | null, none: string) {
    const survey = surveys?.find(({ id }) => id === surveyId)
    return survey ? surveyNameOf(survey) : surveys && none
  }
  // Only the entry of the current key is used. Its patchOf is split off because the remainder is
  // spread into the sheet as props.
  const { patchOf, ...choices } = settingChoices(settings, publishable)[sheet.key]

  // Spread into a RuleRow, so that its busy mark and the sheet that it opens go by the same key.
  const opens = (key: ChoiceKey) => ({ busy: savingKey === key, onOpen: () => setSheet({ key, open: true }) })

  // Turning off, or turning on with a chosen survey that can be sent, saves the flag alone.
  // Without such a survey, a single publishable one is chosen along with the flag. With two or
  // more the sheet opens and nothing is saved yet: the switch follows the stored setting, so it
  // stays off until a survey is picked.
  function switchSending(enabled: boolean) {
    const surveyId = publishable.length === 1 ? publishable[0]?.id : undefined
    // The rest may have been changed on another device.
    if (!enabled || chosen) void saveSetting('afterVisit', { afterVisit: { enabled } })
    else if (surveyId) void saveSetting('afterVisit', { afterVisit: { enabled, surveyId } })
    else setSheet({ key: 'afterVisitSurvey', open: true })
  }

  // The list is checked first: without it publishable is empty too, and the help would claim that
  // no survey is published.
  function sendingHelp() {
    if (!surveys) return listFailed ? COPY.listFailed : COPY.listLoading
    if (publishable.length === 0) return COPY.nonePublished
    if (!afterVisit.enabled) return COPY.afterVisitOff
    return chosen ? afterVisitHelp(afterVisit.delay) : COPY.chosenIsOff
  }

  // With nothing publishable the after-visit switch is disabled only while it is off, so that
  // sending can still be turned off. The row for the days before publishing is left out in manual
  // mode.
  return (
    <div className="flex flex-col gap-6">
      {listFailed && <SurveysLoadError what={COPY.surveys} onRetry={list.mutate} />}

      <ListGroup title={COPY.afterVisitGroup}>
        <SwitchRow
          title={COPY.afterVisit}
          help={sendingHelp()}
          checked={afterVisit.enabled}
          onCheckedChange={switchSending}
          busy={savingKey === 'afterVisit'}
          disabled={savingKey !== null || !surveys || (publishable.length === 0 && !afterVisit.enabled)}
        />
        {(afterVisit.enabled || afterVisit.surveyId) && (
          <RuleRow
            title={COPY.whichSurvey}
            value={titleOf(afterVisit.surveyId, COPY.notChosen)}
            disabled={surveys && publishable.length === 0}
            {...opens('afterVisitSurvey')}
          />
        )}
        {afterVisit.enabled && (
          <RuleRow title={COPY.delay} value={afterVisitDelayLabel(afterVisit.delay)} {...opens('afterVisitDelay')} />
        )}
        <RuleRow title={COPY.cooldown} value={cooldownLabel(settings.customerCooldownDays)} {...opens('cooldown')} />
      </ListGroup>

      <ListGroup title={COPY.pageGroup}>
        <SwitchRow
          title={COPY.showSection}
          help={showSection ? COPY.sectionOn : COPY.sectionOff}
          checked={showSection}
          onCheckedChange={(checked) => saveSetting('showSection', { showSection: checked })}
          busy={savingKey === 'showSection'}
          disabled={savingKey !== null}
        />
        <RuleRow title={COPY.publishMode} value={publishModeLabel(publishMode)} {...opens('publishMode')} />
        {publishMode !== 'manual' && (
          <RuleRow
            title={COPY.autoPublishDays}
            value={daysLabel(settings.autoPublishAfterDays ?? 0)}
            {...opens('autoPublishDays')}
          />
        )}
        <RuleRow
          title={COPY.pageSurvey}
          value={titleOf(settings.pageSurveyId, COPY.noPageSurvey)}
          {...opens('pageSurvey')}
        />
      </ListGroup>

      <ListGroup title={COPY.afterReviewGroup}>
        <RuleRow
          title={SURVEY_PAGE_TITLES.mapLinks}
          value={COPY.links(MAP_LINK_FIELDS.filter(({ key }) => settings.mapLinks?.[key]).length)}
          href={SURVEYS_MAP_LINKS_PATH}
        />
      </ListGroup>

      <ChoiceSheet
        {...choices}
        open={sheet.open}
        saving={savingKey === sheet.key}
        // A save may end after its sheet was left for another.
        onClose={() => setSheet((shown) => (shown.key === sheet.key ? { ...shown, open: false } : shown))}
        onPick={(picked) => saveSetting(sheet.key, patchOf(picked))}
      />
    </div>
  )
}
