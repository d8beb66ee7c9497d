/*
 * Redirects to the app settings address and draws nothing of its own.
 */
import { Redirect } from '@/core/router'

export default function DesktopSettingsPage() {
  return <Redirect to="/settings/app" />
}
