// A file of its own: it names the code of every page, so it grows with the panel and changes with every release.
import type { ComponentType, ReactNode } from 'react'

export interface PageModule {
  default: ComponentType
  Section?: ComponentType<{ children: ReactNode }>
}

export const PAGE_MODULES = import.meta.glob<PageModule>('/pages/**/*.tsx')
