import { useState } from 'react'
import type { ActiveMember } from '@/features/team/workspace-member'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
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
  const nameOf = ({ id, name }: ActiveMember) => (id === viewerId ? NEW_BLOCK_COPY.yourself(name) : name)
  const pick = (memberId: string) => {
    onChange(memberId)
    setOpen(false)
  }
  const chosen = members.find(({ id }) => id === value)

  return (
    <>
      <ListGroup>
        <ListRow
          asChild
          title={NEW_BLOCK_COPY.member}
          help={NEW_BLOCK_COPY.memberHint}
          trailing={chosen ? nameOf(chosen) : NEW_BLOCK_COPY.chooseMember}
        >
          <button type="button" aria-haspopup="dialog" onClick={() => setOpen(true)} />
        </ListRow>
      </ListGroup>
      <ResponsiveDialog open={open} onOpenChange={setOpen}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{NEW_BLOCK_COPY.whichMember}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <ChoiceGroup aria-label={NEW_BLOCK_COPY.member} value={value} onPick={pick}>
            {members.map((member) => (
              <ChoiceTile key={member.id} value={member.id} label={nameOf(member)} />
            ))}
          </ChoiceGroup>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
