/*
 * Draws one conversation of the list: a wide button that opens it, with its title and time, and
 * two icon buttons to rename or delete it. It keeps no state and reports each press through the
 * callbacks of the list.
 */
import { PencilIcon, Trash2Icon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { formatSessionTime } from '../../model/message-time'
import type { AgentSession } from '../../model/records'
import { agentSessionTime, agentSessionTitle } from '../../use-agent-sessions'
import { SESSIONS_COPY } from '../thread-copy'

interface SessionRowProps {
  session: AgentSession
  /**
   * Marks the open conversation by background, by font weight and, for screen readers, by
   * `aria-current`.
   */
  active: boolean
  onSelect: () => void
  onRename: () => void
  onDelete: () => void
}

export function SessionRow({ session, active, onSelect, onRename, onDelete }: SessionRowProps) {
  const title = agentSessionTitle(session)
  const time = formatSessionTime(agentSessionTime(session))
  // Each label names the conversation, so the icon buttons of different rows can be told apart
  // when read out. It is also the React key, so the two labels must differ.
  const actions = [
    { label: SESSIONS_COPY.renameOf(title), Icon: PencilIcon, onClick: onRename },
    { label: SESSIONS_COPY.deleteOf(title), Icon: Trash2Icon, onClick: onDelete },
  ]
  // The action buttons stand beside the wide button, not inside it: HTML allows no button within a
  // button, and a press on rename or delete must not also select the row. Without a time, the
  // second line is left out.
  return (
    <li
      className={cn(
        'flex items-center rounded-lg transition-colors large-text:flex-wrap large-text:justify-end',
        active ? 'bg-sunken' : 'hover:bg-sunken/60',
      )}
    >
      <button
        type="button"
        aria-current={active || undefined}
        onClick={onSelect}
        className="focus-inset min-h-12 min-w-0 flex-1 rounded-lg px-3 py-1.5 text-start large-text:basis-full"
      >
        <span className={cn('block truncate', active && 'font-medium')}>
          <bdi>{title}</bdi>
        </span>
        {time && <span className="block text-ink-2 text-micro">{time}</span>}
      </button>
      {actions.map(({ label, Icon, onClick }) => (
        <Button key={label} type="button" variant="text" size="icon" aria-label={label} onClick={onClick}>
          <Icon aria-hidden className="size-4 text-ink-2" />
        </Button>
      ))}
    </li>
  )
}
