/*
 * Edits colours by slot, each through a native colour input and a text field that share one value.
 * The parent holds the valid colour, while the field keeps its own text so that an unfinished code
 * can stay visible. Both inputs send normalised colours, and the text is compared with the value
 * in that same form.
 */
import { useId, useState } from 'react'
import { BLACK, isHexColor, normalizeHex } from '@/features/page-look/color-math'
import type { PageThemeColors } from '@/features/page-look/page-theme-config'
import type { PageThemeDefinition } from '@/features/page-look/page-theme-definition'
import { Input } from '@/kit/forms/input'
import { cn } from '@/kit/foundation/cn'
import { PALETTE_COPY } from '../theme-copy'

type ColorSlot = PageThemeDefinition['colorSlots'][number]

interface HexColorFieldProps {
  slot: ColorSlot
  value: string
  onChange: (hex: string) => void
}

/** Brand colours are often noted without their "#". */
function colorIn(text: string) {
  // Both 'abc' and '#abc' become '#aabbcc'; '#ab' is no colour and gives null.
  const code = text.startsWith('#') ? text : `#${text}`
  return isHexColor(code) ? normalizeHex(code) : null
}

export function HexColorField({ slot, value, onChange }: HexColorFieldProps) {
  const id = useId()
  const [text, setText] = useState(value)
  // Remembers the last value received, so that a change from outside can be told from a render
  // caused by typing.
  const [seenValue, setSeenValue] = useState(value)
  // Setting state during render makes React render again before it shows the old text. After
  // typing '#abc' the value returns as '#aabbcc', which is what the text means, so the text stays;
  // a colour picked in the colour input differs and replaces it.
  if (value !== seenValue) {
    setSeenValue(value)
    // What is being typed stays while it means this very colour: "#abc" may be on its way to "#abcdef".
    if (colorIn(text) !== value) setText(value)
  }

  // The text is kept even when it is not a colour yet, but the parent hears of complete colours
  // alone. At '#ab' the field is marked invalid and the last valid colour stays in force.
  function type(typed: string) {
    setText(typed)
    const color = colorIn(typed)
    if (color) onChange(color)
  }

  return (
    <div className="flex items-center gap-3">
      <label htmlFor={id} className="flex-1 whitespace-nowrap font-medium text-body-sm">
        {slot.label}
      </label>
      <span
        style={{ background: value }}
        className="inset-ring inset-ring-line-strong size-11 shrink-0 rounded-full outline-ink outline-offset-2 has-focus-visible:outline-2 lg:size-9"
      >
        <input
          type="color"
          value={value}
          aria-label={PALETTE_COPY.pick(slot.label)}
          onChange={({ target }) => onChange(normalizeHex(target.value))}
          className="size-full cursor-pointer opacity-0"
        />
      </span>
      <Input
        id={id}
        dir="ltr"
        value={text}
        maxLength={7}
        spellCheck={false}
        autoComplete="off"
        autoCapitalize="none"
        aria-invalid={!colorIn(text)}
        onChange={({ target }) => type(target.value.trim())}
        className="h-11 w-28 shrink-0 px-2 text-center font-mono"
      />
    </div>
  )
}

interface CustomColorFieldsProps {
  slots: ColorSlot[]
  colors: PageThemeColors
  onChange: (slot: string, hex: string) => void
  className?: string
}

/**
 * A slot without a colour is shown as black, since the colour input needs a value; the parent is
 * not told until the user changes it.
 */
export const CustomColorFields = ({ slots, colors, onChange, className }: CustomColorFieldsProps) => (
  <div className={cn('flex flex-col gap-3 rounded-xl bg-sunken p-3', className)}>
    {slots.map((slot) => (
      <HexColorField
        key={slot.key}
        slot={slot}
        value={colors[slot.key] ?? BLACK}
        onChange={(hex) => onChange(slot.key, hex)}
      />
    ))}
  </div>
)
