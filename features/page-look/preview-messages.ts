/** The `type` of the window messages between the theme editor and the public page in its frame. */
export const PREVIEW_MESSAGES = {
  /** From the page, once it listens. */
  ready: 'vorla:page-preview:ready',
  /** To the page, with `config` and perhaps `tagline`. */
  config: 'vorla:page-preview:config',
  /** To the page, with the `part` to bring into view. */
  focus: 'vorla:page-preview:focus',
}

export type PreviewFocusPart = 'top' | 'page-services'
