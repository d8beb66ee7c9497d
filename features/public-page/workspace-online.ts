/** The stored look of the public page. */
export interface PageThemeConfig {
  /** The ids of at most three services that the page puts first. */
  featured?: string[]
}

export interface WorkspaceOnlineTheme {
  /** The look that customers see. */
  published: PageThemeConfig | null
  draft: PageThemeConfig | null
}

/** A workspace's public booking page. */
export interface WorkspaceOnline {
  id: string
  slug: string | null
  status: 'active' | 'inactive'
  theme?: WorkspaceOnlineTheme | null
}
