import { CircleAlert } from 'lucide-react'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { Alert, AlertDescription } from '@/kit/feedback/alert'

/** Stands in for what only the owner and the admins may change. */
export const ManagersOnlyAlert = () => (
  <Alert variant="destructive">
    <CircleAlert />
    <AlertDescription>{PERMISSION_COPY.ownerOrAdminOnly}</AlertDescription>
  </Alert>
)
