import { defineKind } from '../platform/store'

/** What the stores hold of the phone app. The newest record counts; without one, every app is up to date. */
export interface StoreRelease {
  versionCode: number
  versionName: string
  notes: string
  /** An older app must update before it goes on. */
  leastVersionCode: number
}

export const storeReleases = defineKind<StoreRelease>('storeRelease')

/** A build of the panel for the phone app. Its id is the bundle's id, and its file the blob `bundleFileKey`. */
export interface WebBundle {
  sha256: string
  sizeBytes: number
  critical: boolean
  minNativeVersionCode: number
  /** How many phones have reported that it did not start. */
  failures: number
}

export const webBundles = defineKind<WebBundle>('webBundle')

export const bundleFileKey = (bundleId: string) => `bundles/${bundleId}`
