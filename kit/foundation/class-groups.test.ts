/*
 * Checks the panel's short class table against the library's full one. It collects the words in
 * the sources, keeps those that the full table knows as classes, sorts them into groups whose
 * members replace one another, and demands that cn and the full merger agree on pairs of them. The
 * classes of the panel's own stylesheets must stay unknown to cn.
 */
import { readFileSync } from 'node:fs'
import { extendTailwindMerge, validators } from 'tailwind-merge'
import { expect, test } from 'vitest'
import { cn } from './cn'

/**
 * Only the keys, which are paths, get used; the files are read as text and not imported.
 */
const STYLES = import.meta.glob('/{kit,shell,features,device,site}/**/*.css')
const SOURCES = import.meta.glob('/{core,kit,shell,features,device,site,gallery}/**/*.{ts,tsx}')

/** The library's whole table, with the panel's own names. */
const mergeAll = extendTailwindMerge<'icons' | 'nums'>({
  cacheSize: 0,
  extend: {
    theme: {
      text: ['display', 'title-1', 'title-2', 'name', 'headline', 'body', 'body-sm', 'control', 'caption', 'micro'],
      radius: ['card', 'sheet'],
      shadow: ['card', 'overlay', 'fab'],
      container: ['app'],
      ease: ['standard'],
      animate: ['fade-in'],
    },
    classGroups: {
      duration: [{ duration: ['fast', 'base', 'slow'] }],
      'min-h': ['min-h-safe-screen'],
      pb: ['pb-safe'],
      icons: [{ icons: [validators.isNumber] }],
      nums: ['nums-price', 'nums-tabular'],
    },
  },
})

// Read as classes, but properties of CSS.
const IS_PROPERTY = /^(?:font-(?:variation-settings|size|family|weight|style)|outline-offset|caret--.*)$/

/** One of two equal classes goes, but only if the merger knows the class. */
const isKnownTo = (merge: (names: string) => string, name: string) => merge(`${name} ${name}`) === name

function wordsInUse() {
  const names = new Set<string>()
  for (const path of Object.keys(SOURCES)) {
    if (path.endsWith('.test.tsx') || path.endsWith('.test.ts')) continue
    for (const [text] of readFileSync(`.${path}`, 'utf8').matchAll(/(?<=['"`\s])[^'"`\s]+(?=['"`\s])/g)) {
      // Variants are no part of the table.
      names.add(text.replace(/^(?:[^[\]():]|\[[^\]]*\]|\([^)]*\))+:/, ''))
    }
  }
  // Drops what cannot be a class by its first character; other words of code fall out later, at
  // the full table.
  return [...names].filter((name) => /^[a-z[-]/.test(name) && !IS_PROPERTY.test(name))
}

/** The classes that the panel's own stylesheets define. */
const ownClasses = () =>
  Object.keys(STYLES).flatMap((path) =>
    Array.from(
      readFileSync(`.${path}`, 'utf8').matchAll(/(?:\.|@utility )([a-z][\w-]+)/g),
      ([, name]) => name as string,
    ),
  )

test('of every two classes that the panel uses, the same one stays as by the whole table', { timeout: 30_000 }, () => {
  const groups: string[] = []
  const differing: string[] = []
  // Both orders count: px-2 p-4 becomes p-4, while p-4 px-2 keeps both.
  const compare = (one: string, other: string) => {
    for (const pair of [`${one} ${other}`, `${other} ${one}`]) if (cn(pair) !== mergeAll(pair)) differing.push(pair)
  }

  const words = wordsInUse()
  const used = words.filter((name) => isKnownTo(mergeAll, name))
  const ownNames = ownClasses().filter((name) => !isKnownTo(mergeAll, name))
  for (const name of used) {
    // Two classes share a group when each replaces the other; if that works in one direction only,
    // they are kept apart.
    const group = groups.find(
      (member) => mergeAll(`${name} ${member}`) === member && mergeAll(`${member} ${name}`) === name,
    )
    // Comparing with one member per group spares trying every pair of words.
    if (group) compare(name, group)
    else groups.push(name)
  }
  for (const [index, name] of groups.entries()) for (const other of groups.slice(index + 1)) compare(name, other)

  // Guards the next line: with no words collected, the list of differences would be empty too.
  expect(used.length).toBeGreaterThan(500)
  expect(differing).toEqual([])
  expect(ownNames).toContain('bottom-nav-fixed')
  expect(ownNames.filter((name) => isKnownTo(cn, name))).toEqual([])
})
