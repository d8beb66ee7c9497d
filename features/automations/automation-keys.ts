export const quietAutomationsKey = (workspaceId: string) => ['automations-quiet', workspaceId] as const
