import { formatNumberFa } from '@/kit/format/numbers'

/** Every count in the assistant's texts: "۱٬۲۳۴". */
export const faCount = (count: number) => formatNumberFa(count)
