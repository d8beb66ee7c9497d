/*
 * Checks the TypeScript files of the project's top-level folders against both the import rules and
 * the house rules, prints the faults or a file count, and fails the process when there are any.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { findHouseRuleFaults } from './house-rules.ts'
import { findImportFaults } from './import-rules.ts'

const SKIPPED = /^(node_modules|dist|\.)/

const files = readdirSync('.', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !SKIPPED.test(entry.name))
  .flatMap(({ name }) => readdirSync(name, { recursive: true, encoding: 'utf8' }).map((file) => `${name}/${file}`))
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /\.tsx?$/.test(file))

/**
 * Both rule sets share this map, so each file is read once.
 */
const sources = new Map(files.map((file) => [file, readFileSync(file, 'utf8')]))
const faults = [...findImportFaults(sources), ...findHouseRuleFaults(sources)]
console.log(faults.length ? faults.join('\n') : `${files.length} files keep the import and house rules.`)
process.exitCode = faults.length ? 1 : 0
