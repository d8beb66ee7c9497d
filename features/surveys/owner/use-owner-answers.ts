import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { mutate } from 'swr'
import type { PendingOwnerSurvey } from '../model/survey'
import type { SurveyAnswers } from '../model/survey-answers'
import { pendingOwnerSurveyKey } from '../survey-keys'
import { surveysApi } from '../surveys-api'

const AUTOSAVE_AFTER_MS = 700

const ignore = () => {}

/** The answers to one invitation, saved as the owner goes and when she leaves. */
export function useOwnerAnswers(workspaceId: string, { invitationId, answers: saved }: PendingOwnerSurvey) {
  const [answers, setAnswers] = useState(saved ?? {})
  const unsaved = useRef<{ answers: SurveyAnswers; timer: ReturnType<typeof setTimeout> }>(null)
  const announcedId = useRef<string>(null)

  function takeUnsaved() {
    const taken = unsaved.current
    unsaved.current = null
    clearTimeout(taken?.timer)
    return taken?.answers
  }

  function saveUnsaved() {
    const taken = takeUnsaved()
    if (!taken) return
    surveysApi.saveAnswers(workspaceId, invitationId, taken, false).catch(ignore)
    // Her next visit starts from the cache, and its first autosave would write the old answers over these.
    void mutate<PendingOwnerSurvey | null>(
      pendingOwnerSurveyKey(workspaceId),
      (cached) => (cached?.invitationId === invitationId ? { ...cached, answers: taken } : cached),
      { revalidate: false },
    )
  }

  function change(next: SurveyAnswers) {
    setAnswers(next)
    takeUnsaved()
    unsaved.current = { answers: next, timer: setTimeout(saveUnsaved, AUTOSAVE_AFTER_MS) }
  }

  async function finish() {
    takeUnsaved()
    try {
      await surveysApi.saveAnswers(workspaceId, invitationId, answers, true)
    } catch (error) {
      // Unsaved again, or they would be lost with the page.
      change(answers)
      throw error
    }
  }

  useEffect(() => {
    if (announcedId.current === invitationId) return
    announcedId.current = invitationId
    surveysApi.opened(workspaceId, invitationId).catch(ignore)
  }, [workspaceId, invitationId])

  const onLeave = useEffectEvent(saveUnsaved)
  useEffect(() => () => onLeave(), [])

  return { answers, change, finish }
}
