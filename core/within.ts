/** Rejects with a "TimeoutError" when the answer takes longer. What was asked goes on unheeded. */
export function within<Answer>(milliseconds: number, answer: Promise<Answer>): Promise<Answer> {
  let timer: ReturnType<typeof setTimeout>
  const late = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new DOMException('No answer in time', 'TimeoutError')), milliseconds)
  })
  return Promise.race([answer, late]).finally(() => clearTimeout(timer))
}
