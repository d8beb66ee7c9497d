import { useEffect, useRef } from 'react'
import { useQuery, useRouter } from '@/core/router'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { clearPendingPayment, readPendingPayment } from '../pending-payment'
import { addressAfterGateway } from './address-after-gateway'

const RETURN_COPY = { checking: 'در حال بررسی نتیجهٔ پرداخت…' }

export function PaymentReturnPage() {
  const router = useRouter()
  const query = useQuery()
  // A second run would find the record gone, and lead to a receipt without it.
  const hasLed = useRef(false)

  useEffect(() => {
    if (hasLed.current) return
    hasLed.current = true
    router.replace(addressAfterGateway(query, readPendingPayment()))
    clearPendingPayment()
  }, [router, query])

  return <WaitingScreen text={RETURN_COPY.checking} />
}
