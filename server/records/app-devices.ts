import { defineKind } from '../platform/store'

/** An installed phone or desktop app, as it last described itself. It belongs to the account that did so. */
export interface AppDevice {
  accountId: string
  installationId: string
  platform: string
  appVersionCode?: number
  appVersionName?: string
  bundleVersion?: string
  channel?: string
  installer?: string | null
  deviceModel?: string
  osVersion?: string
}

export const appDevices = defineKind<AppDevice>('appDevice', { unique: ({ installationId }) => installationId })

/** A notice to one account, for its installed apps. */
export interface Delivery {
  accountId: string
  /** Rises with every delivery of the platform, so that a stream can go on where it broke off. */
  number: number
  /** A key of `NOTIFICATION_GROUPS`. */
  type: string
  title: string
  body: string
  /** The page of the panel that a tap opens. */
  url: string
  appointmentId: string | null
  /** The phones that were signed in and listening when it was sent. */
  pushTokens: string[]
  openedAt: number | null
}

export const deliveries = defineKind<Delivery>('delivery')
