/*
 * Shows one recommendation as a row with two actions: the row itself follows the advice, and a
 * small button over its end puts it off. Both report to the callbacks of useHomeRecommendations,
 * and its busy value decides which of them spins and which is only held.
 */
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { ListRow } from '@/kit/lists/list-row'
import { IconCircle } from '@/kit/marks/icon-circle'
import { HOME_COPY } from '../home-copy'
import type { Recommendation } from '../recommendation'
import { GuideIcon, iconOf } from './recommendation-icons'
import type { RecommendationPlace, useHomeRecommendations } from './use-home-recommendations'

/**
 * These come from one call of the hook in the parent and are shared by all rows. A hook call in
 * each row would give each its own busy state.
 */
interface RecommendationRowProps extends Pick<ReturnType<typeof useHomeRecommendations>, 'busy' | 'open' | 'later'> {
  recommendation: Recommendation
  place: RecommendationPlace
}

export function RecommendationRow({ recommendation, place, busy, open, later }: RecommendationRowProps) {
  const { kind, titleFa, whyFa } = recommendation
  const isGuide = place === 'guide'
  // Advice in the guide carries one common mark; elsewhere the icon tells the subject.
  const Icon = isGuide ? GuideIcon : iconOf(recommendation)

  // For the kind logo, a busy value of logo puts a spinner in place of the button, and later-logo
  // makes the button itself busy. Any other value but null only disables both actions. The padding
  // at the row's end keeps the text from running under the floating button.
  return (
    // The divider by its class: with `last:*:`, any element of any page that stops being last restyles all it holds.
    <li className="relative list-none [&:last-child_.h-px]:hidden">
      <ListRow
        asChild
        dividerInset="avatar"
        itemRole="none"
        size="avatar"
        chevron={false}
        disabled={busy !== null}
        leading={
          <IconCircle section={isGuide ? 'vorli' : undefined}>
            <Icon />
          </IconCircle>
        }
        title={<span className="whitespace-normal">{titleFa}</span>}
        description={whyFa}
        className="pe-16"
      >
        <button type="button" onClick={() => open(recommendation, place)} />
      </ListRow>
      {/* A button may not lie inside another, so it floats over the row's end. */}
      <div className="absolute inset-y-0 -end-2 flex items-center">
        {busy === kind ? (
          <Spinner className="me-4" />
        ) : (
          <Button
            type="button"
            variant="text"
            size="sm"
            aria-label={`${HOME_COPY.later}: ${titleFa}`}
            disabled={busy !== null}
            busy={busy === `later-${kind}`}
            onClick={() => later(recommendation)}
            className="px-3 text-ink-2"
          >
            {HOME_COPY.later}
          </Button>
        )}
      </div>
    </li>
  )
}
