/*
 * Shows the tools that the assistant uses for a reply. While the turn is pending, a spinner line
 * names the open tool and, after a while, the seconds passed. Once it ends, one tool becomes a
 * single done line, and several fold into a summary that opens to a list. Both forms are drawn
 * from the `activity` of the turn.
 */
import { CheckIcon, ChevronDownIcon } from 'lucide-react'
import { useState } from 'react'
import { useNow } from '@/core/use-now'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import type { ChatTurn, ToolActivity } from '../../model/chat-turn'
import { vorliToolDone, vorliToolStatus, vorliToolsDoneSummary } from '../../vorli-copy'
import { THREAD_COPY } from '../thread-copy'

const SHOW_SECONDS_AFTER_MS = 8000

const LINE = 'flex min-h-5.5 items-center gap-1.5 px-1 text-caption text-ink-2'
/** It belongs to the bubble below, and stands closer to it than the other parts. */
const ABOVE_BUBBLE = 'not-last:-mb-1.5'

const toolDoneText = ({ name, summaryFa }: ToolActivity) =>
  summaryFa ? `${vorliToolDone(name)}، ${summaryFa}` : vorliToolDone(name)

/** What the assistant is looking at, and afterwards what it has looked at. `label` stands in while no tool is open. */
export function ToolActivityLine({ turn, label }: { turn: ChatTurn; label?: string | null }) {
  const { pending, activity = [], startedAt } = turn
  // A finished turn without tools gives `false`, which React draws as nothing.
  if (!pending) return activity.length > 0 && <FinishedTools activity={activity} />

  // When several tools are open at once, the last one in the list is named.
  const openTool = activity.filter(({ done }) => !done).at(-1)
  const text = openTool ? vorliToolStatus(openTool.name) : label
  // The line keeps its room between the last tool and the end of the turn, or the answer would jump twice.
  if (!text && activity.length === 0) return null
  return (
    <p aria-hidden className={cn(LINE, ABOVE_BUBBLE)}>
      {text && <WorkingText text={text} startedAt={startedAt} />}
    </p>
  )
}

function WorkingText({ text, startedAt }: { text: string; startedAt?: number }) {
  // Without a start time there is nothing to count: `elapsedMs` comes out as 0 and the seconds
  // stay hidden. With a start at 1000 and now at 9400, 8400 is over the limit of 8000 and shows as
  // 8; exactly 8000 shows nothing yet.
  const now = useNow(startedAt === undefined ? null : 1000)
  const elapsedMs = now - (startedAt ?? now)
  return (
    <>
      <Spinner className="size-3.5 text-vorli" />
      {text}
      {elapsedMs > SHOW_SECONDS_AFTER_MS && (
        <span className="text-ink-3">{THREAD_COPY.seconds(Math.floor(elapsedMs / 1000))}</span>
      )}
    </>
  )
}

function DoneLine({ tool, className }: { tool: ToolActivity; className?: string }) {
  return (
    <p className={cn(LINE, 'items-start', className)}>
      <CheckIcon aria-hidden className="mt-1 size-3.5" />
      {toolDoneText(tool)}
    </p>
  )
}

/**
 * Starts folded, and the choice to unfold lives here, so it is lost when the line is unmounted.
 */
function FinishedTools({ activity }: { activity: ToolActivity[] }) {
  const [expanded, setExpanded] = useState(false)
  const [first] = activity
  if (first && activity.length === 1) return <DoneLine tool={first} className={ABOVE_BUBBLE} />

  return (
    <div className={cn('flex flex-col items-end', ABOVE_BUBBLE)}>
      <button
        type="button"
        aria-expanded={expanded}
        onClick={() => setExpanded(!expanded)}
        className={cn(LINE, 'touch-target rounded-sm hover:text-ink')}
      >
        {vorliToolsDoneSummary(activity.length)}
        <ChevronDownIcon aria-hidden className={cn('size-3.5 transition-transform', expanded && 'rotate-180')} />
      </button>
      {expanded && (
        <ul>
          {activity.map((tool, index) => (
            <li key={index}>
              <DoneLine tool={tool} />
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}
