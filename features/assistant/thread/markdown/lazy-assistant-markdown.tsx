import { lazyPart } from '@/core/lazy-part'
import { PlainAnswer } from './plain-answer'

/** Without the renderer, on its way or gone, an answer can still be read. */
export const LazyAssistantMarkdown = lazyPart(
  () =>
    import('./assistant-markdown-content').then(
      (code) => code.AssistantMarkdownContent,
      () => PlainAnswer,
    ),
  { Waiting: PlainAnswer },
)
