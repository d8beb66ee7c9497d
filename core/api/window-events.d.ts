interface WindowEventMap {
  /** The session could not be renewed and has been ended. */
  'auth:unauthorized': CustomEvent<null>
  /** The server refused a write that is not silent. */
  'api:error': CustomEvent<import('../errors/app-error').AppError>
}
