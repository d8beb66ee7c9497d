/** Adds an outside script to the page, once for each element id. */
export function loadScript(id: string, src: string) {
  if (document.getElementById(id)) return
  document.head.append(Object.assign(document.createElement('script'), { id, src, async: true }))
}
