import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { readOffer } from './read-offer'

test('a team whose members cannot be read is offered the seats that it has', async () => {
  signInAs()
  fakeServer().answer('GET /subscriptions/plans', { plans: [{ id: 'p', isActive: true }] })
  fakeServer().answer('GET /subscriptions/workspace/w1', { subscription: { userCount: 10 } })
  fakeServer().answer('GET /workspace/workspaces/w1/users', { users: [{ id: 'a', role: 'staff' }] })
  expect(await readOffer('w1', 'p', 'monthly')).toMatchObject({ currentStaff: 1 })

  fakeServer().refuse('GET /workspace/workspaces/w1/users', 500, 'BROKEN')
  expect(await readOffer('w1', 'p', 'monthly')).toMatchObject({ currentStaff: 10 })
})
