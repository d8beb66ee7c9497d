import { IS_DEVELOPMENT } from './build-flags'
import { captureException } from './telemetry/error-monitor'

type Details = Record<string, unknown>

function line(level: string, message: string, data: unknown) {
  const head = `[${new Date().toISOString()}] [${level.toUpperCase()}] ${message}`
  try {
    return data === undefined ? head : `${head} ${JSON.stringify(data)}`
  } catch {
    return head
  }
}

const writerOf = (level: 'debug' | 'log' | 'info' | 'warn') => (message: string, data?: unknown) => {
  if (IS_DEVELOPMENT) console[level](line(level, message, data))
}

/** Writes to the console in development only; in production errors go to the error monitor instead. */
export const logger = {
  debug: writerOf('debug'),
  log: writerOf('log'),
  info: writerOf('info'),
  warn: writerOf('warn'),

  error(error: unknown, data?: Details) {
    if (IS_DEVELOPMENT)
      console.error(line('error', error instanceof Error ? error.message : String(error), data), error)
    else if (error instanceof Error) captureException(error, { contexts: { custom: data ?? {} } })
  },

  apiError(error: Error, endpoint: string, statusCode: number, extra?: Details) {
    const data = { ...extra, endpoint, statusCode }
    // One report with everything: the monitor drops a second report of the same error object.
    const report = {
      contexts: { custom: data },
      tags: { api_endpoint: endpoint, status_code: statusCode },
      extra: data,
    }
    if (IS_DEVELOPMENT) logger.error(error, data)
    else captureException(error, report)
  },
}
