/*
 * Draws what an owner sees before she has any survey or review: a sample review, three benefits
 * and the button passed in by the page. The sample goes through the same `ReviewItem` as real data
 * but is made up from the copy, dated at the moment of drawing.
 */
import { Globe, MessageCircleQuestionMark, MessageSquareText } from 'lucide-react'
import type { ReactNode } from 'react'
import { FeatureIntro } from '@/kit/setup/feature-intro'
import { afterVisitHelp, DEFAULT_AFTER_VISIT_DELAY } from '../model/survey-vocabulary'
import { ReviewItem } from '../reviews/review-item'
import { SURVEY_INTRO_COPY as COPY } from './list-copy'

export function SurveyIntro({ action }: { action: ReactNode }) {
  const { name, comment, service, reply } = COPY.sample
  return (
    <FeatureIntro
      title={COPY.title}
      specimen={
        <ReviewItem
          displayName={name}
          at={Date.now()}
          score={5}
          comment={comment}
          services={[service]}
          verified
          reply={{ text: reply }}
        />
      }
      benefits={[
        { icon: <MessageSquareText />, text: afterVisitHelp(DEFAULT_AFTER_VISIT_DELAY) },
        { icon: <MessageCircleQuestionMark />, text: COPY.replying },
        { icon: <Globe />, text: COPY.showing },
      ]}
      action={action}
    />
  )
}
