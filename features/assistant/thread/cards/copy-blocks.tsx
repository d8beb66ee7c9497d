/*
 * Lists texts that are ready to copy, each in its own box with a copy button. CopyBlocks flattens
 * the items of several parts into one list, and each CopyItem keeps its own copy state, so a tick
 * on one row leaves the others alone.
 */
import { CheckIcon, CopyIcon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import type { CopyBlock, CopyBlocksPart } from '../../model/message-parts'
import { CARD_COPY } from '../thread-copy'
import { useCopyFeedback } from './use-copy-feedback'

/**
 * Handed to useCopyFeedback with each text.
 */
const TICK_MS = 1500

/** The ready texts of one turn, as one list. */
export function CopyBlocks({ blocks }: { blocks: readonly CopyBlocksPart[] }) {
  // The index starts again at 0 in each part, so the part's id goes into the key: parts a with two
  // items and b with one give a:0, a:1 and b:0. Parts without items add nothing, and if none is
  // left no empty list is drawn.
  const entries = blocks.flatMap(({ id, items }) => items.map((item, index) => ({ key: `${id}:${index}`, item })))
  if (entries.length === 0) return null
  return (
    <ul data-slot="copy-blocks" className="flex w-full max-w-sm flex-col gap-2">
      {entries.map(({ key, item }) => (
        <CopyItem key={key} item={item} />
      ))}
    </ul>
  )
}

function CopyItem({ item: { labelFa, text } }: { item: CopyBlock }) {
  const { state, copy } = useCopyFeedback(text, TICK_MS)

  // The icon only tells copied from everything else, so a failure shows in the toast alone.
  async function copyAndTell() {
    if (await copy()) toast.success(CARD_COPY.blockCopied)
    else toast.error(CARD_COPY.blockNotCopied)
  }

  return (
    <li className="rounded-card border bg-surface px-4 pt-1.5 pb-3">
      <div className="flex items-center justify-between gap-2">
        <p className="text-caption text-ink-2">{labelFa}</p>
        <Button
          type="button"
          variant="text"
          size="icon-sm"
          aria-label={CARD_COPY.copyBlock(labelFa)}
          onClick={copyAndTell}
          className="icons-4 -me-2.5"
        >
          {state === 'copied' ? <CheckIcon aria-hidden className="text-success" /> : <CopyIcon aria-hidden />}
        </Button>
      </div>
      <p dir="auto" className="wrap-anywhere select-text whitespace-pre-wrap text-body-sm">
        {text}
      </p>
    </li>
  )
}
