/**
 * The path, query and fragment of an untrusted address when it stays inside the panel, else null.
 * The browser's own parser decides, because it drops tabs and line breaks and reads "/\host" as a host.
 */
export function safePanelPath(address: string | null | undefined): string | null {
  if (!address?.startsWith('/')) return null
  try {
    const { protocol, host, pathname, search, hash } = new URL(address, location.href)
    // "/.//host" keeps the origin but leaves a path that the next reader takes for a host.
    const staysInside = protocol === location.protocol && host === location.host
    return staysInside && !pathname.startsWith('//') ? pathname + search + hash : null
  } catch {
    return null
  }
}
