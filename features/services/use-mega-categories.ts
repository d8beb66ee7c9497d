import { useCallback, useEffect, useState } from 'react'
import { megaCategoriesApi } from './mega-categories-api'
import type { MegaCategory } from './service'

export function useMegaCategories() {
  const [categories, setCategories] = useState<MegaCategory[]>([])
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading')

  const reload = useCallback(async () => {
    setStatus('loading')
    try {
      setCategories(await megaCategoriesApi.getMegaCategories())
      setStatus('loaded')
    } catch {
      setStatus('failed')
    }
  }, [])

  useEffect(() => {
    void reload()
  }, [reload])

  return { categories, loading: status === 'loading', failed: status === 'failed', reload }
}
