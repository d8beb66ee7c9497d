/*
 * Shows the stored draft as a customer would see it and lets the owner try out answers. The loader
 * supplies the definition, the workspace's name is filled into its texts, and the renderer works
 * on answers that live only in this component. Edits not yet saved in the builder do not appear
 * here.
 */
import { useState } from 'react'
import { useQuery } from '@/core/router'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import type { SurveyAnswers } from '../model/survey-answers'
import type { SurveyDefinition } from '../model/survey-definition'
import { fillSurveyDefinition } from '../model/survey-text'
import { SurveyRenderer } from '../questionnaire/survey-renderer'
import { PREVIEW_PAGE_COPY, SURVEY_SUBJECT } from './edit-copy'
import { SurveyLoader } from './survey-loader'

export function SurveyPreviewPage() {
  return (
    <SurveyLoader surveyId={useQuery().get('id')} what={SURVEY_SUBJECT} blocks={2}>
      {({ stored }) => <Preview definition={stored.definition} />}
    </SurveyLoader>
  )
}

function Preview({ definition }: { definition: SurveyDefinition }) {
  const workspace = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  // Nothing sends these answers anywhere; they are gone when the page is left.
  const [answers, setAnswers] = useState<SurveyAnswers>({})
  return (
    <div className="flex flex-col gap-4">
      <p className="text-body-sm text-ink-2">{PREVIEW_PAGE_COPY.note}</p>
      <SurveyRenderer
        mode="list"
        showFinish={false}
        definition={fillSurveyDefinition(definition, { workspace })}
        answers={answers}
        onChange={setAnswers}
      />
    </div>
  )
}
