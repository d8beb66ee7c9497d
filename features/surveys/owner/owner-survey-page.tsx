/*
 * Shows the owner the survey that is waiting for her and sends her home once it is finished. A
 * support session is turned away first; after that OwnerOnly hands over a workspace id,
 * PendingSurvey reads the survey for it, and OwnerSurveyForm collects the answers. The draft lives
 * in useOwnerAnswers, which saves changes on its own, while useSave wraps just the final
 * submission. Finishing clears the cached survey before leaving, so the finished one is not
 * offered again from the cache.
 */
import { ClipboardCheck } from 'lucide-react'
import { mutate } from 'swr'
import { Redirect, useRouter } from '@/core/router'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { trackHomeEvent } from '@/features/home/track-home-event'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import type { PendingOwnerSurvey } from '../model/survey'
import { fillSurveyDefinition } from '../model/survey-text'
import { OwnerOnly } from '../parts/owner-only'
import { SurveyRenderer } from '../questionnaire/survey-renderer'
import { pendingOwnerSurveyKey } from '../survey-keys'
import { usePendingOwnerSurvey } from '../use-survey-reads'
import { useSurveyViewer } from '../use-survey-viewer'
import { useOwnerAnswers } from './use-owner-answers'

const HOME_PATH = '/home'

const OWNER_SURVEY_COPY = {
  none: 'الان نظرسنجی بازی ندارید',
  lead: 'چند سؤال کوتاه از طرف ورلا. پاسخ‌هایتان همین‌جا ذخیره می‌شود.',
  finished: 'نظرتان ثبت شد',
  failed: 'نظرتان ثبت نشد. دوباره امتحان کنید.',
}

/** A success takes the place of the failure before it. */
const TOAST_ID = 'owner-survey'

export function OwnerSurveyPage() {
  const { supportSession } = useSurveyViewer()
  // Stands before OwnerOnly, so in a support session the form never mounts and the survey is not
  // reported as opened on the owner's behalf.
  if (supportSession) return <Redirect to={HOME_PATH} />
  return (
    <OwnerOnly skeleton={<OwnerSurveySkeleton />} othersGoTo={HOME_PATH}>
      {(workspaceId) => <PendingSurvey workspaceId={workspaceId} />}
    </OwnerOnly>
  )
}

function PendingSurvey({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const { data: survey, isLoading } = usePendingOwnerSurvey(workspaceId, true)
  const goHome = useFormExit(() => router.push(HOME_PATH))

  // Runs after the server has accepted the answers. Writing null without a refetch makes the
  // survey read as none at once; the form may then unmount freely, because finish has already
  // emptied the unsaved draft.
  function onFinished() {
    trackHomeEvent('owner_survey_finished')
    void mutate(pendingOwnerSurveyKey(workspaceId), null, { revalidate: false })
    goHome()
  }

  if (isLoading) return <OwnerSurveySkeleton />
  if (!survey) return <AppEmptyState icon={ClipboardCheck} title={OWNER_SURVEY_COPY.none} />
  // The key remounts the form for another invitation. Without it useOwnerAnswers would keep the
  // first survey's answers, since its state reads the saved ones on mount alone.
  return <OwnerSurveyForm key={survey.invitationId} workspaceId={workspaceId} survey={survey} onFinished={onFinished} />
}

interface OwnerSurveyFormProps {
  workspaceId: string
  survey: PendingOwnerSurvey
  onFinished: () => void
}

function OwnerSurveyForm({ workspaceId, survey, onFinished }: OwnerSurveyFormProps) {
  const workspace = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  const definition = fillSurveyDefinition(survey.definition, { workspace })
  const { answers, change, finish } = useOwnerAnswers(workspaceId, survey)
  const { busy, save } = useSave({ toastText: OWNER_SURVEY_COPY.failed, toastId: TOAST_ID })

  const send = () =>
    save(async () => {
      // Rethrows when the request fails, after putting the answers back as unsaved, so the success
      // toast and the way home are both skipped.
      await finish()
      // An ending text that is missing or only spaces becomes undefined, so the toast gets no
      // blank description.
      toast.success(OWNER_SURVEY_COPY.finished, {
        id: TOAST_ID,
        description: definition.ending?.text?.trim() || undefined,
      })
      onFinished()
    })

  return (
    <div className="flex flex-col gap-5">
      <p className="text-body-sm text-ink-2">{OWNER_SURVEY_COPY.lead}</p>
      <SurveyRenderer
        mode="list"
        definition={definition}
        answers={answers}
        busy={busy}
        onChange={change}
        onFinish={send}
      />
    </div>
  )
}

function OwnerSurveySkeleton() {
  return (
    <div role="status" aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-5">
      <Skeleton className="h-6 w-2/3" />
      <Skeleton className="h-80 rounded-2xl" />
    </div>
  )
}
