/**
 * The colour family of an area, or the assistant's own. An element with it as `data-section`
 * gives its subtree `--sec`, `--sec-soft` and `--sec-ink`.
 */
export type SectionKey = 'calendar' | 'customers' | 'money' | 'team' | 'page' | 'vorli'
