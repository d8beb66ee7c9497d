import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { useSettleCount } from '@/features/orders/use-settle-count'
import { usePendingOwnerSurvey } from '@/features/surveys/use-survey-reads'
import { useSurveyViewer } from '@/features/surveys/use-survey-viewer'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { getTool } from '@/shell/base/navigation/catalog'
import { trackHomeEvent } from '../track-home-event'
import { AppUpdateRow } from './app-update-row'
import { OwnerSurveyRow } from './owner-survey-row'
import { RecommendationRow } from './recommendation-row'
import { useAppUpdate } from './use-app-update'
import { useHomeRecommendations } from './use-home-recommendations'

const TODO_COPY = {
  title: 'کارهای مانده',
  guide: 'پیشنهاد راهنما',
  unsettled: (count: number) => `${toPersianDigits(count)} نوبت گذشته و بسته‌نشده`,
}

function SettleRow({ count }: { count: number }) {
  const { label, href, icon: Icon } = getTool('settle')
  return (
    <ListRow
      asChild
      size="avatar"
      dividerInset="avatar"
      leading={
        <IconCircle>
          <Icon />
        </IconCircle>
      }
      title={label}
      description={TODO_COPY.unsettled(count)}
    >
      <Link href={href} onClick={() => trackHomeEvent('settle_open')} />
    </ListRow>
  )
}

interface HomeTodoListProps {
  workspaceId: string | null
  isManager: boolean
  setupOpen: boolean
}

export function HomeTodoList({ workspaceId, isManager, setupOpen }: HomeTodoListProps) {
  const { nextStep, guide, ...actions } = useHomeRecommendations(workspaceId, isManager, setupOpen)
  const { count: unsettled } = useSettleCount()
  const update = useAppUpdate()
  const { isOwner, supportSession } = useSurveyViewer()
  const { data: survey } = usePendingOwnerSurvey(workspaceId, isOwner)

  return (
    <>
      <ListGroup title={TODO_COPY.title} aria-label={TODO_COPY.title}>
        {update && <AppUpdateRow update={update} />}
        {unsettled > 0 && <SettleRow count={unsettled} />}
        {nextStep && <RecommendationRow recommendation={nextStep} place="next_step" {...actions} />}
        {survey && workspaceId && !supportSession && <OwnerSurveyRow workspaceId={workspaceId} survey={survey} />}
      </ListGroup>
      <ListGroup title={TODO_COPY.guide} aria-label={TODO_COPY.guide}>
        {guide.map((item) => (
          <RecommendationRow key={item.kind} recommendation={item} place="guide" {...actions} />
        ))}
      </ListGroup>
    </>
  )
}
