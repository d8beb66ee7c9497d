/*
 * Lets those who may manage the workspace switch online booking on or off for one customer. The
 * switch shows the wanted value while its request runs, then falls back to the `blocked` prop.
 */
import { useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { bookingRulesApi } from '@/features/booking-rules/booking-rules-api'
import { toast } from '@/kit/feedback/toast'
import { SwitchRow } from '@/kit/lists/switch-row'
import { ONLINE_BOOKING_COPY } from './profile-copy'

interface OnlineBookingBlockRowProps {
  workspaceId: string
  customerId: string
  blocked: boolean
  /** Gets what the server stored, and settles once `blocked` says the same. */
  onChanged: (blocked: boolean) => unknown
}

export function OnlineBookingBlockRow({ workspaceId, customerId, blocked, onChanged }: OnlineBookingBlockRowProps) {
  const { canManage } = useWorkspaceAccess()
  /** Shown while its request runs. */
  const [wanted, setWanted] = useState<boolean | null>(null)
  if (!canManage) return null

  // The switch speaks of allowing, the server of blocking, so the value is inverted: switching off
  // passes `false` and stores `true`. `wanted` is cleared only after `onChanged` has settled,
  // otherwise the switch would jump back to the old value for a moment. After a failure, clearing
  // it restores the old position.
  async function change(isAllowed: boolean) {
    setWanted(!isAllowed)
    try {
      const { onlineBookingBlocked } = await bookingRulesApi.setCustomerBlocked(workspaceId, customerId, !isAllowed)
      toast.success(ONLINE_BOOKING_COPY.saved)
      await onChanged(onlineBookingBlocked)
    } catch (error) {
      tellFailure(error, ONLINE_BOOKING_COPY.failed)
    } finally {
      setWanted(null)
    }
  }

  const isBlocked = wanted ?? blocked
  return (
    <SwitchRow
      title={ONLINE_BOOKING_COPY.title}
      help={isBlocked ? ONLINE_BOOKING_COPY.blocked : ONLINE_BOOKING_COPY.allowed}
      checked={!isBlocked}
      disabled={wanted !== null}
      onCheckedChange={change}
    />
  )
}
