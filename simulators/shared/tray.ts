import { button, element, type TrayPart } from './tray-parts'

const STYLE = `
  * { box-sizing: border-box; margin: 0 }
  @font-face { font-family: Vazirmatn; src: url(/fonts/vazirmatn-rd.woff2); font-weight: 100 900 }
  body { background: #1d2327; color: #e8edf0; font: 12px/1.5 Vazirmatn, sans-serif }
  header { position: sticky; top: 0; background: #1d2327 }
  header button { width: 100%; height: 28px; padding: 0; border-radius: 0; background: none; font-weight: 600 }
  .closed header button { height: 100vh; writing-mode: vertical-rl }
  section { display: flex; flex-wrap: wrap; gap: 6px 8px; padding: 8px 10px; border-top: 1px solid #39434a }
  h2 { width: 100%; color: #9fb0ba; font-size: 10px; letter-spacing: .06em; text-transform: uppercase }
  p { width: 100%; color: #b9c6cd; overflow-wrap: anywhere }
  button, input, select { border: 0; border-radius: 6px; padding: 4px 8px; background: #39434a; color: inherit; font: inherit }
  button { cursor: pointer }
  button:hover { filter: brightness(1.2) }
  label { display: flex; align-items: center; gap: 6px }
  img { width: 100%; border-radius: 4px }
  .field { display: flex; gap: 6px; width: 100% }
  .field input { flex: 1; min-width: 0; background: #11161a }
  .card { display: grid; width: 100%; padding: 6px 10px; border-radius: 8px; background: #e8edf0; color: #11161a }
  .card > * { text-align: start; white-space: pre-line }
`

const PLACE =
  'position:fixed;left:0;z-index:2147483647;border:0;border-radius:0 10px 10px 0;box-shadow:0 2px 12px #0006'
const CLOSED = 'top:42%;width:18px;height:96px;opacity:.8'
const OPEN = 'top:8px;width:300px;height:min(640px,calc(100% - 16px))'

interface TrayContent {
  title: () => string
  draw: () => TrayPart[]
}

/**
 * The controls that a person uses in place of a real device. The tray lies in a frame of its own beside the body: a
 * press in the panel's document would count as one outside an open sheet, and close it.
 * It shows by itself when the server put the simulator into the page; a test calls `show`.
 */
export function createTray({ title, draw }: TrayContent) {
  const frame = element('iframe', { title: 'Simulator', srcdoc: `<!doctype html><style>${STYLE}</style>` })
  let isOpen = false

  function redraw() {
    frame.style.cssText = `${PLACE};${isOpen ? OPEN : CLOSED}`
    const body = frame.contentDocument?.body
    if (!body) return
    const handle = button(isOpen ? `${title()} ✕` : title(), () => {
      isOpen = !isOpen
      redraw()
    })
    const parts = isOpen ? draw() : []
    body.replaceChildren(
      element('main', { className: isOpen ? '' : 'closed' }, element('header', {}, handle), ...parts),
    )
  }

  function show() {
    frame.onload = redraw
    redraw()
    if (!frame.isConnected) document.documentElement.append(frame)
  }

  if (document.currentScript) document.addEventListener('DOMContentLoaded', show)
  return { show, redraw }
}
