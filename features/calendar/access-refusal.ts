import { isAppError } from '@/core/errors/app-error'

export const ACCESS_DENIED = 'WORKSPACE_ACCESS_DENIED'

/** The business keeps its appointments from this account, so asking again by itself is of no use. */
export const isRefusal = (error: unknown) =>
  isAppError(error) && (error.statusCode === 403 || error.code === ACCESS_DENIED)
