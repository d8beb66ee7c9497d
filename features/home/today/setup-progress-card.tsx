/*
 * Shows how far the setup has come and offers its current step, to be started alone or with a
 * guide. Everything shown comes from the view, and the buttons call back to the parent with the
 * step's key, so nothing is navigated or tracked here. The business type is a special case: it has
 * a fixed path, and anyone but the owner sees a note in place of the buttons.
 */
import { toPersianDigits } from '@/core/digits'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { Progress } from '@/kit/feedback/progress'
import type { GetStartedView } from '../get-started'

const SETUP_COPY = {
  progress: 'پیشرفت راه‌اندازی',
  // The digits are converted in the finished phrase, which covers both numbers in one call.
  count: (done: number, total: number) => toPersianDigits(`${done} از ${total}`),
  done: (count: string) => `${count} انجام شد: `,
  start: 'شروع',
  withGuide: 'با راهنما',
}

const BUSINESS_TYPE_PATH = '/setup/business-type'

interface SetupProgressCardProps {
  /**
   * The parent has to narrow the view to the 'progress' mode first, as the card relies on there
   * being a current step.
   */
  view: Extract<GetStartedView, { mode: 'progress' }>
  isOwner: boolean
  vorliEnabled: boolean
  onStart: (path: string | undefined, key: string) => void
  onGuide: (title: string, key: string) => void
}

export function SetupProgressCard({ view, isOwner, vorliEnabled, onStart, onGuide }: SetupProgressCardProps) {
  const { steps, done, total, current } = view
  const { key, titleFa = '', issues } = current
  const isType = key === 'business_type'
  const byOwner = isType && !isOwner
  // A single issue says more exactly what is missing, so its title takes the place of the general
  // hint. With none or several, the hint stays.
  const ownHint = issues?.length === 1 ? issues[0]?.titleFa : current.hintFa
  const count = SETUP_COPY.count(done, total)
  // The strict comparison leaves out steps whose done is missing or anything other than true.
  const doneTitles = steps.filter((step) => step.done === true).map((step) => step.titleFa)

  // Math.max(1, total) below keeps a setup without steps from dividing by zero.
  return (
    <div data-slot="setup-progress-card" className="flex flex-col gap-3">
      <Progress
        aria-label={SETUP_COPY.progress}
        aria-valuetext={count}
        value={Math.round((done / Math.max(1, total)) * 100)}
        max={total}
        aria-valuenow={done}
        className="h-1.5"
      />
      {done > 0 && <p className="text-caption">{SETUP_COPY.done(count) + doneTitles.join('، ')}</p>}
      <div className="grid grid-cols-[auto_minmax(0,1fr)] gap-x-3 rounded-xl bg-sunken p-4">
        <span aria-hidden className="mt-0.5 size-5.5 rounded-full border-[1.5px] border-current border-dashed" />
        <h2 className="text-headline">{titleFa}</h2>
        <p className="col-start-2 text-body-sm">{byOwner ? PERMISSION_COPY.businessTypeByOwner : ownHint}</p>
        {!byOwner && (
          <div className="col-start-2 mt-3 flex gap-2 large-text:flex-wrap">
            <Button type="button" onClick={() => onStart(isType ? BUSINESS_TYPE_PATH : current.link?.path, key)}>
              {SETUP_COPY.start}
            </Button>
            {vorliEnabled && (
              <Button type="button" variant="text" onClick={() => onGuide(titleFa, key)}>
                {SETUP_COPY.withGuide}
              </Button>
            )}
          </div>
        )}
      </div>
    </div>
  )
}
