/*
 * Writes a choice's label, plain for every axis but the font, whose label is styled with the
 * family, weight and variation of the mood it names.
 */
import type { ComposeAxis } from '@/features/page-look/compose-choices'
import type { PageThemeChoice } from '@/features/page-look/page-theme-definition'
import { composeFontMood, PAGE_THEME_FONT_FAMILIES } from '@/features/page-look/page-theme-fonts'

/** A font's name is written in that font; it needs `themeFontVariables` around it. */
export function ChoiceLabel({ axis, choice }: { axis: ComposeAxis; choice: PageThemeChoice }) {
  if (axis !== 'font') return choice.label
  // The heading font of the mood is the one shown.
  const { heading, weight, variation } = composeFontMood(choice.value)
  return (
    <span
      className="text-base leading-[inherit]"
      style={{ fontFamily: PAGE_THEME_FONT_FAMILIES[heading], fontWeight: weight, fontVariationSettings: variation }}
    >
      {choice.label}
    </span>
  )
}
