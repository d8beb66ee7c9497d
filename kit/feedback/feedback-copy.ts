/**
 * Holds the wording that the retry, loading and notice components share.
 */
export const FEEDBACK_COPY = {
  retry: 'دوباره امتحان کنید',
  loading: 'در حال بارگذاری',
  noWorkspace: 'اول مجموعه‌ای را انتخاب کنید.',
}
