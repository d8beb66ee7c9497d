/*
 * Checks how readOffer arrives at currentStaff: from the member list while that can be read, else
 * from the userCount of the running subscription.
 */
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { readOffer } from './read-offer'

test('a team is offered a seat for everybody but its owner, and the seats that it has if its members cannot be read', async () => {
  signInAs()
  fakeServer().answer('GET /subscriptions/plans', { plans: [{ id: 'p', isActive: true }] })
  fakeServer().answer('GET /subscriptions/workspace/w1', { subscription: { userCount: 10 } })
  fakeServer().answer('GET /workspace/workspaces/w1/users', {
    users: ['owner', 'admin', 'staff'].map((role) => ({ id: role, role })),
  })
  // Three users less the one whose role is owner leave 2, and the 10 of the subscription is not
  // consulted.
  expect(await readOffer('w1', 'p', 'monthly')).toMatchObject({ currentStaff: 2 })

  // Refusing the members alone must not fail the offer.
  fakeServer().refuse('GET /workspace/workspaces/w1/users', 500, 'BROKEN')
  expect(await readOffer('w1', 'p', 'monthly')).toMatchObject({ currentStaff: 10 })
})
