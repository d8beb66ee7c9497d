import { useEffect, useEffectEvent } from 'react'
import { onChange, type Sources } from './api/changes'
import { onReturn } from './on-return'
import { type Read, useRead } from './use-read'

/** Calls back after a change of the sources: for what a screen holds in a store of its own. */
export function useChanges(sources: Sources, follow: (changedAt: number) => void) {
  const latest = useEffectEvent(follow)
  useEffect(() => onChange(sources, latest), [])
}

/** Reads again after a change, unless the screen has done so itself meanwhile: quietly, or in the open. */
export function useFollow<Data>(sources: Sources, read: Read<Data>, how: 'refresh' | 'reload' = 'refresh') {
  useChanges(sources, (changedAt) => void (read.isOlderThan(changedAt) && read[how]()))
  return read
}

/**
 * Reads again quietly when the panel is looked at again: a colleague may have changed it meanwhile, and what is on screen
 * is about to be acted on.
 */
export function useRefreshOnReturn({ refresh }: Pick<Read<unknown>, 'refresh'>) {
  const latest = useEffectEvent(() => void refresh())
  useEffect(() => onReturn(() => latest()), [])
}

/** A `useRead` that follows every change of its sources quietly. */
export const useLiveRead = <Args extends unknown[], Data>(
  sources: Sources,
  read: (...args: Args) => Promise<Data>,
  ...args: { [Index in keyof Args]: NoInfer<Args>[Index] | null }
): Read<Data> => useFollow(sources, useRead(read, ...args))
