// What a fresh document would take from the user.

let holders = 0
let typedIn: HTMLInputElement[] = []

function askBeforeUnload(event: BeforeUnloadEvent) {
  event.preventDefault()
  event.returnValue = ''
}

/** Until the returned function is called, the browser asks its own question before the tab is closed or reloaded. */
export function holdUnsavedInput() {
  holders++
  window.addEventListener('beforeunload', askBeforeUnload)
  return () => {
    if (--holders === 0) window.removeEventListener('beforeunload', askBeforeUnload)
  }
}

/** Not every field has a guard (a search, the note in a sheet), so the root notes where the user types. */
export function noteTyping({ target }: Event) {
  const typed = target as HTMLInputElement
  // A switch saves itself, or stands in a form with a guard.
  if (typed.type === 'checkbox' || typed.type === 'radio') return
  typedIn = [...typedIn.filter((field) => field.isConnected && field !== typed), typed]
}

export const hasUnsavedInput = () => holders > 0 || typedIn.some((field) => field.isConnected && field.value)

/** Reloads without the browser's question, for when the user has already chosen to leave. */
export function reloadUnasked() {
  window.removeEventListener('beforeunload', askBeforeUnload)
  window.location.reload()
}
