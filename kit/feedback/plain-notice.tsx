import { createPortal } from 'react-dom'
import { usePlainNotice } from '@/core/toast'
import { Button } from '@/kit/actions/button'

const PLAIN_NOTICE_COPY = { reload: 'باز کردن دوبارهٔ صفحه', close: 'بستن' }

const BUTTON = 'px-3 text-on-ink hover:bg-on-ink/10'

/** Says what a toast cannot, because code is missing. It is part of the first load, so keep it small. */
export function PlainNotice() {
  const notice = usePlainNotice()
  if (!notice) return null
  // An open sheet spares live regions outside the app's root, so this stays readable and within reach.
  return createPortal(
    <div
      data-slot="plain-notice"
      role="alert"
      aria-live="assertive"
      className="fixed inset-x-4 top-[calc(env(safe-area-inset-top,0px)+1rem)] z-100 mx-auto flex max-w-md flex-wrap justify-end rounded-xl bg-ink px-2 pb-1 text-on-ink text-sm shadow-overlay"
    >
      <p className="w-full px-3 pt-4">{notice.text}</p>
      {notice.offersReload && (
        <Button type="button" variant="text" className={BUTTON} onClick={() => window.location.reload()}>
          {PLAIN_NOTICE_COPY.reload}
        </Button>
      )}
      <Button type="button" variant="text" className={BUTTON} onClick={() => usePlainNotice.setState(null, true)}>
        {PLAIN_NOTICE_COPY.close}
      </Button>
    </div>,
    document.body,
  )
}
