/*
 * Shows the chosen member in a row that opens a sheet of members to pick from. The choice itself
 * belongs to the parent, which passes it in and hears of a new one through onChange; only whether
 * the sheet is open is kept here.
 */
import { useState } from 'react'
import type { ActiveMember } from '@/features/team/workspace-member'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { TapSheet } from '@/shell/base/sheets/tap-sheet'
import { NEW_BLOCK_COPY } from './block-copy'

interface MemberPickRowProps {
  members: ActiveMember[]
  viewerId: string | null
  value: string | null
  onChange: (memberId: string) => void
}

/** Whose hours the owner closes. */
export function MemberPickRow({ members, viewerId, value, onChange }: MemberPickRowProps) {
  const [open, setOpen] = useState(false)
  // The viewer's own entry is marked as such; with a null viewerId no entry is.
  const options = members.map(({ id, name }) => ({
    value: id,
    label: id === viewerId ? NEW_BLOCK_COPY.yourself(name) : name,
  }))
  // Undefined when nothing is chosen or the chosen member is not in the list, and the row then
  // shows the prompt to choose.
  const chosen = options.find((option) => option.value === value)

  return (
    <>
      <ListGroup>
        <ListRow
          asChild
          title={NEW_BLOCK_COPY.member}
          help={NEW_BLOCK_COPY.memberHint}
          trailing={chosen?.label ?? NEW_BLOCK_COPY.chooseMember}
        >
          <button type="button" aria-haspopup="dialog" onClick={() => setOpen(true)} />
        </ListRow>
      </ListGroup>
      <TapSheet
        open={open}
        title={NEW_BLOCK_COPY.whichMember}
        options={options}
        value={value ?? ''}
        onPick={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  )
}
