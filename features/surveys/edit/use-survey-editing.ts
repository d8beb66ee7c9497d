import { useEffect, useEffectEvent, useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { isRecord } from '@/core/is-record'
import { orAsStored } from '@/core/lost-answers'
import { useRouter } from '@/core/router'
import { sameJson } from '@/core/same-json'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import type { SurveyStatus } from '../model/survey'
import type { SurveyDefinition, SurveyValue } from '../model/survey-definition'
import { validateDefinition } from '../model/survey-validation'
import { SURVEYS_PATH } from '../survey-paths'
import { surveysApi } from '../surveys-api'
import { useSurveySettings } from '../use-survey-reads'
import { type BuilderEdits, editsBetween, withEdits } from './builder-edits'
import { changeDraft } from './change-draft'
import { BUILDER_PAGE_COPY as COPY } from './edit-copy'
import type { LoadedSurvey } from './survey-loader'

type Action = 'save' | 'publish' | 'status'

/** The server need not keep the order of the fields, so a draft and its published twin may be written differently. */
const contentOf = (definition?: SurveyDefinition) =>
  JSON.stringify(definition, (_, part: unknown) =>
    isRecord(part) ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => (a < b ? -1 : 1))) : part,
  )

function firstObstacleOf({ title, definition }: SurveyValue) {
  if (!title.trim()) return COPY.nameMissing
  return validateDefinition(definition, { audience: 'customer' }).length > 0 ? COPY.incomplete : null
}

/** The builder page's edits and its writes, one at a time. No answer of the server ever replaces an unsaved edit. */
export function useSurveyEditing(loaded: LoadedSurvey) {
  const { workspaceId, survey, stored, apply } = loaded
  const router = useRouter()
  const exit = useFormExit((path: string) => router.push(path))
  const { busy, save } = useSave()
  const [lastAction, setLastAction] = useState<Action>('save')
  const [edits, setEdits] = useState<BuilderEdits>({})
  const [isPublishRefused, setPublishRefused] = useState(false)
  const [destination, setDestination] = useState<string | null>(null)

  const { data: settings } = useSurveySettings(workspaceId)
  const isSent = !settings || (settings.afterVisit.enabled && settings.afterVisit.surveyId === survey.id)

  const value = withEdits(stored, edits)
  const isUnsaved = !sameJson(value, stored)
  const obstacle = firstObstacleOf(value)
  const isPublished = Boolean(survey.published)
  const hasUnpublishedChanges = isPublished && contentOf(value.definition) !== contentOf(survey.published?.definition)

  // Who typed on while the write ran stays with her edits, and is not sent away by a later save either.
  const depart = useEffectEvent((path: string) => {
    setDestination(null)
    if (!isUnsaved) exit(path)
  })
  useEffect(() => {
    if (destination) depart(destination)
  }, [destination])

  const run = (action: Action, write: () => Promise<unknown>) =>
    save(() => {
      setLastAction(action)
      return write()
    })

  async function writeDraft() {
    await changeDraft(loaded, (newest) => {
      const { title, definition } = withEdits(newest, edits)
      // What customers are being sent keeps its name until it gets another.
      return { title: title.trim() || (isPublished ? newest.title : ''), definition }
    })
    setEdits((current) => (current === edits ? {} : current))
  }

  async function findPublished() {
    const held = await surveysApi.get(workspaceId, survey.id)
    return held.published && contentOf(held.draft?.definition) === contentOf(held.published.definition) && held
  }

  async function writeStatus(status: SurveyStatus) {
    apply(await surveysApi.setStatus(workspaceId, survey.id, status))
  }

  const setStatus = (status: SurveyStatus) => run('status', () => writeStatus(status))

  return {
    value,
    onChange: (next: SurveyValue) => setEdits({ ...edits, ...editsBetween(value, next) }),
    action: busy ? lastAction : null,
    isUnsaved,
    isPublished,
    /** Whether customers get it after their visit, while it is switched on. */
    isSent,
    hasUnpublishedChanges,
    hasNothingToPublish: isPublished && !hasUnpublishedChanges && !isUnsaved && survey.title === value.title.trim(),
    /** Why publishing was refused, for as long as it would be again. */
    refusal: isPublishRefused ? obstacle : null,

    async saveDraft() {
      if (await run('save', writeDraft)) toast.success(COPY.draftSaved)
    },

    async publish() {
      if (obstacle) return setPublishRefused(true)
      await run('publish', async () => {
        if (isUnsaved) await writeDraft()
        const published = await orAsStored(surveysApi.publish(workspaceId, survey.id), findPublished)
        apply(published)
        const isUnused = published.status === 'active' && !isSent
        toast.success(COPY.published, { description: isUnused ? COPY.receivingUnused : undefined })
        setDestination(SURVEYS_PATH)
      })
    },

    /** To a page that works on the stored draft. */
    async saveAndOpen(path: string) {
      if (!isUnsaved || (await run('save', writeDraft))) setDestination(path)
    },

    async setReceiving(isOn: boolean) {
      if (await setStatus(isOn ? 'active' : 'paused')) toast.success(isOn ? COPY.switchedOn : COPY.switchedOff)
    },

    async archive() {
      const before = survey.status === 'active' ? 'active' : 'paused'
      if (!(await setStatus('archived'))) return
      toast.success(COPY.archived, {
        actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
        // Not through `run`, which would drop it unheard while another write is under way.
        action: { label: COPY.undo, onClick: () => void writeStatus(before).catch(tellFailure) },
      })
    },

    unarchive: () => setStatus('paused'),
  }
}

export type SurveyEditing = ReturnType<typeof useSurveyEditing>
