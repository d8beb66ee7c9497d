// Brings the phone's records of a workspace up to date. A cursor is written in one transaction with what it covers.
import { readList } from '@/core/api/read-answer'
import { gregorianDayKey } from '@/core/dates/server-dates'
import { instantToWireDay, tehranNow } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { isRecord } from '@/core/is-record'
import { appApi } from '../app-api'
import type { SyncRecord } from '../app-records'
import { deleteEntities, deleteEntity, emptyAppointment, writeEntity } from './entities'
import { readMarker, writeMarker } from './markers'
import { shapeSyncedAppointment } from './shape-synced-appointment'
import type { Started } from './started'

const SNAPSHOT_MAX_AGE_MS = 72_000_000
/** Yesterday, today and the seven days that the app's settings promise, which midnight moves on by one. */
const SNAPSHOT_DAYS = 10
const DAY_MS = 86_400_000
const CHANGES_PER_PAGE = 500
const MAX_PAGES = 20

const SNAPSHOT_LISTS = [
  ['appointments', 'appointment'],
  ['customers', 'customer'],
  ['services', 'service'],
  ['staff', 'staff'],
  ['workingHours', 'workingHours'],
] as const

const writeSynced = (kind: string, workspaceId: string, record: SyncRecord) =>
  writeEntity(kind, workspaceId, kind === 'appointment' ? shapeSyncedAppointment(record) : record)

async function takeSnapshot({ db, workspaceId }: Started, now: number) {
  // The calendar reads a day together with its neighbours, so today needs yesterday.
  const start = now - DAY_MS
  const from = gregorianDayKey(tehranNow(start))
  const snapshot = await appApi.syncSnapshot({ workspaceId, from, days: SNAPSHOT_DAYS })
  const records = SNAPSHOT_LISTS.flatMap(([list, kind]) =>
    readList(snapshot[list])
      .filter((record) => isRecord(record) && 'id' in record)
      .map((record) => writeSynced(kind, workspaceId, record)),
  )
  const { workspace, cursor } = snapshot
  if (workspace) records.push(writeEntity('workspace', workspaceId, { ...workspace, id: workspaceId }))
  await db.batch([
    deleteEntities(workspaceId),
    ...records,
    writeMarker(workspaceId, 'cursor', cursor),
    writeMarker(workspaceId, 'snapshotAt', now),
    writeMarker(workspaceId, 'firstDay', instantToWireDay(start)),
    writeMarker(workspaceId, 'days', SNAPSHOT_DAYS),
  ])
}

/** How much the phone knows of the visits. Null before the first snapshot. */
export async function readSyncState({ db, workspaceId }: Started) {
  const firstDay = await readMarker(db, workspaceId, 'firstDay')
  if (firstDay === null) return null
  // Earlier builds took eight, and did not note that.
  const days = Number((await readMarker(db, workspaceId, 'days')) ?? 8)
  return {
    /** The first and the last Jalali day of which it holds every visit. */
    knownDays: [firstDay, addDaysToJalaliString(firstDay, days - 1)] as const,
    /** Of all other days it knows what has changed since then. */
    snapshotAt: Number(await readMarker(db, workspaceId, 'snapshotAt')),
    lastSyncAt: Number(await readMarker(db, workspaceId, 'lastSyncAt')),
  }
}

/** False when the server no longer knows the cursor. */
async function followChanges({ db, workspaceId }: Started, from: string) {
  let cursor = from
  for (let pages = 0; pages < MAX_PAGES; pages++) {
    const page = await appApi.syncChanges({ workspaceId, cursor, limit: CHANGES_PER_PAGE })
    if (page.resetRequired) {
      await db.run(writeMarker(workspaceId, 'cursor', null))
      return false
    }
    cursor = String(page.cursor)
    const changes = page.changes.map(({ entity, id, op, data }) => {
      if (op !== 'delete' && data) return writeSynced(entity, workspaceId, { ...data, id: data.id ?? id })
      return entity === 'appointment' ? emptyAppointment(workspaceId, String(id)) : deleteEntity(entity, String(id))
    })
    await db.batch([...changes, writeMarker(workspaceId, 'cursor', cursor)])
    if (!page.hasMore) break
  }
  return true
}

export async function syncWorkspace(started: Started, now: number) {
  const { db, workspaceId } = started
  const cursor = await readMarker(db, workspaceId, 'cursor')
  const snapshotAt = Number(await readMarker(db, workspaceId, 'snapshotAt'))
  // Earlier builds did not note the first day.
  const isBounded = (await readMarker(db, workspaceId, 'firstDay')) !== null
  const mayFollow = cursor !== null && isBounded && now - snapshotAt <= SNAPSHOT_MAX_AGE_MS
  if (!(mayFollow && (await followChanges(started, cursor)))) await takeSnapshot(started, now)
  await db.run(writeMarker(workspaceId, 'lastSyncAt', now))
}
