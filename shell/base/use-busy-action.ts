import { useState } from 'react'

export interface BusyAction {
  busy: boolean
  run(): void
}

/** An action that takes no second tap while it runs. It starts inside the tap, as new tabs and prompts require. */
export function useBusyAction(action: () => Promise<unknown>): BusyAction {
  const [busy, setBusy] = useState(false)
  return {
    busy,
    run() {
      if (busy) return
      setBusy(true)
      action().finally(() => setBusy(false))
    },
  }
}
