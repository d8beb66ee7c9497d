/*
 * Resolves a page theme into CSS variables and sets them on one block, so the look reaches its
 * children by inheritance and leaves the rest of the screen alone.
 */
import { type ComponentProps, useMemo } from 'react'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import { pageLookVariables, resolvePageTheme } from '@/features/page-look/resolve-page-theme'
import { themeFontVariables } from '@/features/page-look/theme-font-variables'
import { cn } from '@/kit/foundation/cn'
import { useColorScheme } from '@/kit/foundation/theme-provider'

/**
 * Style is left out because the remaining props are spread after it, and a passed style would
 * replace all the variables.
 */
interface PageThemeSurfaceProps extends Omit<ComponentProps<'div'>, 'style'> {
  config: PageThemeConfig | null
}

/** A block whose children are painted in the public page's look; without one, in the default look. */
export function PageThemeSurface({ config, className, ...props }: PageThemeSurfaceProps) {
  const look = useMemo(() => resolvePageTheme(config), [config])
  // In dark mode the look's dark tokens are spread last and override the same variables; the
  // others stay.
  const isDark = useColorScheme() === 'dark'
  return (
    <div
      data-slot="page-theme-surface"
      className={cn(themeFontVariables, className)}
      style={{ ...pageLookVariables(look), ...(isDark && look.tokens.dark) }}
      {...props}
    />
  )
}
