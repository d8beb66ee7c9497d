/*
 * Asks the owner to answer a survey, or to put it off. Answering is a plain link to the surveys
 * page. Putting it off tells the server first and then empties the cached survey, so the row goes
 * away through the data its parent reads and not through any state of its own.
 */
import { MessageCircleQuestionMark } from 'lucide-react'
import { useState } from 'react'
import { mutate } from 'swr'
import { Link } from '@/core/router'
import type { PendingOwnerSurvey } from '@/features/surveys/model/survey'
import { pendingOwnerSurveyKey } from '@/features/surveys/survey-keys'
import { SURVEYS_OWNER_PATH } from '@/features/surveys/survey-paths'
import { surveysApi } from '@/features/surveys/surveys-api'
import { Button } from '@/kit/actions/button'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { HOME_COPY } from '../home-copy'
import { trackHomeEvent } from '../track-home-event'

const SURVEY_COPY = { description: 'چند سؤال کوتاه از طرف ورلا', answer: 'جواب دادن' }

export function OwnerSurveyRow({ workspaceId, survey }: { workspaceId: string; survey: PendingOwnerSurvey }) {
  const [isPostponing, setPostponing] = useState(false)

  async function postpone() {
    setPostponing(true)
    try {
      // Comes before the tracking and the cache. If it fails, both are skipped and the survey
      // stays in the cache.
      await surveysApi.later(workspaceId, survey.invitationId)
      trackHomeEvent('owner_survey_later')
      // Writes null over the survey for everyone who reads this key. Without revalidate: false,
      // SWR would also fetch it again at once.
      await mutate(pendingOwnerSurveyKey(workspaceId), null, { revalidate: false })
    } catch {
      // The row stays, and can be put off again.
    }
    // Reached after a failure too, since the catch above swallows it; otherwise the button would
    // stay busy.
    setPostponing(false)
  }

  // The li is the list item here, so the ListRow inside gives up that role with itemRole none. The
  // title may wrap, so that a long question is not cut off.
  return (
    // In a narrow column the two buttons go beneath the text. The row is its group's last, and has no divider.
    <li className="flex list-none flex-wrap items-center justify-end gap-x-2">
      <div className="min-w-0 grow basis-52">
        <ListRow
          itemRole="none"
          size="avatar"
          leading={
            <IconCircle>
              <MessageCircleQuestionMark />
            </IconCircle>
          }
          title={<span className="whitespace-normal">{survey.title}</span>}
          description={SURVEY_COPY.description}
        />
      </div>
      <div className="flex py-2">
        <Button
          type="button"
          variant="text"
          size="sm"
          busy={isPostponing}
          onClick={postpone}
          className="px-2.5 text-ink-2"
        >
          {HOME_COPY.later}
        </Button>
        <Button asChild variant="tonal" size="sm" className="px-3">
          <Link href={SURVEYS_OWNER_PATH} onClick={() => trackHomeEvent('owner_survey_open')}>
            {SURVEY_COPY.answer}
          </Link>
        </Button>
      </div>
    </li>
  )
}
