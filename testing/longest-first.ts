import { BaseSequencer, type TestSpecification } from 'vitest/node'

/**
 * The files whose paths hold one of the names run first: begun late, they would run on alone. On a fresh clone vitest
 * knows no file's time and goes by their sizes.
 */
export const longestFirst = (names: string[]) =>
  class extends BaseSequencer {
    override async sort(files: TestSpecification[]) {
      const isLong = ({ moduleId }: TestSpecification) => names.some((name) => moduleId.includes(`/${name}`))
      const sorted = await super.sort(files)
      return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))]
    }
  }
