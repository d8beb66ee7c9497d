/*
 * Pins the number stream and one whole picture to exact values, so that a change in the generator
 * or in the order of draws shows up as a failure. The other tests cover how draws are counted and
 * that gradients stay separate when several pictures share a page.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { SeededArt } from './seeded-art'
import { seededArtPlan } from './seeded-art-plan'
import { seededRandom } from './seeded-random'

test('a seed gives the same stream in every build', () => {
  const draw = seededRandom('abc')
  expect([draw(), draw(), draw()]).toEqual([0.41744336066767573, 0.7136264541186392, 0.5439423930365592])
})

test('a record keeps its picture in every build', () => {
  expect(seededArtPlan('abc', 'release')).toMatchObject({
    recipe: 'waves',
    accent: 'oklch(0.86 0.06 235)',
    shapes: [
      { d: 'M0 45 C60 28,120 62,200 36.5 L200 100 L0 100Z' },
      { d: 'M0 62 C60 44.1,120 79.9,200 53.1 L200 100 L0 100Z' },
      { d: 'M0 79 C60 68.9,120 89.1,200 74 L200 100 L0 100Z' },
    ],
  })
})

test('a given recipe takes no number from the stream, a palette of one variant does', () => {
  const draw = seededRandom('wallet:abc')
  // Skips the number spent on picking the palette; the next two are the centre's x and y.
  draw()
  expect(seededArtPlan('abc', 'wallet', 'moons').shapes[0]).toMatchObject({
    cx: expect.closeTo(110 + 70 * draw(), 1),
    cy: expect.closeTo(30 + 50 * draw(), 1),
  })
})

test('pictures on one page never share a gradient, and shapes alone have none', () => {
  const { container } = render(
    <>
      <SeededArt seed={1} palette="learn" />
      <SeededArt seed={1} palette="blog" />
      <SeededArt seed={1} palette="plan" shapesOnly />
    </>,
  )
  const grounds = [...container.querySelectorAll('rect')].map((rect) => rect.getAttribute('fill'))
  // Two, not three: `shapesOnly` draws no ground. Both grounds share seed 1, so the seed alone
  // cannot tell their gradients apart.
  expect(grounds).toHaveLength(2)
  expect(grounds[0]).not.toBe(grounds[1])
})
