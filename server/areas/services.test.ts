/*
 * Checks the routes for services and for the staff assigned to them, as the owner of one sample
 * business. One test deletes the haircut service and a later one assigns it, so the tests count on
 * the sample data being restored in between.
 */
import { expect, test } from 'vitest'
import { CATEGORIES, SAMPLE, SERVICES, TEAM } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { businessA, businessB } = SAMPLE
const SERVICES_PATH = `/workspace/${businessA.id}/services`
const STAFF_PATH = `/staff-services/${businessA.id}`

/**
 * A valid body; the tests below spread it and change one field at a time.
 */
const body = {
  name: 'بافت مو',
  estimatedDuration: 45,
  priceType: 'fixed',
  estimatedPrice: 300_000,
  megaCategoryId: CATEGORIES.hair.id,
}

test('a new service comes first, and a repeat of its key adds no second one', async () => {
  const owner = platform.as(SAMPLE.owner)
  const key = { 'Idempotency-Key': crypto.randomUUID() }
  await owner.post(SERVICES_PATH, { ...body, priceType: 'in_person' }, key)
  // The same key and body again, as after a retry. A second row would make the list 14 long
  // instead of 13.
  await owner.post(SERVICES_PATH, { ...body, priceType: 'in_person' }, key)

  const { services } = (await owner.get(SERVICES_PATH)).data
  expect(services).toHaveLength(13)
  // The body still carries a price of 300,000, but a service priced in person is stored with 0.
  expect(services[0]).toMatchObject({ name: body.name, estimatedPrice: 0, isActive: true, staffServices: [] })
})

// The first three break a rule of the body: a name too short, a price one above 100,000,000, a
// fractional duration. The last has a well-formed id that belongs to a service, so it fails at the
// category lookup with 422.
test.each([
  [{ name: 'م' }, '400 VALIDATION_ERROR'],
  [{ estimatedPrice: 100_000_001 }, '400 VALIDATION_ERROR'],
  [{ estimatedDuration: 12.5 }, '400 VALIDATION_ERROR'],
  [{ megaCategoryId: SERVICES.haircut.id }, '422 MEGA_CATEGORY_NOT_FOUND'],
])('a service with %o is refused: %s', async (change, outcome) => {
  expect(outcomeOf(await platform.as(SAMPLE.owner).post(SERVICES_PATH, { ...body, ...change }))).toBe(outcome)
})

test('an update without a description empties it, and without isActive leaves a hidden service hidden', async () => {
  const update = async (id: string) =>
    (await platform.as(SAMPLE.owner).put(`${SERVICES_PATH}/${id}`, body)).data.service
  expect(await update(SERVICES.haircut.id)).toMatchObject({ description: '' })
  // The updo is inactive in the sample, and the body says nothing about isActive.
  expect(await update(SERVICES.updo.id)).toMatchObject({ isActive: false })
})

test('a deleted service is gone with its assignments', async () => {
  const owner = platform.as(SAMPLE.owner)
  await owner.delete(`${SERVICES_PATH}/${SERVICES.haircut.id}`)
  expect(outcomeOf(await owner.get(`${SERVICES_PATH}/${SERVICES.haircut.id}`))).toBe('404 SERVICE_NOT_FOUND')
  expect((await owner.get(STAFF_PATH, { serviceId: SERVICES.haircut.id })).data.data.staffServices).toEqual([])
})

test('assigning a member whose assignment is inactive makes the same row active', async () => {
  const owner = platform.as(SAMPLE.owner)
  const pair = { serviceId: SERVICES.pedicure.id, userId: TEAM.parisa.memberId }
  const activeStaff = async () =>
    (await owner.get(`${STAFF_PATH}/service/${pair.serviceId}/staff`, { activeOnly: true })).data.staff
  const [row] = (await owner.get(STAFF_PATH, pair)).data.data.staffServices

  // Toggling switches the active row off, so the later post meets an inactive assignment. Getting
  // the same row id back shows that it was revived and not doubled.
  await owner.patch(`${STAFF_PATH}/${row.id}/toggle-status`)
  expect(await activeStaff()).toEqual([])

  expect((await owner.post(STAFF_PATH, pair)).data.data.staffService).toMatchObject({ id: row.id, isActive: true })
  expect(await activeStaff()).toMatchObject([{ id: pair.userId, fullName: TEAM.parisa.fullName }])
})

// In each row one half of the pair is from this business and the other is not, so both lookups
// have to be bound to the workspace.
test.each([
  [SERVICES.lashLift.id, TEAM.sara.memberId, '404 SERVICE_NOT_FOUND'],
  [SERVICES.haircut.id, businessB.ownerMemberId, '404 WORKSPACE_STAFF_NOT_FOUND'],
])("an assignment never joins another business's service or member", async (serviceId, userId, outcome) => {
  expect(outcomeOf(await platform.as(SAMPLE.owner).post(STAFF_PATH, { serviceId, userId }))).toBe(outcome)
})
