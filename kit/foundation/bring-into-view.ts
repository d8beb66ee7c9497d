/** The ref of a message that may appear out of sight. Under a floating bar, give it a bottom scroll margin. */
export function bringIntoView(message: HTMLElement | null) {
  message?.scrollIntoView({ block: 'nearest' })
}
