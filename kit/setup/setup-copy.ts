/**
 * Persian texts for the setup components; numbers arrive already formatted.
 */
export const SETUP_COPY = {
  progress: 'پیشرفت',
  stepOf: (step: string, total: string) => `قدم ${step} از ${total}`,
  countOf: (step: string, total: string) => `${step} از ${total}`,
  optional: 'اختیاری',
}
