export function vibrate(milliseconds: number) {
  try {
    navigator.vibrate?.(milliseconds)
  } catch {
    // A tick under the finger is a courtesy; some web views refuse it.
  }
}
