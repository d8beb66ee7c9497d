export type PushSupport = 'checking' | 'supported' | 'unsupported' | 'ios-needs-install'

/** Push on the device in hand, as a browser or the phone app does it. */
export interface DevicePush {
  /** Looks at the device afresh. Never rejects. */
  check(): Promise<{ support: PushSupport; permission: NotificationPermission }>
  /** As far as the last check or action knows. */
  isRegistered(): boolean
  /** Null where there is nothing to ask for. */
  askPermission(): Promise<NotificationPermission | null>
  /** True once the server knows this device. */
  register(vapidPublicKey: string): Promise<boolean>
  /** False when the server could not be told; the device then stays registered. */
  unregister(): Promise<boolean>
  /** Sends the registration again; resolves with the account's device count where the server tells it. */
  resend(): Promise<number | null>
}
