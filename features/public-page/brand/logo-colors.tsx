/*
 * Shows the colours taken from the logo as round swatches, with a sentence that links to the theme
 * section, where they can be turned into a palette.
 */
import { useId } from 'react'
import { Link } from '@/core/router'
import { getWorkspaceOnlineSectionHref, WORKSPACE_ONLINE_SECTIONS } from '../parts/workspace-online-sections'
import { LOGO_COPY } from './brand-copy'

/**
 * Each string is at once the React key, the tooltip, the CSS background and the text for screen
 * readers, so the list should hold valid CSS colours without duplicates.
 */
export function LogoColors({ colors }: { colors: string[] }) {
  // Ties the visible heading to the list as its accessible name, with an id that stays unique if
  // the block is rendered twice.
  const labelId = useId()
  return (
    <div className="flex flex-col gap-2 rounded-xl bg-sunken p-4">
      <p id={labelId} className="font-semibold text-caption">
        {LOGO_COPY.colors}
      </p>
      <ul aria-labelledby={labelId} className="flex flex-wrap gap-2">
        {colors.map((color) => (
          <li
            key={color}
            title={color}
            className="size-7 rounded-full ring-1 ring-ink/20 ring-inset"
            style={{ backgroundColor: color }}
          >
            <span className="sr-only">{color}</span>
          </li>
        ))}
      </ul>
      <p className="text-body-sm text-ink-2">
        {LOGO_COPY.beforeThemeLink}
        <Link href={getWorkspaceOnlineSectionHref('theme')} className="text-ink underline underline-offset-4">
          {WORKSPACE_ONLINE_SECTIONS.theme.title}
        </Link>
        {LOGO_COPY.afterThemeLink}
      </p>
    </div>
  )
}
