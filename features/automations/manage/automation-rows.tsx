/*
 * Turns automation-like rows into the items of a shared list group, adding an on/off dot, a
 * chevron and the highlight of the pressed row. A press goes through `useLitPress` together with
 * the row's own handler, and the id it hands back decides which row is lit, so ids must be unique
 * within one `rows` array.
 */
import type { LucideIcon } from 'lucide-react'
import { ON_OFF_LABELS } from '@/core/shared-copy'
import { useLitPress } from '@/core/use-lit-press'
import { type AppItem, AppItemGroup } from '@/kit/lists/app-item-group'
import { ListGroup } from '@/kit/lists/list-group'
import type { SectionKey } from '@/kit/marks/section-key'
import { StatusDot } from '@/kit/marks/status-dot'

export interface AutomationRow extends Pick<AppItem, 'href' | 'onClick'> {
  id: string
  title: string
  description?: string
  icon: LucideIcon
  /** Absent for what has no switch. */
  isEnabled?: boolean
}

interface AutomationRowsProps {
  heading?: string
  section?: SectionKey
  rows: AutomationRow[]
}

/**
 * Called only when `isEnabled` is defined: `false` still gets a neutral dot, while `undefined`
 * gets none.
 */
const stateDot = (isOn: boolean) => (
  <StatusDot tone={isOn ? 'success' : 'neutral'} label={isOn ? ON_OFF_LABELS.on : ON_OFF_LABELS.off} />
)

/** A card of automations, rules or templates. */
export function AutomationRows({ heading, section, rows }: AutomationRowsProps) {
  const [litId, press] = useLitPress()
  const items = rows.map(({ isEnabled, onClick, ...row }) => ({
    ...row,
    onClick: onClick && (() => press(row.id, onClick)),
    isLit: row.id === litId,
    section,
    action: isEnabled !== undefined && stateDot(isEnabled),
    showChevron: Boolean(row.href || onClick),
  }))
  return (
    <ListGroup title={heading}>
      <AppItemGroup items={items} rowSize="icon" />
    </ListGroup>
  )
}
