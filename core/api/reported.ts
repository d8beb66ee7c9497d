import { handleApiError } from './handle-api-error'

/** Runs a request and lets the global handler see its failure. The same error goes on: a copy would toast twice. */
export async function reported<Result>(request: () => Promise<Result>): Promise<Result> {
  try {
    return await request()
  } catch (error) {
    await handleApiError(error)
    throw error
  }
}
