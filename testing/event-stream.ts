const encoder = new TextEncoder()

/** An answer of server-sent events that the test writes as it goes. */
export function eventStream() {
  let writer: ReadableStreamDefaultController<Uint8Array>
  let isCancelled = false
  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      writer = controller
    },
    cancel() {
      isCancelled = true
    },
  })

  const stream = {
    response: new Response(body, { headers: { 'Content-Type': 'text/event-stream' } }),
    /** Like a server, it may write on after the reader has gone. */
    send(type: string, data: unknown) {
      if (!isCancelled) writer.enqueue(encoder.encode(`event: ${type}\ndata: ${JSON.stringify(data)}\n\n`))
      return stream
    },
    close() {
      if (!isCancelled) writer.close()
      return stream
    },
    /** As when the network goes away. */
    cut: () => writer.error(new TypeError('network error')),
    isCancelled: () => isCancelled,
  }
  return stream
}
