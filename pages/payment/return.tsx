import { Redirect } from '@/core/router'

export default function PaymentReturnPage() {
  return <Redirect to="/home" />
}
