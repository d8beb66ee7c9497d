// The pieces from which a simulator draws its tray. Whatever is false, null or undefined is left out.

export type TrayPart = Node | string | false | null | undefined

export function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, props: object, ...parts: TrayPart[]) {
  const made = document.createElement(tag)
  Object.assign(made, props)
  made.append(...parts.flatMap((part) => part || []))
  return made
}

export const section = (title: string, ...parts: TrayPart[]) =>
  element('section', {}, element('h2', {}, title), ...parts)

/** Leaves the focus in the panel, as a phone's own keys do. */
export const button = (label: TrayPart, press: () => unknown) =>
  element('button', { type: 'button', onclick: press, onmousedown: (event: Event) => event.preventDefault() }, label)

export function toggle(label: string, checked: boolean, set: (checked: boolean) => unknown) {
  return element('label', {}, element('input', { type: 'checkbox', checked, onchange: () => set(!checked) }), label)
}

export function choice<Value extends string>(
  label: string,
  values: readonly Value[],
  chosen: string,
  set: (value: Value) => unknown,
) {
  const options = values.map((value) => element('option', { selected: value === chosen }, value))
  const select = element('select', { onchange: () => set(select.value as Value) }, ...options)
  return element('label', {}, label, select)
}

/** What was typed outlives the redrawing of the tray. */
const typed = new Map<string, string>()

/** A text with the button that sends it. */
export function field(label: string, initial: string, send: (text: string) => unknown) {
  const input = element('input', {
    value: typed.get(label) ?? initial,
    ariaLabel: label,
    oninput: () => typed.set(label, input.value),
  })
  return element(
    'div',
    { className: 'field' },
    input,
    button(label, () => send(input.value)),
  )
}

/** Something that the shell puts out: a notification, a widget. With `open` it can be tapped. */
export function card(title: string, text: string, open?: () => unknown) {
  const made = open ? button(null, open) : element('div', {})
  made.append(element('b', { dir: 'auto' }, title), element('span', { dir: 'auto' }, text))
  return Object.assign(made, { className: 'card' })
}

export const note = (text: string) => element('p', {}, text)

export const picture = (alt: string, src: string) => element('img', { alt, src })
