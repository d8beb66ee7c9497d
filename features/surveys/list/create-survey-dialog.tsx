/*
 * Lets the owner start a survey from a template or from a blank one and creates it on the server.
 * The templates are read for the open sheet and pass through a held copy before they are drawn,
 * beside a working copy of her pick. Confirming turns the pick into a request body, which goes out
 * through the intent inside `save`. Once the server has answered, the sheet is closed first and
 * the new record is then handed to the caller.
 */
import { useIntent } from '@/core/api/intent'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import { useWorkingCopy } from '@/shell/base/sheets/use-working-copy'
import { useSave } from '@/shell/base/use-save'
import { DEFAULT_OVERALL_TITLES } from '../builder/builder-copy'
import type { SurveyRecord } from '../model/survey'
import type { SurveyDefinition } from '../model/survey-definition'
import { surveysApi } from '../surveys-api'
import { useSurveyTemplates } from '../use-survey-reads'
import { CREATE_SURVEY_COPY as COPY } from './list-copy'

/**
 * Stands in the choice group beside the template keys, so no template may use it as its key. It is
 * recognised by matching none of them.
 */
const BLANK = '__blank'

/**
 * With no questions of its own, it still asks one thing: the overall rating, which is why
 * `overall` has to be enabled here.
 */
const BLANK_SURVEY_DEFINITION: SurveyDefinition = {
  overall: { enabled: true, title: DEFAULT_OVERALL_TITLES.customer, labels: COPY.blankCaptions },
  questions: [],
  public: { consentQuestion: true },
}

interface CreateSurveyDialogProps {
  open: boolean
  workspaceId: string
  onOpenChange: (open: boolean) => void
  onCreated: (survey: SurveyRecord) => void
}

export function CreateSurveyDialog({ open, workspaceId, onOpenChange, onCreated }: CreateSurveyDialogProps) {
  const { data, error, isLoading } = useSurveyTemplates(workspaceId, open)
  const shown = useHeldWhileClosed(open, { templates: data ?? [], hasFailed: Boolean(error), isLoading })
  const [picked, setPicked] = useWorkingCopy<string | null>(open, null)
  // Until she taps a tile the first template counts as chosen. While there are no templates,
  // because they are loading or could not be read, this is undefined and the button stays
  // disabled; after a failed read she has to tap the blank tile herself.
  const selected = picked ?? shown.templates[0]?.key
  const intent = useIntent()
  const { busy, save } = useSave<SurveyRecord>({
    onSaved(survey) {
      onOpenChange(false)
      onCreated(survey)
    },
  })

  function create() {
    // The button can still be tapped while the sheet slides away.
    if (!open) return
    // No match means the blank survey: a pick of `__blank` finds no template, so the body carries
    // a definition in place of a `templateKey`.
    const template = shown.templates.find(({ key }) => key === selected)
    const body = template
      ? { title: template.title, templateKey: template.key }
      : { title: COPY.blankTitle, definition: BLANK_SURVEY_DEFINITION }
    void save(() =>
      intent.send({ title: body.title }, (key) => surveysApi.create(workspaceId, body, key), {
        valuesOf: ({ title }) => ({ title }),
      }),
    )
  }

  return (
    <RuleSheet
      open={open}
      saving={busy}
      // A failure is a toast; null only keeps the sheet from closing while the request runs.
      error={null}
      title={COPY.create}
      description={COPY.description}
      onClose={() => {
        intent.renew()
        onOpenChange(false)
      }}
      footer={<RuleSheetActions saving={busy} disabled={!selected} label={COPY.create} onSave={create} />}
    >
      {shown.isLoading ? (
        <div role="status" aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-2 *:h-18 *:rounded-xl">
          <Skeleton />
          <Skeleton />
          <Skeleton />
        </div>
      ) : (
        <>
          <ChoiceGroup aria-label={COPY.templates} value={selected} onValueChange={setPicked} disabled={busy}>
            {shown.templates.map(({ key, title, description }) => (
              <ChoiceTile key={key} value={key} label={title} description={description} />
            ))}
            <ChoiceTile value={BLANK} label={COPY.blank} description={COPY.blankDescription} />
          </ChoiceGroup>
          {shown.hasFailed && <p className="text-body-sm text-ink-2">{COPY.templatesFailed}</p>}
        </>
      )}
    </RuleSheet>
  )
}
