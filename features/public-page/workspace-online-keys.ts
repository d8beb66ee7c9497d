export const workspaceOnlineKey = (workspaceId: string) => ['workspace-online', workspaceId] as const
