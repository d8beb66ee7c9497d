/*
 * Runs preparedPages() on the real pages folder and holds its map against the module files, the
 * dynamic routes and the page titles.
 */
import { readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { DYNAMIC_ROUTES } from '@/core/router/resolve-page'
import { documentTitleOf } from '@/shell/frame/routes/page-title'
import { preparedPages } from './prepared-pages'

const pages = preparedPages()

test('every module has a path of its own, and every record rule has its page', () => {
  const modules = readdirSync('pages', { recursive: true, encoding: 'utf8' }).filter((file) => file.endsWith('.tsx'))
  // Two files with one path would overwrite each other and leave fewer sources; the Set counts a
  // source once however many paths share it.
  expect(new Set(pages.values()).size).toBe(modules.length)
  expect(DYNAMIC_ROUTES.routes.filter(({ target }) => !pages.has(target))).toEqual([])
})

test('every page has a Persian title', () => {
  const titleOf = (page: string) => documentTitleOf(page, (path) => pages.has(path))
  expect([...pages.keys()].filter((page) => !/[\u0621-\u06cc]/.test(titleOf(page)))).toEqual([])
})
