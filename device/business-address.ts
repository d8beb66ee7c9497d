// A notice is about one business, and a payer comes back from the bank to one. The panel may have another one open.
const BUSINESS = 'business'

export function addressInBusiness(path: string, workspaceId: string) {
  const [page, query] = path.split('?')
  return `${page}?${new URLSearchParams([...new URLSearchParams(query), [BUSINESS, workspaceId]])}`
}

/** `path` is a path of the panel, and comes back without the business that it may name. */
export function readBusinessAddress(path: string): { path: string; workspaceId: string | null } {
  const [, page = '', search = '', hash = ''] = /^([^?#]*)(\?[^#]*)?(.*)$/.exec(path) ?? []
  const query = new URLSearchParams(search)
  const workspaceId = query.get(BUSINESS)
  if (workspaceId === null) return { path, workspaceId }
  query.delete(BUSINESS)
  return { path: page + (query.size > 0 ? `?${query}` : '') + hash, workspaceId }
}
