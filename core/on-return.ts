const GAP_MS = 10_000

/** Calls back when the panel is looked at again, at most once in ten seconds. */
export function onReturn(reload: () => void) {
  let reloadedAt = Date.now()
  function look() {
    if (document.visibilityState !== 'visible' || Date.now() - reloadedAt < GAP_MS) return
    reloadedAt = Date.now()
    reload()
  }
  window.addEventListener('focus', look)
  document.addEventListener('visibilitychange', look)
  return () => {
    window.removeEventListener('focus', look)
    document.removeEventListener('visibilitychange', look)
  }
}
