import { useEffect } from 'react'
import { useRouter } from '@/core/router'

/** The old address of the app's settings. */
export default function DesktopSettingsPage() {
  const router = useRouter()
  useEffect(() => router.replace('/settings/app'), [router])
  return null
}
