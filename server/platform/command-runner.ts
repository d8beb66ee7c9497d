/*
 * Runs a command by name for one workspace and answers in JSON. The table of commands is built
 * once; each request then has its body read and checked, the workspace's due work settled, and the
 * command run in a store transaction. A refusal becomes its own answer, any other error a 500.
 */
import type { IncomingMessage } from 'node:http'
import { workspaces } from '../records/workspaces'
import { json, PLATFORM_COPY, Refusal, refuse } from './answers'
import { JSON_LIMIT, readBytes, readInput, readJson } from './input'
import { settleDue } from './pipeline'
import { findRecord } from './roles'
import type { Command } from './route'
import type { Runtime } from './runtime'
import type { Kind } from './store'

/** Runs the areas' own commands. The body is the command's input. */
export function createCommandRunner(runtime: Runtime) {
  const { store, clock, settings, areas } = runtime
  const commands = new Map<string, Command>()
  for (const command of areas.flatMap((area) => area.commands ?? [])) {
    // Stops the creation of the runner; otherwise the later command would silently replace the
    // earlier.
    if (commands.has(command.name)) throw new Error(`Two commands are named ${command.name}`)
    commands.set(command.name, command)
  }

  return async ({ workspaceId, name }: { workspaceId: string; name: string }, request: IncomingMessage) => {
    const find = <T>(kind: Kind<T>, id: string) => findRecord(store, kind, id, workspaceId)
    try {
      const body = readJson(await readBytes(request, JSON_LIMIT))
      const command = commands.get(name) ?? refuse(404, 'COMMAND_NOT_FOUND', PLATFORM_COPY.notFound)
      const input = readInput(command.input, body)
      settleDue(runtime, find(workspaces, workspaceId).id)
      // The workspace is looked up again here, so that the command gets it as it stands after
      // settling.
      const context = { store, now: clock.now(), settings, workspace: find(workspaces, workspaceId), find, input }
      return json(200, { result: store.transaction(() => command.run(context)) })
    } catch (error) {
      return error instanceof Refusal ? error.answer : json(500, { error: String(error) })
    }
  }
}
