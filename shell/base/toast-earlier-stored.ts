import { toast } from '@/kit/feedback/toast'

const COPY = {
  title: 'درخواست قبلی‌تان ثبت شده بود',
  hint: 'تغییری که بعد از آن دادید ثبت نشد. آنچه ثبت شده را ببینید.',
}

/** For a first try that had been stored, its answer lost, when the record cannot be made what is wanted now. */
export const toastEarlierStored = () => toast.warning(COPY.title, { description: COPY.hint, duration: 8000 })
