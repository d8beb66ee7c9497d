/*
 * Reads the TypeScript files under the project's top-level folders into a map from path to text,
 * has the import rules search it, and turns any fault into exit code 1.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { findImportFaults } from './import-rules.ts'

/**
 * Matches the start of a folder's name, so .git is skipped too.
 */
const SKIPPED = /^(node_modules|dist|\.)/

const files = readdirSync('.', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !SKIPPED.test(entry.name))
  .flatMap(({ name }) => readdirSync(name, { recursive: true, encoding: 'utf8' }).map((file) => `${name}/${file}`))
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => /\.tsx?$/.test(file))

const faults = findImportFaults(new Map(files.map((file) => [file, readFileSync(file, 'utf8')])))
console.log(faults.length ? faults.join('\n') : `Imports of ${files.length} files are in order.`)
process.exitCode = faults.length ? 1 : 0
