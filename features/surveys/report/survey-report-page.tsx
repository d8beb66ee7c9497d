/*
 * Shows an owner the report of the survey named by the `id` in the address. The page settles who
 * is looking and which survey is meant, then hands both ids to an inner component that reads the
 * report and keeps it fresh. That component draws the headline, the funnel, a row for each
 * question and the written answers, with the wording taken from the report texts.
 */
import useSWR from 'swr'
import { statusOf } from '@/core/errors/app-error'
import { readAgainWhenShown } from '@/core/read-again'
import { Redirect, useQuery, useRouter } from '@/core/router'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatRow } from '@/kit/stats/stat-row'
import { StatTile } from '@/kit/stats/stat-tile'
import { OwnerOnly } from '../parts/owner-only'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { SurveysSkeleton } from '../parts/surveys-skeleton'
import { RatingSummary } from '../reviews/rating-summary'
import { surveyReportKey } from '../survey-keys'
import { SURVEYS_PATH } from '../survey-paths'
import { surveysApi } from '../surveys-api'
import { REPORT_COPY as COPY, funnelTiles, itemDescription, itemValue } from './report-texts'

/**
 * With 1 or 2 answers the summary is drawn without its average; from 3 on it is included.
 */
const LEAST_FOR_AVERAGE = 3
/**
 * Longer lists are cut to the first 50, in the order the report gives them.
 */
const SHOWN_TEXTS = 50

export function SurveyReportPage() {
  const router = useRouter()
  // Without an id there is nothing to read, so the page shows the load error, and its retry leads
  // to the surveys page instead of asking again.
  const surveyId = useQuery().get('id')
  return (
    <OwnerOnly>
      {(workspaceId) =>
        surveyId ? (
          <Report workspaceId={workspaceId} surveyId={surveyId} />
        ) : (
          <SurveysLoadError what={COPY.report} onRetry={() => router.push(SURVEYS_PATH)} />
        )
      }
    </OwnerOnly>
  )
}

/** A row's title is cut after one line, and these are read whole. */
const wrapped = (text: string) => (
  <span dir="auto" className="wrap-anywhere block whitespace-pre-line font-normal">
    {text}
  </span>
)

/**
 * Mounted only once both ids are known, so the read below never has to deal with a missing one.
 */
function Report({ workspaceId, surveyId }: { workspaceId: string; surveyId: string }) {
  // The fetcher drops the key's first element and passes the rest on as arguments. What
  // surveyReportKey puts after that element must therefore keep the order that surveysApi.report
  // expects.
  const { data, error, isLoading, mutate } = useSWR(
    surveyReportKey(workspaceId, surveyId),
    ([, ...ids]) => surveysApi.report(...ids),
    readAgainWhenShown(5000),
  )
  // True only for a first read with nothing to show. Later reads keep the report on screen.
  if (isLoading) return <SurveysSkeleton />
  // Both failure branches ask for missing data first, so a later read that fails leaves the last
  // good report in place. A 404 is tested before the general error because trying again would not
  // help there.
  if (!data && statusOf(error) === 404) return <Redirect to={SURVEYS_PATH} />
  if (!data) return <SurveysLoadError what={COPY.report} onRetry={mutate} />

  // A headline count of 0 only swaps the summary for a sentence; the tiles and both lists are
  // drawn all the same.
  const { headline, funnel, items, texts } = data
  return (
    <div className="flex flex-col gap-6">
      <div className="rounded-card bg-surface p-5 shadow-card">
        {headline.count > 0 ? (
          <RatingSummary {...headline} hideAverage={headline.count < LEAST_FOR_AVERAGE} />
        ) : (
          <p className="text-body text-ink-2">{COPY.noAnswers}</p>
        )}
      </div>

      {/* Four labels with their buttons do not fit across a phone. */}
      <StatRow className="max-sm:grid-flow-row max-sm:grid-cols-2 max-sm:*:nth-3:border-s-0 max-sm:*:nth-3:ps-0 max-sm:*:nth-[n+3]:border-t">
        {funnelTiles(funnel).map((tile) => (
          <StatTile key={tile.label} {...tile} />
        ))}
      </StatRow>

      <ListGroup title={COPY.questions}>
        {items.map((item) => (
          <ListRow
            key={item.id}
            title={wrapped(item.title)}
            description={itemDescription(item)}
            trailing={<span className="font-bold text-ink">{itemValue(item)}</span>}
          />
        ))}
      </ListGroup>

      <ListGroup title={COPY.texts}>
        {texts.slice(0, SHOWN_TEXTS).map(({ responseId, questionId, text, at }) => (
          <ListRow key={`${responseId}/${questionId}`} title={wrapped(text)} description={formatJalaliDay(at)} />
        ))}
      </ListGroup>
    </div>
  )
}
