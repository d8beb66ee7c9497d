import type { RequestConfig } from './api-client'

export const NO_CACHE_HEADERS = { 'Cache-Control': 'no-cache', Pragma: 'no-cache' }

/** The config of a read that no cache on the way may answer. */
export function freshRead(config: RequestConfig = {}): RequestConfig {
  return {
    ...config,
    params: { ...config.params, _fresh: Date.now() },
    headers: { ...config.headers, ...NO_CACHE_HEADERS },
  }
}
