/*
 * Orders a copy of the list, owners first and then by full name in Persian order; a missing name
 * compares as empty.
 */
import { comparePersian } from '@/core/persian-order'
import type { WorkspaceMember } from '../workspace-member'

/**
 * When only a is an owner this is 0 - 1 = -1, which puts a first; 0 leaves the decision to the
 * names.
 */
const ownersFirst = (a: WorkspaceMember, b: WorkspaceMember) => Number(b.role === 'owner') - Number(a.role === 'owner')

export function sortMembers(members: WorkspaceMember[]) {
  return [...members].sort((a, b) => ownersFirst(a, b) || comparePersian(a.fullName ?? '', b.fullName ?? ''))
}
