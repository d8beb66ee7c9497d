/** Sonner is a fifth of what home would fetch, and the first view says nothing with it. */
export const loadToast = async () => (await import('@/kit/feedback/toast')).toast
