import { refreshGlobalData } from '@/core/workspace/session-loading'

/** The retry of a screen that has no business to read: only the account's own read can bring one. */
export const reloadWorkspaces = () => refreshGlobalData()
