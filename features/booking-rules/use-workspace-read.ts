import { useCallback, useEffect, useState } from 'react'
import { latest } from '@/core/latest'

interface Read<T> {
  status: 'loading' | 'failed' | 'loaded'
  /** The last answer, also while a newer one is awaited. */
  data?: T
  error?: unknown
}

/**
 * Reads afresh on every visit and caches nothing. It serves one workspace: the caller is keyed by its id,
 * so that a late answer about one business never reaches the screen of another.
 */
export function useWorkspaceRead<T>(workspaceId: string | undefined, read: (workspaceId: string) => Promise<T>) {
  const [state, setState] = useState<Read<T>>({ status: 'loading' })
  const [loads] = useState(latest)
  const setData = useCallback(
    (data: T) => {
      loads.cancel()
      setState({ status: 'loaded', data })
    },
    [loads],
  )

  const reload = useCallback(async () => {
    if (!workspaceId) return
    const isLatest = loads.begin()
    setState(({ data }) => ({ status: 'loading', data }))
    try {
      const data = await read(workspaceId)
      if (isLatest()) setData(data)
    } catch (error) {
      if (isLatest()) setState({ status: 'failed', error })
    }
  }, [workspaceId, read, loads, setData])

  /** Reads again behind what is shown, which stays when that fails. */
  async function refresh() {
    if (!workspaceId) return
    const isLatest = loads.begin()
    const data = await read(workspaceId).catch(() => null)
    if (data && isLatest()) setData(data)
  }

  useEffect(() => void reload(), [reload])

  return { ...state, reload, refresh, setData }
}
