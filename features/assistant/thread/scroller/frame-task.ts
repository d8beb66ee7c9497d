/** Work that runs once on the next animation frame, however often it is asked for until then. */
export function createFrameTask(work: () => void) {
  let frame: number | null = null
  return {
    schedule() {
      frame ??= requestAnimationFrame(() => {
        frame = null
        work()
      })
    },
    cancel() {
      if (frame !== null) cancelAnimationFrame(frame)
      frame = null
    },
  }
}
