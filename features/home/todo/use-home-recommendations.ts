/*
 * Reads the recommendations of a workspace, picks those to show and carries out what the user does
 * with them. The list lives in the SWR cache under one key per workspace; putting one off takes it
 * out of that cache, and the choice is then made anew from what is left. The busy value names the
 * operation under way, so that the rows can tell whose it is.
 */
import { useEffect, useState } from 'react'
import useSWR, { mutate } from 'swr'
import { tabStore } from '@/core/local-store'
import { readAgainOnReturn } from '@/core/read-again'
import { useRouter } from '@/core/router'
import { track } from '@/core/telemetry/tracker'
import { usePwaInstall } from '@/device/use-pwa-install'
import { chooseRecommendations, type Recommendation, resolveAction } from '../recommendation'
import { recommendationsApi } from '../recommendations-api'
import { trackHomeEvent } from '../track-home-event'
import { useVorliOpener } from '../use-vorli-opener'

export type RecommendationPlace = 'next_step' | 'guide'

const recommendationsKey = (workspaceId: string) => ['workspace-recommendations', workspaceId] as const

/**
 * A failed read becomes null and not an error, so the page shows no advice and SWR does not retry
 * it as a failure. Without a workspace, or for someone who is not a manager, nothing is fetched.
 */
export const useRecommendationList = (workspaceId: string | null, isManager: boolean) =>
  useSWR(
    workspaceId && isManager ? recommendationsKey(workspaceId) : null,
    ([, id]) => recommendationsApi.list(id).catch(() => null),
    readAgainOnReturn(30_000),
  )

/**
 * The mark in the tab's store keeps a kind from being counted again on each return to home.
 */
function noteShown(kind: string) {
  const mark = `vorla:rec-shown:${kind}`
  if (tabStore.get(mark)) return
  tabStore.set(mark, '1')
  track('recommendation_shown', { kind })
}

export function useHomeRecommendations(workspaceId: string | null, isManager: boolean, setupOpen: boolean) {
  const router = useRouter()
  const list = useRecommendationList(workspaceId, isManager)
  const { installFlow, promptInstall } = usePwaInstall()
  const { openVorliDraft } = useVorliOpener()
  const [busy, setBusy] = useState<string | null>(null)

  const canInstall = installFlow !== 'installed' && installFlow !== 'manual-browser'
  const { nextStep, guide } = chooseRecommendations(list.data ?? [], { canInstall, setupOpen })

  // The arrays are new on each render, so the effect depends on their kinds as text, such as
  // ["logo","gallery"]. Equal text means the same kinds in the same order, and the effect does not
  // run again.
  const shownKinds = JSON.stringify([nextStep ?? [], guide].flat().map(({ kind }) => kind))
  useEffect(() => {
    for (const kind of JSON.parse(shownKinds)) noteShown(kind)
  }, [shownKinds])

  // The advice is followed on other pages, however quickly: this ends the pause between two reads, and fetches nothing.
  useEffect(() => () => void (workspaceId && mutate(recommendationsKey(workspaceId))), [workspaceId])

  // A failure ends the work quietly, skipping the steps after it, and busy is cleared either way.
  async function whileBusy(operation: string, work: () => Promise<unknown>) {
    setBusy(operation)
    await work().catch(() => {})
    setBusy(null)
  }

  async function open(recommendation: Recommendation, place: RecommendationPlace) {
    const { kind } = recommendation
    const action = resolveAction(recommendation)
    // Tracked before the action, because a link takes the user away from this page.
    trackHomeEvent(place === 'guide' ? `next_step_guide_${kind}` : `next_step_${kind}`)
    track('recommendation_clicked', { kind, action: action.type, place })

    if (action.type === 'vorli') await openVorliDraft(action.prompt)
    else if (action.type === 'install') await whileBusy(kind, promptInstall)
    else if (action.type === 'link') router.push(action.href)
    else window.open(action.href, '_blank', 'noopener,noreferrer')
  }

  async function later({ kind }: Recommendation) {
    if (!workspaceId) return
    await whileBusy(`later-${kind}`, async () => {
      // The server comes first: if it refuses, the item stays in the list and nothing is tracked.
      // After that the item is filtered out of the cache without a new read.
      await recommendationsApi.setState(workspaceId, kind, 'snooze')
      await list.mutate((items) => items?.filter((item) => item.kind !== kind), { revalidate: false })
      trackHomeEvent(`next_step_later_${kind}`)
      track('recommendation_clicked', { kind, action: 'later' })
    })
  }

  return { nextStep, guide, busy, open, later }
}
