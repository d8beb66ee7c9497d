import { Fragment, type ReactNode } from 'react'
import { Redirect } from '@/core/router'
import { SURVEYS_REVIEWS_PATH } from '../survey-paths'
import { useSurveyViewer } from '../use-survey-viewer'
import { SurveysSkeleton } from './surveys-skeleton'

interface OwnerOnlyProps {
  /** Drawn afresh for each business, so that no draft passes from one to the next. */
  children: (workspaceId: string) => ReactNode
  skeleton?: ReactNode
  othersGoTo?: string
}

/** Surveys are the owner's: her colleagues are sent on, by default to the reviews, which every member may read. */
export function OwnerOnly({
  children,
  skeleton = <SurveysSkeleton />,
  othersGoTo = SURVEYS_REVIEWS_PATH,
}: OwnerOnlyProps) {
  const { workspaceId, role, isOwner } = useSurveyViewer()

  if (workspaceId && isOwner) return <Fragment key={workspaceId}>{children(workspaceId)}</Fragment>
  return (
    <>
      {skeleton}
      {role && <Redirect to={othersGoTo} />}
    </>
  )
}
