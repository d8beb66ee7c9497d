/*
 * Draws the avatar from the member's own name. It asks ownNameOf and not workspaceMemberName,
 * because the latter fills in a placeholder and the icon would never be chosen.
 */
import { UserRound } from 'lucide-react'
import { Avatar, type AvatarProps, avatarVariants } from '@/kit/marks/avatar'
import { ownNameOf, type WorkspaceMember } from './workspace-member'

export function MemberAvatar({ member, size }: { member: WorkspaceMember; size?: AvatarProps['size'] }) {
  const name = ownNameOf(member)
  if (name) return <Avatar name={name} size={size} decorative />
  return (
    <span aria-hidden className={avatarVariants({ size })}>
      <UserRound className="size-1/2" />
    </span>
  )
}
