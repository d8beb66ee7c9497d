/*
 * Describes, for each setting that is picked from a list, what its sheet shows and how a pick
 * becomes a patch. Option values are strings, so numbers and null are turned into strings for the
 * sheet and back again in patchOf. The settings page takes one entry by its key, spreads it into
 * the sheet and saves what patchOf returns.
 */
import { type ChoiceOption, OFF } from '@/shell/base/sheets/choice'
import type { Choices } from '@/shell/base/sheets/choice-sheet'
import {
  type AfterVisitDelay,
  type PublishMode,
  type SurveyRecord,
  type SurveySettings,
  type SurveySettingsPatch,
  surveyNameOf,
} from '../model/survey'
import {
  AFTER_VISIT_DELAYS,
  AUTO_PUBLISH_DAY_CHOICES,
  COOLDOWN_DAY_CHOICES,
  cooldownLabel,
  DEFAULT_AFTER_VISIT_DELAY,
  daysLabel,
  PUBLISH_MODES,
} from '../model/survey-vocabulary'
import { SETTINGS_COPY as COPY } from './settings-copy'

export type ChoiceKey =
  'afterVisitSurvey' | 'afterVisitDelay' | 'cooldown' | 'pageSurvey' | 'publishMode' | 'autoPublishDays'

/**
 * A patch names just the fields that the pick decides, so that a save does not carry older values
 * of the others along.
 */
interface SettingChoice extends Choices {
  patchOf: (picked: string) => SurveySettingsPatch
}

/**
 * The days double as the value in text form: 30 becomes '30', which patchOf reads back with
 * Number.
 */
const dayOptions = (choices: number[], labelOf: (days: number) => string): ChoiceOption[] =>
  choices.map((days) => ({ value: String(days), label: labelOf(days) }))

export function settingChoices(
  { afterVisit, ...settings }: SurveySettings,
  publishable: SurveyRecord[],
): Record<ChoiceKey, SettingChoice> {
  // Surveys that cannot be sent are not offered, so a stored id may match none of these options.
  const surveys = publishable.map((survey) => ({ value: survey.id, label: surveyNameOf(survey) }))
  return {
    afterVisitSurvey: {
      title: COPY.afterVisit,
      description: COPY.whichSurveyAbout,
      options: surveys,
      value: afterVisit.surveyId ?? '',
      // Picking a survey also turns the sending on. The page's switch opens this sheet when it has
      // no survey to send, and the pick then completes that switching.
      patchOf: (surveyId) => ({ afterVisit: { enabled: true, surveyId } }),
    },
    afterVisitDelay: {
      title: COPY.delay,
      description: COPY.delayAbout,
      options: AFTER_VISIT_DELAYS,
      value: afterVisit.delay ?? DEFAULT_AFTER_VISIT_DELAY,
      // The cast holds as long as the picked value is one of AFTER_VISIT_DELAYS, the options given
      // above.
      patchOf: (delay) => ({ afterVisit: { delay: delay as AfterVisitDelay } }),
    },
    cooldown: {
      title: COPY.cooldownTitle,
      description: COPY.cooldownAbout,
      options: dayOptions(COOLDOWN_DAY_CHOICES, cooldownLabel),
      value: String(settings.customerCooldownDays),
      patchOf: (days) => ({ customerCooldownDays: Number(days) }),
    },
    pageSurvey: {
      title: COPY.pageSurvey,
      description: COPY.pageSurveyAbout,
      options: [...surveys, { value: OFF, label: COPY.noPageSurvey }],
      value: settings.pageSurveyId ?? OFF,
      // An option needs a string, so OFF stands in the sheet for no survey and goes back to null
      // here.
      patchOf: (surveyId) => ({ pageSurveyId: surveyId === OFF ? null : surveyId }),
    },
    publishMode: {
      title: COPY.publishMode,
      options: PUBLISH_MODES,
      value: settings.publishMode,
      patchOf: (mode) => ({ publishMode: mode as PublishMode }),
    },
    autoPublishDays: {
      title: COPY.autoPublishDays,
      description: COPY.autoPublishDaysAbout,
      options: dayOptions(AUTO_PUBLISH_DAY_CHOICES, daysLabel),
      value: String(settings.autoPublishAfterDays ?? 0),
      // A missing number of days is shown as 0, and picking 0 sends the number 0, not null.
      patchOf: (days) => ({ autoPublishAfterDays: Number(days) }),
    },
  }
}
