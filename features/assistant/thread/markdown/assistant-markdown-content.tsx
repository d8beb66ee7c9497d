// Answers quote names and notes that customers wrote. So nothing in one may run, load or lead anywhere by itself:
// raw HTML stays text, a picture is only its description, and links go into the panel or to https in a new tab.
import { compiler, type MarkdownToJSX } from 'markdown-to-jsx/react'
import { Children, type ComponentProps, isValidElement, type ReactNode, useMemo } from 'react'
import { Link } from '@/core/router'
import { safePanelPath } from '@/core/safe-panel-path'
import { cn } from '@/kit/foundation/cn'
import { NewTabLink } from '../new-tab-link'
import { type AnswerTextProps, PlainAnswer } from './plain-answer'

type Parent = { children?: ReactNode }

const textOf = (children: ReactNode): string =>
  Children.toArray(children)
    .map((child) => (isValidElement<Parent>(child) ? textOf(child.props.children) : String(child)))
    .join('')

/** Not dir="auto", which goes by the first letter: a Persian sentence may begin with a customer's Latin name. */
function directionOf(children: ReactNode) {
  const text = textOf(children)
  return /[a-z]/i.test(text) && !/[\u0600-\u06ff]/.test(text) ? 'ltr' : 'rtl'
}

function Block({
  as: Tag,
  look,
  start,
  children,
}: Parent & { as: 'p' | 'ul' | 'ol' | 'blockquote'; look?: string; start?: number }) {
  return (
    <Tag dir={directionOf(children)} start={start} className={look}>
      {children}
    </Tag>
  )
}

const LINK = 'font-medium underline decoration-ink-3 underline-offset-4 hover:decoration-ink'

function AnswerLink({ href = '', children }: ComponentProps<'a'>) {
  const path = safePanelPath(href)
  if (path) {
    return (
      <Link href={path} className={LINK}>
        {children}
      </Link>
    )
  }
  if (!/^https:\/\//i.test(href)) return children
  return (
    <NewTabLink href={href} title={href} className={LINK}>
      {children}
    </NewTabLink>
  )
}

function AnswerTable({ children }: Parent) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: a wide table must be scrollable by keyboard
    <div tabIndex={0} className="focus-inset overflow-x-auto rounded-lg bg-surface">
      <table className="wrap-normal w-full text-body-sm [&_:is(th,td)]:px-3 [&_:is(th,td)]:py-1.5 [&_tbody_tr]:border-t [&_th]:whitespace-nowrap [&_th]:text-start [&_th]:text-caption [&_th]:text-ink-2">
        {children}
      </table>
    </div>
  )
}

const block = (as: ComponentProps<typeof Block>['as'], look?: string) => ({ component: Block, props: { as, look } })

/** A heading of an answer is no heading of the page. */
const HEADING = block('p', 'font-bold')
const LIST = 'space-y-1 ps-5 marker:text-ink-2'

const OPTIONS = {
  disableParsingRawHTML: true,
  disableFrontmatter: true,
  forceBlock: true,
  breaks: true,
  wrapper: null,
  overrides: {
    ...Object.fromEntries(['h1', 'h2', 'h3', 'h4', 'h5', 'h6'].map((tag) => [tag, HEADING])),
    p: block('p'),
    ul: block('ul', `${LIST} list-disc`),
    ol: block('ol', `${LIST} list-decimal [&[dir=rtl]]:list-[persian]`),
    blockquote: block('blockquote', 'space-y-2 border-line-strong border-s-2 ps-3 text-ink-2'),
    // A footnote would give its box an id of the writer's choosing.
    div: block('p'),
    a: AnswerLink,
    table: AnswerTable,
    img: ({ alt }: ComponentProps<'img'>) => alt,
    input: ({ checked }: ComponentProps<'input'>) => (checked ? '☑' : '☐'),
    // Slanting breaks joined letters.
    em: { props: { className: 'font-medium not-italic' } },
    hr: { props: { className: 'border-line-strong/40' } },
    code: ({ children }: Parent) => (
      <code dir="auto" className="rounded-sm bg-surface px-1 font-sans text-body-sm">
        {children}
      </code>
    ),
    pre: ({ children }: Parent) => (
      <pre dir={directionOf(children)} className="whitespace-pre-wrap rounded-lg bg-surface px-2 py-2">
        {children}
      </pre>
    ),
  },
} satisfies MarkdownToJSX.Options

function draw(content: string, streaming: boolean) {
  try {
    // Only while streaming: the option also hides a bracket or a star that was meant literally.
    return compiler(content, { ...OPTIONS, optimizeForStreaming: streaming })
  } catch {
    // The parser recurses, and a text nested deeply enough must not take the conversation along.
    return <PlainAnswer content={content} />
  }
}

export function AssistantMarkdownContent({ content, streaming = false, className }: AnswerTextProps) {
  const blocks = useMemo(() => draw(content, streaming), [content, streaming])
  return (
    <div data-slot="assistant-markdown" className={cn('max-w-2xl space-y-2 [&_strong]:font-bold', className)}>
      {blocks}
    </div>
  )
}
