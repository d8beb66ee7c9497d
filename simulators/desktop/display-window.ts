const windows = new BroadcastChannel('simulated-display')

export const isDisplayWindow = () => location.pathname.startsWith('/display')

windows.onmessage = () => isDisplayWindow() && window.close()

export function closeDisplay() {
  windows.postMessage('close')
  // A channel does not hear itself. The command is answered first.
  if (isDisplayWindow()) setTimeout(() => window.close())
}

/** With an opener the new window would start as a blank page, and a test's init scripts would not run in it again. */
export const openDisplay = () => void window.open('/display', '_blank', 'popup,noopener,width=960,height=540')
