import { create } from 'zustand'

/**
 * Sonner is too heavy for the sign-in page, so the root mounts the kit's Toaster only once this is true.
 * Nothing is lost meanwhile: Sonner replays its waiting toasts to a Toaster that mounts late.
 */
export const useToasterWanted = create(() => false)

export function requestToaster() {
  useToasterWanted.setState(true)
}

/** The id under which the global handler of failed requests says a text. */
export const globalToastId = (text: string) => `api:${text}`

/** What the kit's PlainNotice shows. It needs no code beyond the first load, and stays until it is closed. */
export const usePlainNotice = create<{ text: string; offersReload: boolean } | null>(() => null)

export function showPlainNotice(text: string, { offersReload = false } = {}) {
  usePlainNotice.setState({ text, offersReload }, true)
}

/** Toasts that share an id never stack. When Sonner cannot be loaded, the text is shown plainly. */
export async function showErrorToast(text: string, id = globalToastId(text), description?: string) {
  try {
    const { toast } = await import('sonner')
    requestToaster()
    toast.error(text, { id, description })
  } catch {
    showPlainNotice(description ?? text)
  }
}

/** For a failure that no longer holds. */
export async function takeBackToast(id: string) {
  const { toast } = await import('sonner')
  toast.dismiss(id)
}
