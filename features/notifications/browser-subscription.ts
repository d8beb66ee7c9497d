/** Rejects in a browser without service workers or push. */
export async function currentSubscription() {
  const registration = await navigator.serviceWorker.getRegistration('/')
  return (await registration?.pushManager.getSubscription()) ?? null
}

/**
 * A subscription outlives the session that made it: at a shared desk the next person would get a colleague's
 * notices. This needs no session, since the push service itself refuses what is sent to a cancelled one.
 */
export function cancelBrowserSubscription() {
  currentSubscription()
    .then((subscription) => subscription?.unsubscribe())
    .catch(() => {})
}
