/*
 * Builds small source trees in memory and checks what the import rules say of them. Each row gives
 * files by path, then a pattern for the single expected fault, or null for none.
 */
import { expect, test } from 'vitest'
import { findImportFaults } from './import-rules.ts'

// The files with empty text are needed too: a target that is not in the map is not checked against
// the layers.
test.each<[string, Record<string, string>, RegExp | null]>([
  ['core above itself', { 'core/a.ts': "import { b } from '@/kit/b'", 'kit/b.ts': '' }, /core does not import kit/],
  ['a feature and the frame', { 'features/x/a.ts': "import('@/shell/frame/b')", 'shell/frame/b.ts': '' }, /not import/],
  ["a neighbour's inside", { 'features/x/a.ts': "import '../y/list/b'", 'features/y/list/b.ts': '' }, /root files/],
  ["a neighbour's model", { 'features/x/a.ts': "import '../y/model/b'", 'features/y/model/b.ts': '' }, null],
  ['a page and a screen', { 'pages/a.tsx': "import '@/features/y/list/b'", 'features/y/list/b.ts': '' }, null],
  [
    "the kit's index and a feature",
    { 'kit/index.ts': "export { b } from '@/features/y/list/b'", 'features/y/list/b.ts': '' },
    null,
  ],
  ["the frame and the kit's index", { 'shell/frame/a.ts': "import '@/kit'", 'kit/index.ts': '' }, /own file/],
  ['a circle', { 'core/a.ts': "import {\n b,\n} from './b'", 'core/b.ts': "export * from './a'" }, /circle/],
  ['a circle of types', { 'core/a.ts': "import { b } from './b'", 'core/b.ts': "import type { A } from './a'" }, null],
  ['a store in the server', { 'server/main.ts': "import '@/core/a'", 'core/a.ts': "import 'zustand'" }, /pure modules/],
])('%s', (_, files, fault) => {
  // Exactly one entry, so a circle of two files must be reported once, not once from each end.
  expect(findImportFaults(new Map(Object.entries(files)))).toEqual(fault ? [expect.stringMatching(fault)] : [])
})
