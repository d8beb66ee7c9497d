import { useEffect } from 'react'
import { usePath } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { flushSettle, onSettleResult, type SettleResult, settleDone } from './settle'

/** Gives a screen the function that closes an order through the settle queue. Leaving sends the waiting close. */
export function useSettleDone(onResult?: (result: SettleResult) => void) {
  const path = usePath()
  const workspaceId = useWorkspaceId()

  useEffect(() => flushSettle, [path])
  useEffect(() => onResult && onSettleResult(onResult), [onResult])

  return (row: { id: string; customerName: string }) => (workspaceId ? settleDone(row, workspaceId) : false)
}
