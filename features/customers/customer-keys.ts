export const customerKey = (workspaceId: string, customerId: string) => ['customer', workspaceId, customerId] as const

export const customerReportKey = (workspaceId: string, customerId: string) =>
  ['customer-report', workspaceId, customerId] as const

export const customerOrdersKey = (workspaceId: string, customerId: string, page: number, limit: number) =>
  ['customer-orders', workspaceId, customerId, page, limit] as const
