// Server-sent events read from a `fetch` body. The browser's EventSource can neither POST nor send a token.

export interface ServerEvent {
  /** "message" when the block names none. */
  type: string
  /** Empty when the block has none. */
  id: string
  /** The data lines, joined by line ends. */
  data: string
}

const BLANK_LINE = /\r?\n\r?\n/

/** Null for a block without data, such as a heartbeat of comment lines. */
export function parseEventBlock(block: string): ServerEvent | null {
  const lines = block.split(/\r?\n/)
  const valuesOf = (field: string) =>
    lines.filter((line) => line.startsWith(field)).map((line) => line.slice(field.length).trim())
  const data = valuesOf('data:')
  if (data.length === 0) return null
  return { type: valuesOf('event:').at(-1) || 'message', id: valuesOf('id:').at(-1) ?? '', data: data.join('\n') }
}

/**
 * Hands over each event as soon as its block is whole, and a last block that no blank line ends.
 * An abort cancels the body and rejects with an "AbortError", unless it lands while a read is waiting: the body
 * then simply ends. To tell an abort from an end, look at the signal.
 */
export async function readEventStream(
  body: ReadableStream<Uint8Array>,
  onEvent: (event: ServerEvent) => void,
  signal?: AbortSignal,
): Promise<void> {
  const reader = body.getReader()
  const cancel = () => reader.cancel().catch(() => {})
  const decoder = new TextDecoder()
  let unfinished = ''

  function deliver(block: string) {
    const event = parseEventBlock(block)
    if (event) onEvent(event)
  }

  if (signal?.aborted) await cancel()
  signal?.addEventListener('abort', cancel, { once: true })
  try {
    for (;;) {
      if (signal?.aborted) throw new DOMException('Aborted', 'AbortError')
      const { done, value } = await reader.read()
      if (done) break
      const blocks = (unfinished + decoder.decode(value, { stream: true })).split(BLANK_LINE)
      unfinished = blocks.pop() ?? ''
      blocks.forEach(deliver)
    }
    deliver(unfinished + decoder.decode())
  } finally {
    signal?.removeEventListener('abort', cancel)
  }
}
