import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'

/** A value per workspace that its feature writes and others read without loading that feature's code. */
export function createPublishedValue<Value>() {
  const useValues = create<Record<string, Value>>()(() => ({}))
  onSignOut(() => useValues.setState({}, true))
  return {
    publish: (workspaceId: string, value: Value) => useValues.setState({ [workspaceId]: value }),
    /** Undefined until a value is published, and without a workspace. */
    useValue: (workspaceId?: string | null) => useValues((values) => (workspaceId ? values[workspaceId] : undefined)),
  }
}
