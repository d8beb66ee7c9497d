import { expect, test } from 'vitest'
import { restPath } from './api/rest-path'
import { safePanelPath } from './safe-panel-path'

test('an id stays one segment of a REST path', () => {
  expect(restPath`/orders/${'a/b?c#d'}/items/${7}`).toBe('/orders/a%2Fb%3Fc%23d/items/7')
  for (const id of ['', '.', '..']) expect(() => restPath`/orders/${id}`).toThrow()
})

test.each([
  ['/customers?page=2#top', '/customers?page=2#top'],
  ['//evil.example', null],
  ['/\\evil.example', null],
  ['/\t/evil.example', null],
  ['/\n/evil.example', null],
  ['/.//evil.example', null],
  ['https://evil.example/home', null],
  ['javascript:alert(1)', null],
  ['', null],
])('the panel path of %j is %j', (address, path) => expect(safePanelPath(address)).toBe(path))
