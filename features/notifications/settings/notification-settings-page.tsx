/*
 * Puts the notification settings page together: it loads the workspace's preferences, derives the
 * Bale and push controls from them, and hands all of it to the view. Both controls get the quiet
 * refresh, so that connecting or disconnecting a channel is followed by a fresh read without the
 * skeleton.
 */
import { isNativeApp } from '@/core/app-info'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageHeader } from '@/shell/base/page-header'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { useNotificationPreferences } from '../use-notification-preferences'
import { NotificationSettingsSkeleton } from './notification-settings-skeleton'
import { NotificationSettingsView } from './notification-settings-view'
import { useBaleLink } from './use-bale-link'
import { usePushControls } from './use-push-controls'

export function NotificationSettingsPage() {
  const workspaceId = useWorkspaceId()
  const { preferences, isLoading, hasError, reload, refresh, setItemChannels } = useNotificationPreferences(workspaceId)
  // Hooks have to run on every render, so this one and the next also run before the preferences
  // arrive and must accept undefined.
  const bale = useBaleLink(preferences?.channels.bale, refresh)
  const push = usePushControls(preferences?.channels.push, refresh)

  // Each part has its own condition. The link to the app settings depends on the platform alone,
  // so it can be reached while the list is loading or has failed.
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={NOTIFICATIONS_COPY.title} description={NOTIFICATIONS_COPY.description} />
      {isLoading && <NotificationSettingsSkeleton />}
      {hasError && (
        <ErrorState
          title={NOTIFICATIONS_COPY.loadFailedTitle}
          body={NOTIFICATIONS_COPY.loadFailedBody}
          onRetry={reload}
        />
      )}
      {preferences && (
        <NotificationSettingsView
          preferences={preferences}
          bale={bale}
          push={push}
          onChannelsChange={setItemChannels}
        />
      )}
      {isNativeApp() && (
        <ListGroup size="lg">
          <ListRow asChild title={NOTIFICATIONS_COPY.appSettings} help={NOTIFICATIONS_COPY.appSettingsHelp}>
            <Link href="/settings/app" />
          </ListRow>
        </ListGroup>
      )}
    </div>
  )
}
